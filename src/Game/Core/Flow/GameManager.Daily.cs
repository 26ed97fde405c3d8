using static Nookery.Game.PrefsOf<Nookery.Game.GameManager>;

namespace Nookery.Game;

// What happens once a day, and the gifts that wait at the start.
public sealed partial class GameManager
{
    const int CommunityGold = 50;

    static readonly PackType[] Subscriptions = [PackType.WeeklySubPack, PackType.MonthlySubPack, PackType.YearlySubPack];

    [Pref("day_sub_claim")] public static int daySubClaim { get => Int(); set => Store(value); }

    /// <summary>The stamp of the last day on which a member was given the gifts, the first of them with the purchase.</summary>
    [Pref("day_sub_settled_at")] public static long daySubSettledAt { get => Long(); set => Store(value); }

    // Earlier versions settled each window of the gate instead, and kept its end.
    [Pref("day_sub_settled")] static long daySubSettled { get => Long(); set => Store(value); }

    // A clock that is set right may leave the day on either side.
    (DateTime Begin, DateTime End) day;

    bool IsHomeFree => uiManager.CurrentScreen is UIMainMenuScreen && !IsHomeBusy &&
        !levelController.isLoad && !levelController.currentLevel.Exists();

    // A window may stay open for days. What a start brings on a new day then comes when the player next stands at home.
    protected override void OnFrame()
    {
        var isNewDay = TimeHelper.Now < day.Begin || TimeHelper.Now >= day.End;
        if (!IsInitialized || !(isNewDay || rankingManager.HasUnseenPrize) || !IsHomeFree)
            return;

        rankingManager.CheckEndWeek();
        if (rankingManager.HasUnseenPrize)
        {
            rankingManager.ShowPrize();
            return;
        }

        HandleSub.Instance.checkHandSub();
        RenewDay();
        SDKManager.Instance.CheckNewDay();
        InappHelper.Instance.CheckRenewals().Forget();
        InappHelper.Instance.checkTime4FakeSub();
        (uiManager.CurrentScreen as UIMainMenuScreen)?.OnNewDay();
        GiveDaily();
    }

    /// <summary>
    /// True the first time that a key is asked in a window of 24 hours, which begins with the first question after the last.
    /// </summary>
    public static bool CheckLoginObject(string key)
    {
        var day = SaveSystem.LoadRecord<DayChecker>(DayChecker.FileName);
        if (day is null || TimeHelper.Now >= day.FindEnd())
            day = new() { timeLoged = TimeHelper.GetUtcTime() };

        if (day.keys.Contains(key))
            return false;

        day.keys.Add(key);
        SaveSystem.SaveRecord(DayChecker.FileName, day);
        return true;
    }

    /// <summary>When the window of <see cref="CheckLoginObject"/> is over, and every key passes again.</summary>
    public static DateTime EndOfGateDay() =>
        SaveSystem.LoadRecord<DayChecker>(DayChecker.FileName)?.FindEnd() ?? TimeHelper.Now.AddDays(1);

    public bool IsSubPackActivated(PackType packType)
    {
        var isActive = IAPManager.Instance.GetPromoData(packType)?.groupData.FirstOrDefault() is { } group &&
            HandleSub.Instance.listSubs.Keys.Any(id => IAPManager.Sells(group, id) && HandleSub.Instance.hasSub(id));
        DebugSystem.Log($"{packType}: {isActive}");
        return isActive;
    }

    public bool HasAnySubActivated() => Subscriptions.Any(IsSubPackActivated);

    /// <summary>Pays today's gifts of all active subscriptions as one grant.</summary>
    public void ClaimDailySub()
    {
        List<DataResource> gifts = [];
        foreach (var pack in Subscriptions.Where(IsSubPackActivated))
        {
            if (Player.subscriptionReward.GetSubscriptionReward(pack).dailyGift is not [_, ..] days)
                continue;

            var today = days[Math.Max(daySubClaim, 0) % days.Length].reward;
            gifts.AddRange(today);
            LogTracker.LogResEarn("reward", "claim_" + Helper.ToSnakeCase($"{pack}"), today);
        }

        if (gifts.Count == 0)
            return;

        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.fixed_ui, null, null, null, gifts.Merged());
        daySubClaim++;
    }

    /// <summary>Grants the one reward for opening the community page when it is due. The callback runs after that, or at once.</summary>
    public void ClaimRewardJoinFacebook(Action? callBack = null)
    {
        if (!DataManager.isClickJoinFacebook || DataManager.isClaimedJoinFacebook)
        {
            callBack?.Invoke();
            return;
        }

        DataManager.isClaimedJoinFacebook = true;
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "reward", "join_facebook_reward", callBack,
            new DataResource(RES_type.GOLD, CommunityGold));
    }

    // The store may tell of a membership's next period when the day has long begun.
    void OnMembersDay(string id, int number) => day = default;

    /// <summary>Begins anew what is counted by the day or by the week. Each of them knows whether its time has come.</summary>
    void RenewDay()
    {
        Player.RenewAllowances();
        showPopupController.RenewCounts();
        EventManager.ReturnFreePlaysIfDue();
        IAPManager.Instance.ResetTurnedPackages();
        WeekendPackManager.Instance.CheckNewWeek();

        day = (TimeHelper.Now, new[] { ShopTime.StartOf(ShopTime.Now.AddDays(1)), EndOfGateDay() }.Min());
    }

    void GiveDaily()
    {
        if (CheckLoginObject("start_up"))
            GameEvent.NotifyNewDay();

        if (!TimeHelper.IsClockSet || !HasAnySubActivated() || !IsMembersDay())
            return;

        (daySubSettledAt, daySubSettled) = (TimeHelper.GetUtcTime(), 0);
        ClaimDailySub();
    }

    // By the player's calendar, so that a start on each day pays, also a few minutes earlier than on the day before.
    static bool IsMembersDay()
    {
        if (daySubSettledAt == 0)
            return SDKManager.Instance.flagNewDay || EndOfGateDay().Ticks != daySubSettled;

        var settledAt = daySubSettledAt;
        if (TimeHelper.HasMoved(ref settledAt))
            daySubSettledAt = settledAt;
        return TessTime.Instance.IsNewDay(daySubSettledAt);
    }
}
