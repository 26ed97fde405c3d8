using static Nookery.Game.PrefsOf<Nookery.Game.GameManager>;

namespace Nookery.Game;

// What happens once a day, and the gifts that wait at the start.
public sealed partial class GameManager
{
    const int CommunityGold = 50;

    static readonly PackType[] Subscriptions = [PackType.WeeklySubPack, PackType.MonthlySubPack, PackType.YearlySubPack];

    [Pref("day_sub_claim")] public static int daySubClaim { get => Int(); set => Store(value); }

    [Pref("day_sub_settled")] public static long daySubSettled { get => Long(); set => Store(value); }

    /// <summary>
    /// True the first time that a key is asked in a window of 24 hours, which begins with the first question after the last.
    /// </summary>
    public static bool CheckLoginObject(string key)
    {
        var day = SaveSystem.LoadRecord<DayChecker>(DayChecker.FileName);
        if (day is null || TimeHelper.GetUtcTime() - day.timeLoged >= TimeSpan.MillisecondsPerDay)
            day = new() { timeLoged = TimeHelper.GetUtcTime() };

        if (day.keys.Contains(key))
            return false;

        day.keys.Add(key);
        SaveSystem.SaveRecord(DayChecker.FileName, day);
        return true;
    }

    /// <summary>When the window of <see cref="CheckLoginObject"/> is over, and every key passes again.</summary>
    public static DateTime EndOfGateDay() => SaveSystem.LoadRecord<DayChecker>(DayChecker.FileName) is { } day
        ? TimeHelper.TimestampToDateTime(day.timeLoged).AddDays(1)
        : TimeHelper.Now.AddDays(1);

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

    void ClaimDailySubOnce()
    {
        var day = EndOfGateDay().Ticks;
        if (day == daySubSettled)
            return;

        daySubSettled = day;
        ClaimDailySub();
    }
}
