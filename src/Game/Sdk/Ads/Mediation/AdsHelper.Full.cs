/*
 * Decides whether an interstitial may show, picks the ad and follows it to its end. showFull goes
 * through the plain refusals, asks checkShowFull for a verdict, and hands a FullRequest to
 * showFullCircle, which tries the codes from FullTries until an adapter accepts one. After a
 * start, OnFullStarted resets the counters and may add a second ad; OnFullState later tidies up
 * and ends the callback. The request record carries one call's choices into those late callbacks,
 * while _cbShow, levelCurr4Full and statusAds2 are shared fields that must be set before the walk
 * begins.
 */
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// Showing an interstitial: the gates, the walk along the order, and what its caller hears.
public partial class AdsHelper
{
    // What the check of a show answers.
    const int NotStarted = 0, NoneLeft = -1, MayShow = 1, TooSoon = 2, MayShowImage = 3;

    /// <summary>
    /// Ten hours. A gap condition this long or longer is read as a ban, so checkShowFull answers
    /// NoneLeft instead of waiting for it.
    /// </summary>
    const int NeverAgainMilliseconds = 36_000_000;
    /// <summary>
    /// A condition that asks for this many calls or more refuses the call outright, whatever the
    /// counter says.
    /// </summary>
    const int NeverAgainCalls = 10_000;
    /// <summary>
    /// Image types from here on index rewardedFronts: a fullRwType of 2 becomes type 12, whose
    /// front is 24 and then 25.
    /// </summary>
    const int FirstRewardedType = 10;
    const string FullRwTotalKey = "mem_num_fullrw";
    const string FullRwTimeKey = "mem_fullrw_tshow";

    // The cheaper formats that stand in for an interstitial, by image type from 1 on.
    static readonly int[][] imageOrders = [[20], [10], [60], [20, 70, 10, 60], [0, 20, 70, 10, 60], [70], [70, 20]];

    // The rewarded formats that go before the order, by image type from 10 on.
    static readonly int[][] rewardedFronts = [[24], [25], [24, 25], [25, 24], [30, 62, 25, 24]];

    readonly NetworkTurns fullTurns = new();
    (int Start, int End) lvFullStep = (-1, -1);
    /// <summary>
    /// The test order's own place in its circle. FullTries loads it into fullTurns before the walk
    /// and showFullCircle saves it back.
    /// </summary>
    int idxFullShowCircle4Skip;
    /// <summary>
    /// Calls since the last ad. The start at 100 lets the first call of a run through, as long as
    /// no more than 101 calls are required.
    /// </summary>
    int deltaloverCountFull = 100;
    /// <summary>
    /// The level that fullStoreCountLose belongs to; a call for another level drops what was
    /// stored.
    /// </summary>
    int fullMemLv4CountLose = -1;
    int fullStoreCountLose;
    /// <summary>
    /// Lives in memory and so begins at 0 with each run, whereas the total under FullRwTotalKey is
    /// stored.
    /// </summary>
    int fullRwNumSession;

    /// <summary>
    /// The second track reads this level too, and showFull2 sets it as well.
    /// </summary>
    public int levelCurr4Full { get; private set; }

