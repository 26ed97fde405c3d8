/*
 * Shows and loads rewarded ads, following the order of networks set for the player's level. A
 * request enters at showGift, which answers refusals first; showGiftCircle then tries adapters
 * until one shows, and OnGiftStarted counts the ad and may add a second one. The adapter's reports
 * come back through Listen to OnGiftState, which passes a reward on at once but lets a final state
 * through only when no ad of the request is still open. The caller, the count of open ads and the
 * mark on the screen are shared with the interstitials.
 */
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// Rewarded ads.
public partial class AdsHelper
{
    // What a request for one answers.
    public const int Shown = 0;
    /// <summary>
    /// Covers both refusals of checkShowGift, the running gap as well as the spent allowance.
    /// </summary>
    public const int OverLimit = -1;
    public const int NoAd = -2;
    public const int Busy = -3;
    public const int Disabled = -4;

    /// <summary>
    /// In an order this code selects the NtGift format. A shown one is recorded as -20, which
    /// OnGiftStarted tests to pick the delay of the second ad.
    /// </summary>
    const int NativeGiftCode = 20;

    readonly NetworkTurns giftTurns = new();
    bool isFirstShowGift = true;

    /// <summary>
    /// Kept from the request because the adapters' reports carry no level. It is set before the
    /// limits are checked, so a refused request changes it too.
    /// </summary>
    public int levelCurr4Gift { get; private set; }

    /// <summary>
    /// Asks for a rewarded ad. After <see cref="Shown"/> the callback hears its reward and exactly one final state; whoever has bought
    /// these ads off is rewarded before the call returns, and hears no more.
    /// </summary>
    public virtual int showGift(string placement, int lv, bool isShowWait, AdCallBack? cb, bool isAllowShow2 = false)
    {
        Report("ads_total_call", "ads_gift_call");
        placement = Prefixed("gift_", placement);
        if (isRemoveAds(flagCheckGift: true))
        {
            // Stands before the other checks, so a buyer is paid even while rewarded ads are
            // disabled or an ad is on the screen. Neither the allowance nor the gap is touched.
            cb?.Invoke(AD_State.AD_REWARD_OK);
            return Answer(Shown, "remove");
        }

        if (isDisableAds(2))
            return Answer(Disabled, "disable");
        // More than a test: a mark that has gone stale is cleared here, and the request then goes
        // on.
        if (IsScreenTaken())
            return Answer(Busy, "showing");

        levelCurr4Gift = lv;
        var verdict = checkShowGift(isLog: true);
        if (verdict == TooSoon)
            loadGift4ThisTurn(placement, lv);
        if (verdict != MayShow)
            return OverLimit;

        // From here the request takes over the shared state. EndingOnce returns a new delegate
        // even for a null callback, which lets Listen tell an older request's ad from one of this
        // request.
        Report("ads_total_doShow", "ads_gift_doShow", "show_ads_reward_call");
        (_cbShow, nameShowFullGift, statusAds2) = (EndingOnce(cb), giftWillShow(placement, lv), 0);
        var lead = checkAdShowIsSame(full2WillShow(placement, lv), nameShowFullGift) ? 0.1f : 0;
        if (showGiftCircle(placement, lv, isShowWait, isAllowShow2, lead))
        {
            OnGiftStarted(placement, isShowWait, isAllowShow2);
            return Shown;
        }

        Report("ads_total_show_fail");
        ReportFailure("gift", isFirstShowGift ? "first" : null);
        // A failure with a connection uses up the mark of the first ad, so the load below skips
        // the AdMob reserve; an offline failure keeps it.
        isFirstShowGift &= !AdPlugins.IsConnected;
        _cbShow = null;
        loadGift4ThisTurn(placement, lv);
        return NoAd;

        static int Answer(int result, string reason)
        {
            Report("ads_gift_return_" + reason);
            return result;
        }
    }

