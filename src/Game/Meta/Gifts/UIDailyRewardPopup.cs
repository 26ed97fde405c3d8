/*
 * Runs the daily calendar on two stored values: the day to claim next and a flag that says whether
 * it may be claimed now. CheckDay raises the flag when a new day of the gate begins, and
 * ClaimReward lowers it and moves on to the next day. BeginDay ties this to the display, both when
 * the popup is shown and when a day ends while it is open. Since only a claim advances the day,
 * missed days cost nothing.
 */
using static Nookery.Game.PrefsOf<Nookery.Game.UIDailyRewardPopup>;

namespace Nookery.Game;

/// <summary>The calendar: seven gifts, of which one can be claimed each day. A day that is missed waits.</summary>
public sealed class UIDailyRewardPopup : PopupUI, IChecked
{
    const string Placement = "daily_reward";
    const float ButtonOffset = 210;

    public SceneObject popupObj;
    public Button closeBtn;
    public Button claimBtn;
    public Button claimAdsBtn;

    /// <summary>The backgrounds of an ordinary card, of today's and of the seventh.</summary>
    public Sprite[] sprites = [];

    public DailyReward[] dailyRewards = [];

    DailyRewardData[] dailyRewardData = [];
    /// <summary>
    /// The end of the gate's current day, after which OnFrame starts the next one in the open
    /// popup.
    /// </summary>
    DateTime dayEnds;

    /// <summary>The day to claim next, from 1.</summary>
    [Pref("CurrentDay", 1)] public static int CurrentDay { get => Math.Max(Int(), 1); set => Store(value); }

    [Pref("dlrw_claimable")] public static int ClaimableFlag { get => Int(); set => Store(value); }

    /// <summary>
    /// After the seventh claim CurrentDay is 8, which can't be claimed. CheckDay turns it back to 1
    /// on the next day.
    /// </summary>
    static bool CanClaim => ClaimableFlag == 1 && CurrentDay <= DailyRewardSO.Days;

    /// <summary>Draws a kind for each random booster.</summary>
    public static List<RewardData> GetRewardData(IEnumerable<RewardData> rewards) =>
    [
        .. rewards.SelectMany(reward => reward.rewardType == RES_type.RANDOMBOOSTERS
            ? new InfoRewardData { randombooster = reward.rewardAmount }.DrawBoosters()
            : [reward]),
    ];

    /// <summary>Opens the next day's card, once in each day of the gate.</summary>
    public static void CheckDay()
    {
        if (GameManager.CheckLoginObject("daily_reward"))
            (CurrentDay, ClaimableFlag) = (CurrentDay > DailyRewardSO.Days ? 1 : CurrentDay, 1);
    }

    protected override void OnFrame()
    {
        if (isShowing && TimeHelper.Now >= dayEnds)
            BeginDay();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        dailyRewardData = DataManager.Instance.dailyRewardSO.GetDailyRewards();
        Bind(closeBtn, Dismiss);
        Bind(claimBtn, () => ClaimReward(1));
        Bind(claimAdsBtn, OnClaimAdsBtnClicked);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        // ClaimReward switches this object off, so each showing has to switch it on again.
        popupObj.SetActive(true);
        BeginDay();

        var offersAd = ConfigManager.Instance.IsEnableAdReward(Placement);
        // Without an ad offer the plain button stands alone in the middle.
        OfferButtons.PlaceAt(claimBtn, offersAd ? -ButtonOffset : 0);
        OfferButtons.PlaceAt(claimAdsBtn, ButtonOffset);
        claimAdsBtn.Object.SetActive(offersAd);
    }

    public void ClaimReward(int X)
    {
        if (!CanClaim)
            return;

        // Today's gift is picked before the day moves on. The new state is stored before anything
        // is handed out, so a second call finds CanClaim false and gives nothing.
        var today = dailyRewardData[CurrentDay - 1];
        (CurrentDay, ClaimableFlag) = (CurrentDay + 1, 0);
        if (CurrentDay > DailyRewardSO.Days)
        {
            DataManager.dailyRewardComplete = true;
            uiManager.GetScreenActive<UIMainMenuScreen>()?.ActiveDailyReward(false);
        }

        popupObj.SetActive(false);
        // Random boosters are drawn before the gift is presented, so X applies to the kinds
        // already drawn.
        GetRewardData(today.RewardData).Present(X < 2 ? "daily_reward" : "watch_ad_x2_daily_reward", X);
        Hide();
    }

    public IEnumerable<string> Check() =>
        dailyRewards.Length == DailyRewardSO.Days && sprites.Length == 3 ? [] : ["expected seven cards and three backgrounds"];

    void OnClaimAdsBtnClicked()
    {
        // The reward may come late, and is then for the day that it was asked for or for none.
        var day = CurrentDay;
        TapSound.Play();
        AdsHelper.Instance.showGift(Placement, GameRes.LevelCommon(), false, state =>
        {
            if (state == AD_State.AD_REWARD_OK && day == CurrentDay)
                ClaimReward(2);
        }, true);
    }

    void BeginDay()
    {
        // CheckDay has to come first, because the cards and buttons are drawn from the values that
        // it may change.
        CheckDay();
        dayEnds = GameManager.EndOfGateDay();
        InitializeRewards();
    }

    void InitializeRewards()
    {
        var next = CurrentDay - 1;
        // The highlight stays on today's card after its claim. With day 4 open, next and marked
        // are both 3. Once it is claimed, next is 4 and marked is still 3. On day 1 with nothing
        // to claim, marked is -1 and no card is highlighted.
        var marked = CanClaim ? next : next - 1;
        foreach (var (i, card) in dailyRewards.Index())
        {
            // Today's background wins over the special one when the seventh day is today's.
            var background = sprites[i == marked ? 1 : i == DailyRewardSO.Days - 1 ? 2 : 0];
            card.Initialize(dailyRewardData[i], background, isClaimed: i < next, isActive: CanClaim && i == next);
        }

        claimBtn.interactable = claimAdsBtn.interactable = CanClaim;
    }
}