    /// <summary>Asks for an interstitial. False tells the caller to go on at once; after true it hears exactly one final state.</summary>
    /// <param name="typeShowOnPlaying">0 between two plays; 1 during play; 2 likewise, and the gaps do not start again.</param>
    public virtual bool showFull(string placement, int level, int countLose, int typeShowImg, int typeShowOnPlaying, bool isWaitAd,
        bool ischecknumover = true, AdCallBack? cb = null, bool isCheckDeltaTime = true, bool isAllowShow2 = true)
    {
        // Reported ahead of the gates, so refused calls are in these totals too.
        Report("ads_total_call", "ads_full_call");
        placement = Prefixed("full_", placement);
        var isSplash = placement is AdsBase.PLFullSplash or AdsBase.PLFullResume;
        var rule = getCfAdsPlacement(placement, -1);

        // The chain stops at the first reason. A call refused by WhyNoFull is therefore not
        // counted by CountCall, and one refused by CountCall leaves the stored losses alone. A
        // place without a rule passes the last test, because comparing null with 0 gives false.
        if ((WhyNoFull(typeShowOnPlaying) ?? (ischecknumover && !isSplash ? CountCall(level) : null) ?? CountLoss(level, countLose)
            ?? (rule?.flagShow <= 0 ? "disByPl" : null)) is { } reason)
        {
            Report("ads_full_return_" + reason);
            return false;
        }

        // When only the time gap is missing, an ad is loaded now so that one can be ready for a
        // later call. The other refusals load nothing.
        var verdict = checkShowFull(placement, isSplash, level, isCheckDeltaTime, isLog: true);
        if (verdict == TooSoon)
            loadFull4ThisTurn(placement, isSplash, level, 0, ischecknumover);
        if (verdict is not (MayShow or MayShowImage))
            return false;

        // A place's rule overrides the caller's type: flagShow 1 gives type 0, the regular order,
        // and flagShow 2 gives type 1, which is code 20 alone.
        var imageType = rule?.flagShow - 1 ?? typeShowImg;
        if (verdict == MayShowImage)
        {
            Report("ads_full_changeImgByDt");
            // Type 0 would walk the regular order and show a real interstitial inside the gap, so
            // it is replaced by type 4: codes 20, 70, 10, 60.
            imageType = imageType > 0 ? imageType : 4;
        }
        else if (checkShowLogicFullRw(placement))
        {
            imageType = FirstRewardedType + currConfig.fullRwType;
        }

        Report("ads_total_doShow", "ads_full_doShow", "show_ads_full_call");
        if (isSplash)
            Report("ads_full_doShow_resume", "show_ads_full_resume_call");

        (_cbShow, levelCurr4Full, statusAds2) = (EndingOnce(cb), level, 0);
        var request = new FullRequest(placement, typeShowOnPlaying, isWaitAd, ischecknumover, isAllowShow2 && verdict == MayShow,
            IsImage: verdict == MayShowImage);
        if (showFullCircle(request, imageType, FullOrderAt(level)))
        {
            if (isSplash)
                Report("show_ads_full_resume");
            OnFullStarted(request);
            return true;
        }

        Report("ads_total_show_fail");
        ReportFailure("full");
        // The caller is told false and goes on by itself, so it must not hear a state afterwards.
        _cbShow = null;
        // The splash place is over once its show has failed, so the load is made for the default
        // place instead.
        loadFull4ThisTurn(placement == AdsBase.PLFullSplash ? AdsBase.PLFullDefault : placement, isSplash, level, 0, ischecknumover);
        return false;
    }

    /// <summary>1 show; 3 show a cheaper format; 2 too soon; 0 the player is too new; -1 no more today.</summary>
    public int checkShowFull(string placement, bool isSplash, int level, bool isCheckDeltaTime, bool isLog = false)
    {
        var (verdict, reason) = Judge();
        if (isLog && reason is not null)
            Report("ads_full_return_" + reason);
        return verdict;

        (int, string?) Judge()
        {
            var rules = currConfig;
            // The splash skips the new-player limits, the daily allowance and the configured gaps;
            // it needs only 5001 milliseconds since the last interstitial.
            if (isSplash)
                return HasFullGapPassed(5001) ? (MayShow, null) : (NotStarted, "splashShort");

            // The first limit that is not met gives the reason. Each one means that the player is
            // too new, so showFull does not load either.
            var early = Session < rules.fullSessionStart ? "sessionStart"
                : level < rules.fullLevelStart ? "lvStart"
                : SecondsInSession < rules.fullSessionTime ? "sesstionTime"
                : SecondsInGame < rules.fullTimeStart ? "TimeStart"
                : null;
            if (early is not null)
                return (NotStarted, early);
            if (countFullShowOfDay <= 0)
                return (NoneLeft, "overOfDay");
            // Without the time check even a condition that bans interstitials by its long gap is
            // passed over.
            if (!isCheckDeltaTime)
                return (MayShow, null);

            var condition = GapCondition(level);
            if (condition?.deltaTime >= NeverAgainMilliseconds)
                return (NoneLeft, condition == rules.getAdsConByLevel(level) ? "dtCfLvLong1" : "dtCfDayLong1");

            // A condition for the level or day comes first, then the place's own rule, then the
            // general gap. The place's rule is in seconds and counts from 11 on: 30 becomes 30,000
            // milliseconds, while 10 is ignored.
            var gap = condition?.deltaTime
                ?? (getCfAdsPlacement(placement, -1) is { delTime: > 10 } rule ? rule.delTime * 1000L : fullDeltalTimeCurr);
            return HasFullGapPassed(gap) ? (MayShow, null)
                : GameHelper.HasPassed(rules.fullImgDeltatime, since: tFullImgShow) ? (MayShowImage, null)
                : (TooSoon, "dtimg");
        }
    }