    /// <summary>The callback hears how the load ends. A refusal is not answered.</summary>
    public void loadGift4ThisTurn(string placement, int lv, AdCallBack? cb = null)
    {
        placement = Prefixed("gift_", placement);
        if (!isinitCall || isDisableAds(2))
            return;

        // Cleared before the allowance and the connection are checked, so a refusal by either
        // leaves nothing waiting from an earlier load.
        giftTurns.Waiting = null;
        if (countGiftShowOfDay < 1 || !AdPlugins.IsConnected)
            return;

        // Must come before GiftOrderAt, which falls back on this order when no condition fits the
        // level.
        if (currConfig.GiftOrder.IsEmpty)
            initListGift();
        var order = GiftOrderAt(lv);
        giftTurns.PlanLoad(order, cb);

        // The first load of a run also asks AdMob, as a reserve, unless the order begins there.
        if (isFirstShowGift && (order.stepShowCircle.Count == 0 || order.stepShowCircle[giftTurns.Position] != 0))
            adsAdmobMy?.loadGift(placement, null);
        isFirstShowGift = false;

        giftTurns.LoadIfDue(Loader(placement, code => GiftFormat(code)));
        // Type 2 pairs the second interstitial with rewarded ads alone, and 3 with interstitials
        // as well.
        if (lv >= currConfig.full2LevelStart && currConfig.full2TypeShow is 2 or 3)
            loadFull2(placement, lv, null);
    }

    /// <param name="isAll">The retries count too.</param>
    public bool isGift4Show(string placement, int level, bool isAll) =>
        !isDisableAds(2)
            && Candidates(GiftOrderAt(level), isAll).Any(code => IsLoaded(code, GiftFormat(code), Prefixed("gift_", placement)));

    /// <summary>1 show; 2 too soon; -1 no more today.</summary>
    public int checkShowGift(bool isLog)
    {
        // A spent allowance outranks a running gap, so showGift does not load an ad that could not
        // be shown today.
        var verdict = countGiftShowOfDay < 1 ? NoneLeft
            : GameHelper.HasPassed(currConfig.giftDeltatime, since: tGiftShow) ? MayShow : TooSoon;
        if (isLog && verdict != MayShow)
            Report(verdict == TooSoon ? "ads_gift_return_dt" : "ads_gift_return_overOfDay");
        return verdict;
    }

    /// <summary>The name of the network whose ad would show now; empty for none.</summary>
    public string giftWillShow(string placement, int lv) => HasPriorityGift(placement)
        ? "admob"
        : giftTurns.Upcoming(GiftOrderAt(lv)).Where(code => IsLoaded(code, GiftFormat(code), placement))
            .Select(code => code == NativeGiftCode ? "admob" : getAdsFromId(code)!.getGiftNetName()).FirstOrDefault("");

    static AdFormat GiftFormat(int code) => code == NativeGiftCode ? NtGift : Gift;

    /// <summary>
    /// A level's condition counts only if its circle has steps; one that holds nothing but retries
    /// is passed over.
    /// </summary>
    StepShow GiftOrderAt(int level) =>
        currConfig.ConditionFor(level, each => each.giftStep?.stepShowCircle.Count > 0)?.giftStep ?? currConfig.GiftOrder;

    /// <summary>
    /// True only when adsAdmobMy exists, which the null-forgiving use in showGiftCircle relies on.
    /// </summary>
    bool HasPriorityGift(string placement) => statusLogicIron > 0 && adsAdmobMy?.getGiftLoaded(placement) == 2;

