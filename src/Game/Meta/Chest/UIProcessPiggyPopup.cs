/*
 * Compares the player's stars with a target and pays out a chest once they reach it. Show and
 * Refresh always begin on the progress page. OnClaim turns to the reward page, draws the contents
 * and runs the opening, at whose end the claim button appears. Only OnClaimReward hands out the
 * items, and it passes DoubleTarget along as a callback, so the target that chose the chest stays
 * in force until then.
 */
namespace Nookery.Game;

/// <summary>The chest that the player's stars fill. It takes none of them; each that is opened doubles the next target.</summary>
public sealed class UIProcessPiggyPopup : PopupUI
{
    const float FirstTarget = 100;
    const int HighestTier = 7;

    public Button closeBtn;
    public Button continueBtn;
    public Button claimBtn;
    public Button claimRewardBtn;
    public Text processTxt;
    public Image processImg;
    public SceneObject contentObj1;
    public SceneObject contentObj2;
    public Template itemRewardPrf;
    public GridLayout contentItemReward;
    public AnimHander animEnd;
    public SceneObject posFly;

    /// <summary>The coins come first.</summary>
    public List<ItemRewardFly> itemRewardFlys { get; } = [];

    /// <summary>
    /// The tier rises by one with each doubling of the first target: 100 gives 1, 200 gives 2, 400
    /// gives 3, and 6400 or more gives 7. A target in between rounds up, so 150 gives 2. Max keeps
    /// zero and negative targets out of the logarithm, and the clamp lifts anything below 100 to
    /// tier 1.
    /// </summary>
    public static int GetRewardThreshold() =>
        (int)Math.Clamp(MathF.Ceiling(MathF.Log2(Math.Max(DataManager.AccumulationBox, 1) / FirstTarget)) + 1, 1, HighestTier);

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
        Bind(continueBtn, OnContinue);
        Bind(claimBtn, OnClaim);
        Bind(claimRewardBtn, OnClaimReward);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        Refresh();
    }

    public void Refresh()
    {
        // An opening that is still running would otherwise bring up the reward button on the
        // progress page.
        StopRoutines();
        UpdateProcessPiggy();
        claimRewardBtn.Object.SetActive(false);
        contentObj1.SetActive(true);
        contentObj2.SetActive(false);
        RefreshHome();
    }

    /// <summary>For a tester's control: plenty of everything, in debug mode only.</summary>
    public void ADMINBUFFPRO()
    {
        if (DebugSystem.EnableCheat == 0)
            return;

        // The loop relies on the order of RES_type, since it grants every value from GOLD to
        // MAGICWAND.
        for (var type = RES_type.GOLD; type <= RES_type.MAGICWAND; type++)
            GameRes.AddRes(type, 100_000, "");
        UpdateProcessPiggy();
    }

    void RefreshHome() => uiManager.GetScreenActive<UIMainMenuScreen>()?.UpdateProcessAccumulationBox();

    void UpdateProcessPiggy()
    {
        var (stars, target) = (DataManager.Star, DataManager.AccumulationBox);
        processTxt.text = $"{stars}/{target}";
        // Stars past the target, such as 250 of 200, show a full bar.
        processImg.fill = stars >= target ? 1 : (float)stars / target;
        claimBtn.Object.SetActive(stars >= target);
        continueBtn.Object.SetActive(stars < target);
    }

    void OnContinue()
    {
        TapSound.Play();
        // The popup stays open when play could not be started.
        if (MenuRoutes.Play())
            Hide();
    }

    void OnClaim()
    {
        TapSound.Play();
        contentObj1.SetActive(false);
        contentObj2.SetActive(true);

        // A target of 400 looks up "piggy_3", first in the test configuration, then in the
        // built-in table. If neither has the key, an empty row stands in, so the opening still
        // runs.
        var key = $"piggy_{GetRewardThreshold()}";
        var row = ABTestConfig.Config_AbTestRewardPiggy().GetRewardDataByKey(key) ?? DataCSV.Instance.GetRewardDataByKey(key) ?? new();
        GenItemReward(row.gold, DataManager.GetRandomBooster(row.randombooster, row));
        Run(BeatPiggy());
    }

    void GenItemReward(int coins, List<RewardData> rewards)
    {
        contentItemReward.Object.DestroyChildren();
        itemRewardFlys.Clear();
        // The count leaves out the coins, which are added below: two boosters make three items at
        // the wide spacing, three make four at the narrow one.
        contentItemReward.spacing = new(rewards.Count < 3 ? 150 : 50, 100);
        foreach (var reward in rewards.Prepend(new(RES_type.GOLD, coins)))
        {
            var item = itemRewardPrf.Spawn<ItemRewardFly>(contentItemReward.Object);
            item.SetReward(reward.rewardType, reward.rewardAmount, true, 0.6f, true);
            item.Object.SetActive(false);
            itemRewardFlys.Add(item);
        }
    }

    IEnumerator<Wait> BeatPiggy()
    {
        AudioManager.Instance.PlayOneShot("Treasure_Chest_Opening", 1, 1, 0.2f);
        animEnd.SetAnim("Appear", onComplete: () => animEnd.SetAnim("Opening"));
        yield return Wait.Seconds(1.5f);

        AudioManager.Instance.PlayOneShot("Treasure_Chest_Opening2", 1);
        yield return Wait.Seconds(0.3f);

        // The items were spawned hidden. They are switched on and laid out first, so that they
        // have their places in the grid before their flights are set up.
        itemRewardFlys.ForEach(item => item.Object.SetActive(true));
        Layout.Now(contentItemReward.Object);
        itemRewardFlys.ForEach(item => item.SetFly(posFly));
        yield return Wait.Seconds(0.2f);

        claimRewardBtn.Object.SetActive(true);
        AudioManager.Instance.PlayOneShot("openbox", 1, 1, 0.1f);
    }

    void OnClaimReward()
    {
        Hide();
        // The list is built from the items on display, so the player receives what was shown.
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.none, "reward", "chest_reward", DoubleTarget,
            [.. itemRewardFlys.Select(item => new DataResource(item.resType, item.count))]);
    }

    void DoubleTarget()
    {
        // Doubling as a long avoids overflow, and a result beyond the range of int stays at
        // int.MaxValue.
        DataManager.AccumulationBox = int.CreateSaturating(2L * DataManager.AccumulationBox);
        RefreshHome();
    }
}