    /// <summary>A rewarded format may take the interstitial's place now.</summary>
    public bool checkShowLogicFullRw(string placement) => IsRewardedFullDue(aheadSeconds: 0);

    /// <summary>The name of the network whose ad would show now; empty for none, and for AdMob's native ad.</summary>
    public string fullWillShow(string placement, StepShow stepShow)
    {
        foreach (var code in fullTurns.Upcoming(stepShow))
        {
            // Codes that are not native are looked up as plain interstitials here, whatever format
            // they would be shown in.
            var format = FullFormat(code) is (NativeFull or NativeIcFull) and var native ? native : Full;
            if (IsLoaded(code, format, placement))
                return code switch { 20 => "", 60 => "max", 70 or 71 => "fb", _ => getAdsFromId(code)!.getFullNetName() };
        }

        return "";
    }

    /// <summary>
    /// Gives the ending of the report names. Codes without a name of their own are reported by
    /// their number.
    /// </summary>
    static string KindName(int code) => code switch
    {
        20 => "nt",
        21 => "open",
        24 => "rwinter0",
        25 => "rwrw0",
        26 => "ntpg",
        30 => "rwrw3",
        60 => "nt6",
        61 => "open6",
        62 => "rwrw6",
        70 or 71 => "nt1",
        _ => $"{code}",
    };

    /// <summary>
    /// Only code 20 follows the fullNtIsIc setting; the other native codes keep one format. A code
    /// not listed is a network's own number and means its plain interstitial.
    /// </summary>
    AdFormat FullFormat(int code) => code switch
    {
        20 => currConfig.fullNtIsIc == 1 ? NativeIcFull : NativeFull,
        24 => FullRwInter,
        25 => FullRwRw,
        26 => NtPgFull,
        30 or 62 => Gift,
        60 or 70 or 71 => NativeFull,
        _ => Full,
    };

    // Another range of levels brings another order, which starts from its first network.
    StepShow FullOrderAt(int level)
    {
        var condition = currConfig.ConditionFor(level, each => each.fullStep?.stepShowCircle.Count > 0);
        if (condition is not null && condition == currConfig.getAdsConByLevel(level)
            && condition.conditionsStart != lvFullStep.Start && condition.conditionsEnd != lvFullStep.End)
        {
            fullTurns.Position = 0;
            lvFullStep = (condition.conditionsStart, condition.conditionsEnd);
        }

        return condition?.fullStep ?? currConfig.FullOrder;
    }

    /// <summary>
    /// A gap of 1000 milliseconds or less counts as not set, which leaves the choice to the place's
    /// rule or the general gap.
    /// </summary>
    AdsConditions? GapCondition(int level) => currConfig.ConditionFor(level, each => each.deltaTime > 1000);

    // The pause after a rewarded ad may have moved the clock into the future, by no more than its length.
    bool HasFullGapPassed(long gap) =>
        Math.Max(0, currConfig.fullDeltaTime4Gift) is var pause && GameHelper.HasPassed(gap + pause, since: tFullShow - pause);

    /// <summary>
    /// Both ends of a range belong to it, and the first range that holds the level wins.
    /// </summary>
    int CallsBetweenFulls(int level) =>
        currConfig.fullListIntervalShow.Find(rule => rule.startlevel <= level && level <= rule.endLevel)?.deltal4Show
        ?? currConfig.fullDefaultNumover;

    /// <summary>
    /// Null means that nothing forbids the ad. Types 1 and 2 both count as during play and need
    /// fullShowPlaying to be 1.
    /// </summary>
    string? WhyNoFull(int typeShowOnPlaying) =>
        isRemoveAds() ? "remove"
        : isNoAdsTime() ? "noadTime"
        : isRemoveAdsInterval() ? "removeInterval"
        : isDisableAds(1) ? "disable"
        : typeShowOnPlaying >= 1 && currConfig.fullShowPlaying != 1 ? "notShowPlaying"
        : IsScreenTaken() ? "showing"
        : null;

    string? CountCall(int level)
    {
        // Refused calls count as well. If 3 calls are needed after an ad, the first two give 1 and
        // 2 and are refused, and the third passes. The counter is cleared only when an ad starts,
        // so a call that passes but shows nothing leaves the next one free to pass.
        deltaloverCountFull++;
        var condition = currConfig.ConditionFor(level, each => each.deltaCall >= 1);
        if (condition?.deltaCall >= NeverAgainCalls)
            return condition == currConfig.getAdsConByLevel(level) ? "dtCfLevelLong" : "dtCfDayLong";

        return deltaloverCountFull < (condition?.deltaCall ?? CallsBetweenFulls(level)) ? "dshow" : null;
    }