    bool showGiftCircle(string placement, int lv, bool isShowWait, bool isAllowShow2, float timeDelay)
    {
        // The walk ends at the first ad that shows. A native step whose ad is not loaded is tried
        // as an ordinary Gift on the same adapter.
        return (HasPriorityGift(placement) && Show(adsAdmobMy!, Gift, isPriority: true)) || giftTurns.Take(GiftOrderAt(lv)).Any(code =>
            getAdsFromId(code) is { } adapter && Show(adapter, IsLoaded(code, GiftFormat(code), placement) ? GiftFormat(code) : Gift));

        bool Show(AdsBase adapter, AdFormat format, bool isPriority = false)
        {
            var isNative = format == NtGift;
            // The parts add up in seconds: a lead of 0.1, a wait screen and a native ad give 0.1 +
            // 1 + 0.2 = 1.3.
            var how = new AdShow { Delay = timeDelay + Bit(isShowWait) + (isNative ? 0.2f : 0) };
            nameShowFullGift = adapter.getGiftNetName();
            if (!adapter.IsLoaded(format, placement)
                || !adapter.Show(format, placement, how, Listen(state => OnGiftState(placement, isAllowShow2, isPriority, state))))
                return false;

            // Reached only after the adapter has accepted the ad, so a failed attempt costs no
            // allowance and leaves no mark on the screen.
            subCountShowGift();
            BeginAd(isGift: true, isShowWait);
            tGiftShow = tShowAdsCheckContinue = Now;
            currTypeFullGiftShow = isNative ? -NativeGiftCode : adapter.adsType;
            Report("ads_total_show_ok", "ads_gift_show_ok", $"ads_gift_show_ok_{(isNative ? "0_nt" : adapter.adsType)}", "show_ads_total",
                "show_ads_reward");
            logCountTotal();
            return true;
        }
    }

    void OnGiftStarted(string placement, bool isShowWait, bool isAllowShow2)
    {
        // Counted before checkLogVipAds, which reads this pref and gives three points for each
        // rewarded ad.
        AnalyticCommonParam.Instance.countShowAdsGift = CountUp(GiftCountKey);
        checkLogVipAds();
        AdjustHelper.LogEvent(AdjustEventName.AdsGift);
        AdjustHelper.LogEvent(AdjustEventName.AdsTotal);
        LogEventApi.Instance().LogAds(AdsTypeLog.Reward, placement);

        // One for the rewarded ad, and one more if showFull2 starts. With two open, the first end
        // leaves 1 and the caller hears nothing yet.
        statusAds2++;
        if (MayJoin(isFull: false, isAllowShow2))
        {
            var delay = currTypeFullGiftShow == -NativeGiftCode ? 0 : 2;
            statusAds2 += Bit(showFull2(placement, levelCurr4Gift, false, 0, isShowWait, false, delay, nameShowFullGift, 1, _cbShow));
        }

        CBShowFullGift?.Invoke(2);
    }

    /// <summary>
    /// After a priority ad with a pause of 5000 and a gap of 30000, tFullShow becomes at least Now
    /// - 25000, so the gap has 5000 ms left to run.
    /// </summary>
    void OnGiftState(string placement, bool isAllowShow2, bool isPriority, AD_State state)
    {
        if (state == AD_State.AD_SHOW)
            bgFullGift?.SetActive(false);

        if (!state.IsFinal())
        {
            _cbShow?.Invoke(state);
            return;
        }

        // Restarts the rewarded gap, so it runs from the close and not from the start. The caller
        // is left to EndAd.
        onclickCloseFullGift(false, false, false, false, false);
        // A follow-up must be counted before EndAd takes one off: 1 + 1 - 1 keeps the request open
        // until the second ad ends.
        if (isAllowShow2 && MayFollow(isFull: false))
            statusAds2 += Bit(showFull2(placement, levelCurr4Full, false, 0, true, false, 0, "", 0, _cbShow));
        EndAd(_cbShow, state);

        // The interstitials' clock is moved so that none comes within the pause.
        if (isPriority && currConfig.fullDeltaTime4Gift is > 2000 and var pause)
            tFullShow = Math.Max(tFullShow, Now + pause - (GapCondition(levelCurr4Gift)?.deltaTime ?? fullDeltalTimeCurr));
    }
}
