/*
 * Fills a gift box by one step for each level won for the first time, and opens it at the fifth.
 * AddToGiftBox starts the bar and prepares the contents while it fills; when it is full,
 * OpenGiftBox plays the opening and then uncovers the claim buttons. ClaimReward empties the
 * counter, promises the contents and starts the coin effect, whose end pays them out. The saved
 * processGift counts the wins and giftBox picks the reward row, while itemRewardFlys holds the
 * contents from filling to payment.
 */
namespace Nookery.Game;

// The box that five new wins fill.
public partial class UIWinPopup
{
    const int WinsPerBox = 5;
    const int BoxStages = 6;
    /// <summary>
    /// Five wins come to 1.025, just past a full bar; four come to 0.82.
    /// </summary>
    const float FillPerWin = 0.205f;
    const float BoxRestY = 300;
    const string Gift = "gift_box_level";

    public CanvasRect giftBoxRect;
    public Image fillImg;
    public CanvasRect boxObj;
    public AnimHander animBox;
    public SceneObject vfxOpenBox;

    /// <summary>Shown while the box is closed.</summary>
    public SceneObject[] objOffOns = [];

    public SceneObject animHeaderReward;
    public SceneObject rewardBox;
    public Template itemRewardPrf;
    public SceneObject posStartFill;
    public SceneObject contentRewardObj;
    public Button closeRewardBtn;
    public Button claimRewardBtn;
    public Text textX2Coin;

    readonly List<ItemRewardFly> itemRewardFlys = [];

    /// <summary>
    /// At least, not exactly, five: a full box left unclaimed keeps its count, so the next new win
    /// makes it six and it still opens.
    /// </summary>
    static bool IsBoxFull => DataManager.processGift >= WinsPerBox;

    /// <summary>
    /// Built anew at each read, so it carries the counts as ClaimReward has changed them.
    /// </summary>
    DataResource[] BoxContents => [.. itemRewardFlys.Select(item => new DataResource(item.resType, item.count))];

    /// <summary>
    /// Replaces the contents of the box. A null row leaves it empty with a doubled amount of 0. The
    /// booster is drawn at random on each call, so a box that was left unclaimed can hold another
    /// one next time.
    /// </summary>
    public void SetRewardBox(InfoRewardData? row)
    {
        rewardBox.DestroyChildren();
        itemRewardFlys.Clear();
        textX2Coin.SetNumber(2 * (row?.gold ?? 0));
        if (row is null)
            return;

        var rewards = row.GetListRewardData().Select(reward => (reward.rewardType, reward.rewardAmount)).ToList();
        if (row.randombooster > 0)
            rewards.Add((Dice.Pick([RES_type.HINT, RES_type.FREEZE_TIME, RES_type.COMPASS]), row.randombooster));

        foreach (var (type, count) in rewards)
        {
            var item = itemRewardPrf.Spawn<ItemRewardFly>(rewardBox);
            item.SetReward(type, count, true, 0.5f, false);
            itemRewardFlys.Add(item);
        }
    }

    public void OpenGiftBox()
    {
        SetBoxOpen(true);
        Run(Opening());
    }

    public void OnClaimReward()
    {
        TapSound.Play();
        if (Game.CheckConnect())
            PopupAds.ShowRewarded(Placement, () => ClaimReward(2, claimRewardBtn.Object));
    }

    public void OnCloseReward()
    {
        TapSound.Play();
        if (Game.CheckConnect())
            ClaimReward(1, closeRewardBtn.Object);
    }

    public void ClaimReward(int ratio, SceneObject posStart)
    {
        // The contents are active only between the end of the opening and the first claim, as
        // ShowBoxClosed hides them again. A second tap, or an ad reward that comes after a plain
        // claim, therefore pays nothing.
        if (!contentRewardObj.IsActive)
            return;

        // Until now a full box would have opened again at the next win. From here on its contents are owed.
        DataManager.giftBox++;
        DataManager.processGift = 0;
        // Only gold is multiplied: with ratio 2, 50 gold and 1 booster become 100 gold and 1
        // booster. This must come before the promise, which has to name the amounts that will be
        // paid.
        foreach (var item in itemRewardFlys.Where(item => item.resType == RES_type.GOLD))
            item.count *= ratio;
        Data.Promise(Gift, BoxContents);
        AudioManager.Instance.PlayOneShot("win", 1);

        ShowBoxClosed();
        ActiveContent1();
        boxObj.SlideTo(new(0, BoxRestY), 0.5f);
        FillBar(1, 0);
        resourcesFx.PlayClaimCoinFx(ClaimFlyRewardBox, posStart);
    }

    void ClaimFlyRewardBox()
    {
        // The promise is taken back as the items are paid, so that the same contents are not owed
        // as well.
        Data.Withdraw(Gift);
        itemRewardFlys.ForEach(item => item.Claim());
        LogTracker.LogResEarn("reward", Gift, BoxContents);
    }

    void AddToGiftBox()
    {
        boxObj.position = new(0, BoxRestY);
        fillImg.fill = DataManager.processGift * FillPerWin;
        // Show calls this before Advance, while curLevel is still the level just won. A level
        // finished earlier adds nothing to the box.
        if (Data.GetInfoLevelByIdx(DataManager.curLevel)?.finishLevel == true)
            ActiveContent1();
        else
            FillBar(fillImg.fill, ++DataManager.processGift * FillPerWin).Then(IsBoxFull ? OpenGiftBox : ActiveContent1);

        AudioManager.Instance.StopAllMusic();
        AudioManager.Instance.PlayOneShot(IsBoxFull ? "rereceivebox" : "win", 1);
        if (!IsBoxFull)
            return;

        // The stage goes up at each claim, so after the sixth box it stands at 7 and returns to 1
        // here, giving the key box_reward_1.
        if (DataManager.giftBox > BoxStages)
            DataManager.giftBox = 1;

        var key = $"box_reward_{DataManager.giftBox}";
        SetRewardBox(ABTestConfig.Config_AbTestRewardPiggy().GetRewardDataByKey(key) ?? DataCSV.Instance.GetRewardDataByKey(key));
    }

    Tween FillBar(float from, float to)
    {
        fillImg.fill = from;
        return fillImg.FillTo(to, 1).After(0.2f).EndsWhenHidden(Object);
    }

    void ShowBoxClosed()
    {
        vfxOpenBox.SetActive(false);
        rewardBox.SetActive(false);
        contentRewardObj.SetActive(false);
        SetBoxOpen(false);

        animHeader.SetAnim("Active", onComplete: () => animHeader.SetAnim("Idle", loop: true));
        animBox.SetAnim("CloseIdle", loop: true);
        animBox.SetSpeed(1);
    }

    void SetBoxOpen(bool isOpen)
    {
        animHeaderReward.SetActive(isOpen);
        animHeader.Object.SetActive(!isOpen);
        foreach (var part in objOffOns)
            part.SetActive(!isOpen);
    }

    IEnumerator<Wait> Opening()
    {
        yield return Wait.For(Run(GiftBoxOpening.Steps(boxObj, toY: -200, animBox, vfxOpenBox, rewardBox, itemRewardFlys, posStartFill)));
        // Uncovered last, which keeps ClaimReward shut until the opening has played.
        contentRewardObj.SetActive(true);
    }
}
