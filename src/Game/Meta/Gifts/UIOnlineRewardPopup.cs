namespace Nookery.Game;

/// <summary>The gifts for the minutes played today. They are claimed in their order: the first for nothing, the others for an ad.</summary>
public sealed class UIOnlineRewardPopup : PopupUI
{
    const string Placement = "online_reward_popup";
    const int LongestShownSeconds = 3600;

    static readonly List<string> claimedKeys = [];

    public ScrollView scrollRect;
    public SceneObject contentRect;
    public Text rewardTime;
    public Button closeBtn;
    public Template rowTemplate;

    OnlineRewardData[] onlineRewardData = [];
    float playedBefore;

    /// <summary>One more than the gifts claimed today.</summary>
    public static int CurrentGiftOnline
    {
        get => Math.Max(Prefs.GetInt("CurrentGiftOnline"), 1);
        set => Prefs.SetInt("CurrentGiftOnline", Math.Max(value, 1));
    }

    /// <summary>In the order of the gifts; the last one stands at the top.</summary>
    public OnlineReward[] onlineRewards { get; private set; } = [];

    static float Played => DataManager.Instance.GetTimePlay();

    public static bool IsDayClaimed(int index) => Prefs.GetFlag(ClaimedKey(index));

    /// <summary>Forgets yesterday's claims, once in each day of the gate.</summary>
    public static void CheckDay()
    {
        if (!GameManager.CheckLoginObject("online_reward_dxsa"))
            return;

        // They were claimed in their order, perhaps from a longer table than today's.
        for (var i = 0; IsDayClaimed(i); i++)
            Prefs.SetFlag(ClaimedKey(i), false);
        CurrentGiftOnline = 1;
    }

    protected override void OnFrame()
    {
        // The day has ended while the popup was open.
        if (Played < playedBefore)
            InitializeRewards();

        var played = playedBefore = Played;
        for (var i = 0; i < onlineRewards.Length; i++)
        {
            if (onlineRewards[i].UpdateSlider(played, i == 0 ? 0 : onlineRewardData[i - 1].TimeRewardInSecond))
                InitializeRewards();
        }

        var seconds = Math.Min((int)played, LongestShownSeconds);
        rewardTime.SetMinutesAndSeconds(seconds / 60, seconds % 60);
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        onlineRewardData = DataManager.Instance.onlineRewardSO.GetOnlineRewards();
        Bind(closeBtn, Dismiss);

        onlineRewards = new OnlineReward[onlineRewardData.Length];
        foreach (var index in Enumerable.Range(0, onlineRewards.Length).Reverse())
        {
            onlineRewards[index] = rowTemplate.Spawn<OnlineReward>(contentRect);
            onlineRewards[index].SetUp(() => ClaimIndex(index), isSlider: index > 0);
        }
    }

    public override void Show(Action? onClose)
    {
        DataManager.Instance.RenewTimePlay();
        base.Show(onClose);
        InitializeRewards();
        Run(ScrollToItem(0.3f));
    }

    public override void Hide()
    {
        Tween.Kill(scrollRect);
        base.Hide();
    }

    public void ClaimIndex(int index) => Claim(index, times: 1, merges: false);

    /// <summary>For a template with one button for all gifts: claims the next one, with one entry for each kind of reward.</summary>
    public void OnClaimBtnClicked() => Claim(CurrentGiftOnline - 1, times: 1, merges: true);

    /// <summary>The same, doubled for an ad.</summary>
    public void OnClaimAdsBtnClicked() => Claim(CurrentGiftOnline - 1, times: 2, merges: true);

    // The home button asks several times a second.
    static string ClaimedKey(int index)
    {
        while (claimedKeys.Count <= index)
            claimedKeys.Add($"day_dx_claimed_{claimedKeys.Count}");
        return claimedKeys[index];
    }

    bool IsReady(int index) =>
        index < onlineRewardData.Length && !IsDayClaimed(index) && Played >= onlineRewardData[index].TimeRewardInSecond;

    bool CanClaim(int index) => IsReady(index) && index < CurrentGiftOnline;

    void Claim(int index, int times, bool merges)
    {
        if (index == 0 && times == 1)
            Pay("online_reward");
        else if (CanClaim(index))
            PopupAds.ShowRewarded(Placement, () => Pay("watch_ad_x2_online_reward"));

        void Pay(string where)
        {
            if (!CanClaim(index))
                return;

            CurrentGiftOnline++;
            Prefs.SetFlag(ClaimedKey(index), true);
            var rewards = onlineRewardData[index].RewardData;
            (merges ? rewards.Merged() : rewards).Present(where, times);
            InitializeRewards();
        }
    }

    void InitializeRewards()
    {
        foreach (var (i, row) in onlineRewards.Index())
            row.Initialize(onlineRewardData[i], i, IsDayClaimed(i), IsReady(i));
    }

    IEnumerator<Wait> ScrollToItem(float duration)
    {
        // Nothing can be measured in a panel that has not begun to grow.
        yield return Wait.Until(() => mainPopUp is not { Object.LocalScale.X: <= 0 });

        Layout.Now();
        if (onlineRewards.ElementAtOrDefault(CurrentGiftOnline - 1) is { } next)
            scrollRect.ScrollYTo(scrollRect.PositionOf(next.Object.Rect!).Y, duration).Eased(Ease.OutCubic).WithId(scrollRect);
        else
            scrollRect.VerticalPosition = 1;
    }
}