    // Only every so many losses of one level bring an ad. One that was due and did not show stays due.
    string? CountLoss(int level, int countLose)
    {
        var every = currConfig.fullDeltaLose;
        var applies = countLose >= 1 && every >= 2;
        if (!applies || fullMemLv4CountLose != level)
            (fullMemLv4CountLose, fullStoreCountLose) = (level, 0);
        if (!applies)
            return null;
        // With an ad every 3 losses, losses 1 and 2 give 1 and 2 and are refused; loss 3 gives 3
        // and passes. If that ad does not show, the stored 3 lets loss 4 pass with 3 + 1; if it
        // does, the store is 0 and loss 4 gives 1.
        if (fullStoreCountLose + (countLose - 1) % every + 1 < every)
            return "dlose";

        fullStoreCountLose = every;
        return null;
    }

    /// <summary>
    /// A positive aheadSeconds asks whether the ad will be due that many seconds from now, which
    /// eases both play times and the gap. A negative fullRwType turns these ads off.
    /// </summary>
    bool IsRewardedFullDue(int aheadSeconds)
    {
        var rules = currConfig;
        return rules.fullRwType >= 0 && Prefs.GetInt(FullRwTotalKey) < rules.fullRwNumTotal && fullRwNumSession < rules.fullRwNumSession
            && SecondsInGame + aheadSeconds >= rules.fullRwTimeStart && SecondsInSession + aheadSeconds >= rules.fullRwTimeSession
            && GameHelper.HasPassed((rules.fullRwDeltatime - aheadSeconds) * 1000L, since: Prefs.GetInt(FullRwTimeKey) * 1000L);
    }

    IEnumerable<int> FullTries(int imageType, StepShow order)
    {
        // Types 1 to 7 have a fixed list that does not touch the turns. For type 0 the index is
        // -1, which yields null and falls through to the order.
        if (imageOrders.ElementAtOrDefault(imageType - 1) is { } cheaper)
            return cheaper;

        if (UsesTestOrder)
        {
            order = StepShow.From("cir:6,20");
            order.stepShowRe.AddRange(currConfig.fullStepShowRe);
            fullTurns.Position = idxFullShowCircle4Skip;
        }

        // Codes 30 and 62 are rewarded ads of a network, so they stay only if that network is also
        // in the configured interstitial circle.
        var front = (rewardedFronts.ElementAtOrDefault(imageType - FirstRewardedType) ?? []).Where(code =>
            FullFormat(code) != Gift || (getAdsFromId(code) is { } adapter && currConfig.fullStepShowCircle.Contains(adapter.adsType)));
        return fullTurns.Take([.. front, .. fullTurns.Upcoming(order)], order.stepShowCircle.Count);
    }

    bool showFullCircle(FullRequest request, int imageType, StepShow order)
    {
        var placement = request.Placement;
        nameShowFullGift = fullWillShow(placement, order);

        // The first ad lets a second one go under it.
        var lead = full2WillShow(placement, levelCurr4Full) == "" ? 0 : 0.1f;
        var wait = request.IsWaitAd ? 1 : 0;
        // The stored setting does not apply to the splash, which keeps five seconds.
        var closeSeconds = placement == AdsBase.PLFullSplash ? 5 : Prefs.GetInt("cf_time_close_ntfull", 5);

        foreach (var code in FullTries(imageType, order))
        {
            // Saved at each step, because the loop may return at this entry. The fixed lists leave
            // the turns alone and so have nothing to save.
            if (UsesTestOrder && imageType is not (>= 1 and <= 7))
                idxFullShowCircle4Skip = fullTurns.Position;

            var format = FullFormat(code);
            if (getAdsFromId(code) is not { } adapter || !adapter.IsLoaded(format, placement))
                continue;

            var isRewarded = AdFormatInfo.Of(format).IsRewarded;
            // A native ad gets the lead through the plugin, in milliseconds (0.1 becomes 100).
            // Other formats add it to their own delay, so NtPgFull with a wait and a lead starts
            // after 1.3 seconds.
            var how = format is NativeFull or NativeIcFull
                ? new AdShow { Delay = wait, PluginDelay = (int)(lead * 1000), CloseSeconds = closeSeconds }
                : new AdShow { Delay = wait + lead + (format == NtPgFull ? 0.2f : 0) };
            nameShowFullGift = adapter.NetName(isRewarded ? format : Full);
            if (!adapter.Show(format, placement, how, Listen(state => OnFullState(request, state))))
                continue;

            if (isRewarded)
            {
                fullRwNumSession++;
                CountUp(FullRwTotalKey);
                // Kept in seconds so that it fits an int; IsRewardedFullDue multiplies it by 1000
                // again.
                Prefs.SetInt(FullRwTimeKey, (int)(Now / 1000));
            }

            statuschekAdsFullCloseErr = Bit(isRewarded || format == Full);
            // A plain interstitial is remembered by its network, other formats by their code. The
            // second track compares this value to tell whether a native ad is in front.
            whenShowFullOk(request, kind: format == Full ? adapter.adsType : code);
            return true;
        }

        return false;
    }

