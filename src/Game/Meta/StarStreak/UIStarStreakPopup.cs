namespace Nookery.Game;

/// <summary>The ladder of the star streak: all its steps, the multipliers, and how it is climbed.</summary>
public sealed class UIStarStreakPopup : PopupUI
{
    // A row this far below the top of the list has its tooltip above it.
    const float TipAboveFrom = 725;

    public Button btnClose;
    public Template rowTemplate;
    public SceneObject content;
    public ScrollView scrollRect;
    public ProcesStarStreak procesStarStreak;
    public MultiplierTrack XBonus;
    public Button btnInfoTut;
    public Button btnCloseTut;
    public SceneObject tutObj;
    public Text textCountDay;
    public ItemChest itemChest;

    /// <summary>Moves to the tapped step with the tooltip, which the list would otherwise cut off.</summary>
    public SceneObject tipAnchor;

    public Button btnDeactiveTip;

    DateTime dateTime;

    /// <summary>The last step comes first.</summary>
    public List<StarStreakReward> starStreakRewards { get; } = [];

    protected override void OnEnabled() => dateTime = StarStreak.PrepareEndTime();

    protected override void OnFrame() => textCountDay.SetDaysAndHours(dateTime - TimeHelper.Now, whenOver: "0D:0h");

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        Bind(btnInfoTut, () => SetActiveTut(true));
        Bind(btnCloseTut, () => SetActiveTut(false));
        Bind(btnDeactiveTip, HideTip);
        scrollRect.onScrolled.Add(_ => HideTip());

        foreach (var (i, step) in StarStreak.Steps.Index().Reverse())
        {
            starStreakRewards.Add(rowTemplate.Spawn<StarStreakReward>(content));
            starStreakRewards[^1].Initialize(this, step, i + 1);
        }

        starStreakRewards[0].SetUltimate();
        starStreakRewards[^1].SetActiveProcess(false);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        SetActiveTut(false);
        SetProcessStreakPopup();
        XBonus.Mark(DataManager.countStreak);
        scrollRect.VerticalPosition = Math.Clamp((DataManager.idxRewardStarStreak - 1f) / Math.Max(starStreakRewards.Count - 1, 1), 0, 1);
    }

    public void SetActiveTut(bool state)
    {
        HideTip();
        tutObj.SetActive(state);
    }

    public void ShowTip(StarStreakReward row)
    {
        var viewport = scrollRect.Viewport;
        var depth = viewport.Area.Max.Y - viewport.Object.ToLocalPoint(row.Object.Position).Y;
        tipAnchor.Position = row.rewardHolder.Position;
        itemChest.SetInfo(row.infoRewardData.GetListRewardData());
        itemChest.SetActive(true, depth > TipAboveFrom, row.infoRewardData.ManyRes());
    }

    /// <summary>For a template with a button for it: pays every step that is full.</summary>
    public void ClaimReward()
    {
        var rewards = StarStreak.RewardsOf(StarStreak.ClimbFullSteps());
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "reward_starstreak", "starstreak_popup", null, rewards);
        SetProcessStreakPopup();
        uiManager.GetScreenActive<UIMainMenuScreen>()?.UpdateProcess();
    }

    void HideTip() => itemChest.SetActive(false, true, false);

    void SetProcessStreakPopup()
    {
        procesStarStreak.SetUpInfo();
        var rollers = StarStreak.Rollers;
        foreach (var row in Enumerable.Reverse(starStreakRewards))
        {
            row.SetInfoReward(rollers);
            rollers -= row.infoRewardData.paintroller;
        }
    }
}