    void whenShowFullOk(FullRequest request, int kind)
    {
        subCountShowFull();
        BeginAd(isGift: false, request.IsWaitAd);
        // For type 2 the clocks stay as they are, so an ad during play does not delay the next
        // one.
        if (request.SetsTime)
        {
            StampFull(request.IsImage);
            tShowAdsCheckContinue = Now;
        }

        currTypeFullGiftShow = kind;
        Report("ads_total_show_ok", "ads_full_show_ok", "show_ads_total", "show_ads_full");
        if (kind != 0)
            Report("ads_full_show_ok_" + KindName(kind));
        logCountTotal();
    }

    void OnFullStarted(FullRequest request)
    {
        (deltaloverCountFull, fullStoreCountLose, statuschekAdsFullOpenErr) = (0, 0, 1);
        AdjustHelper.LogEvent(AdjustEventName.AdsFull);
        AdjustHelper.LogEvent(AdjustEventName.AdsTotal);
        LogEventApi.Instance().LogAds(AdsTypeLog.Interstitial, request.Placement);

        statusAds2++;
        // Behind a native first ad the second gets no extra delay; behind other formats a native
        // second ad is held back for 2 seconds.
        if (MayJoin(isFull: true, request.AllowsSecond && !UsesTestOrder))
            AddSecond(request, currTypeFullGiftShow is 20 or 26 or 60 or 70 ? 0 : 2, nameShowFullGift);

        // Raised only after the second ad was asked for. checkShowFull2 compares this count with
        // full2CountFull, so the present interstitial does not yet count towards it.
        AnalyticCommonParam.Instance.countShowAdsFull = CountUp(FullCountKey);
        checkLogVipAds();
        CBShowFullGift?.Invoke(1);
    }

    void OnFullState(FullRequest request, AD_State state)
    {
        if (state == AD_State.AD_SHOW)
        {
            bgFullGift?.SetActive(false);
            SDKManager.Current?.closeWaitShowFull();
        }

        // States before the end go straight to the caller; the final one goes through EndAd below.
        if (!state.IsFinal())
        {
            _cbShow?.Invoke(state);
            return;
        }

        SDKManager.Current?.closeWaitShowFull();
        statuschekAdsFullOpenErr = statuschekAdsFullCloseErr = 0;
        onclickCloseFullGift(false, true, false, request.SetsTime, request.IsImage);
        // Must come before EndAd, so that statusAds2 already includes a follower when the first ad
        // is ended.
        if (request.AllowsSecond && MayFollow(isFull: true))
            AddSecond(request, 0, "");
        EndAd(_cbShow, state);
    }

    /// <summary>
    /// The first ad's callback is handed on, so the caller hears both ads through it. Bit adds 1 to
    /// statusAds2 only if the second ad has started.
    /// </summary>
    void AddSecond(FullRequest request, float nativeDelay, string firstNetwork) => statusAds2 += Bit(showFull2(request.Placement,
        levelCurr4Full, true, request.TypeShowOnPlaying, request.IsWaitAd, request.CountsCalls, nativeDelay, firstNetwork, 0, _cbShow));

    /// <param name="IsImage">A cheaper format stands in, because the gap between interstitials has not passed.</param>
    sealed record FullRequest(string Placement, int TypeShowOnPlaying, bool IsWaitAd, bool CountsCalls, bool AllowsSecond, bool IsImage)
    {
        public bool SetsTime => TypeShowOnPlaying != 2;
    }
}
