/*
 * Runs a second full-screen ad beside or after a first one, with its own order, gap and counters.
 * The first ad's code asks MayJoin at the start or MayFollow at the end, then calls showFull2,
 * which checks checkShowFull2 and walks the order in showFull2Circle. OnFull2State turns the
 * adapter's states into the ones that end in 2. Entry points pass the place through
 * SecondPlacement, and a start also stamps the first track's clocks, so the two tracks hold each
 * other back.
 */
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// The second track: one more full-screen ad that joins or follows an interstitial or a rewarded ad.
public partial class AdsHelper
{
    /// <summary>
    /// Lower than MayShow like the other refusals, so the single comparison in loadFull2 covers it
    /// too.
    /// </summary>
    const int NoSecondAds = -2;

    /// <summary>
    /// A name belongs to the first family of which it contains a word, in any case of letters:
    /// "Facebook Native" falls under the third.
    /// </summary>
    static readonly string[][] networkFamilies =
    [
        ["google", "admob", "admanager"], ["applovin", "max"], ["fb", "facebook", "meta"], ["mintegral"], ["pangle", "bytedance"],
        ["vungle", "liftoff"],
    ];

    readonly NetworkTurns full2Turns = new();
    /// <summary>
    /// Starts at 100 so that the first request of a run passes, as long as full2Numover is no more
    /// than 101.
    /// </summary>
    int deltaloverCountFull2 = 100;

    /// <summary>True when the ad has started. The callback hears the states that end in 2.</summary>
    /// <param name="isFull">The request was for an interstitial, not for a rewarded ad.</param>
    /// <param name="timeNtdl">The seconds for which the plugin holds a native ad back.</param>
    /// <param name="netFG">The network of the first ad.</param>
    public bool showFull2(string placement, int level, bool isFull, int typeShowOnPlaying, bool isWaitAd, bool ischecknumover,
        float timeNtdl, string netFG, int stateShowAfter, AdCallBack? __cb = null)
    {
        placement = SecondPlacement(placement);
        // An ad during play gets no companion, so both types 1 and 2 end here.
        var reason = IsOff(1) || isRemoveAdsInterval() ? "remove"
            : typeShowOnPlaying >= 1 ? "playing"
            : AutoPerformanceOptimizer.SparesMemory ? "lowRam"
            : null;
        if (reason is not null)
        {
            Report("ads_full2_return_" + reason);
            return false;
        }

        levelCurr4Full = level;
        var verdict = checkShowFull2(placement, level, false, 1);
        if (verdict == TooSoon)
            loadFull2(placement, level, null);
        if (verdict != MayShow)
            return false;

        // Requests refused above are not counted, unlike on the first track. With full2Numover at
        // 3, two requests after an ad are refused and the third passes.
        if (ischecknumover && ++deltaloverCountFull2 < currConfig.full2Numover)
        {
            FIRhelper.logEvent4CheckErr($"check_full_2_f4_{currConfig.full2Numover}");
            Report("ads_full2_return_countfull");
            return false;
        }

        Report("ads_full2_doShow");
        // Set only once the gates are passed, so a refused request does not take the callback from
        // an ad that is still open.
        _cbFull2Show = __cb;
        if (!showFull2Circle(placement, isFull, isWaitAd, timeNtdl, netFG))
        {
            ReportFailure("full2");
            return false;
        }

        (deltaloverCountFull, deltaloverCountFull2) = (0, 0);
        CBShowFullGift?.Invoke(1);
        return true;
    }

    /// <summary>1 show; 2 not yet, but load; 0 the player is too new; -1 no more today; -2 there are no second ads.</summary>
    public int checkShowFull2(string placement, int level, bool is4Load = false, byte isLog = 0)
    {
        // The two lowest bits permit a second ad for interstitials (1) and for rewarded ads (2);
        // with neither set there are none at all.
        var rules = currConfig;
        // The cases are tried in order and the first that fits wins. A player who is too early
        // gets TooSoon while both times are under 20 seconds, which makes showFull2 load, and
        // NotStarted after that. With a start time of 60, second 10 loads and second 30 does not.
        var isEarly = SecondsInGame < rules.full2Starttime || SecondsInSession < rules.full2Sessiontime;
        var (verdict, reason) =
            (rules.fullFlagFor2vscl & 3) == 0 ? (NoSecondAds, "flag2vscl")
            : level + Bit(is4Load) < rules.full2LevelStart ? (NotStarted, "lvStart")
            : countFullShowOfDay <= 0 ? (NoneLeft, "overOfDay")
            : Prefs.GetInt(FullCountKey) < rules.full2CountFull ? (NotStarted, "countFull")
            : isEarly && SecondsInGame < 20 && SecondsInSession < 20 ? (TooSoon, "tEnterGame")
            : isEarly ? (NotStarted, SecondsInGame < rules.full2Starttime ? "tStart" : "sessTime")
            : !GameHelper.HasPassed(rules.full2Deltatime, since: tFull2Show) ? (TooSoon, "dt")
            : (MayShow, null);

        if (isLog == 1 && reason is not null)
            Report("ads_full2_return_" + reason);
        return verdict;
    }

    public void loadFull2(string placement, int level, AdCallBack? cb)
    {
        placement = SecondPlacement(placement);
        if (!IsOff(1) && AutoPerformanceOptimizer.SparesMemory)
            return;

        var order = currConfig.Full2Order;
        if (order.stepShowCircle.Count == 0)
            initListFull2();
        // TooSoon is greater than MayShow, so loading goes on while the gap still runs; only the
        // real refusals end in a failed load.
        if (IsOff(1) || level < currConfig.full2LevelStart || checkShowFull2(placement, level, is4Load: true) < MayShow
            || order.stepShowCircle.Count == 0)
        {
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
            return;
        }

        full2Turns.PlanLoad(order, cb);
        full2Turns.LoadIfDue(Loader(placement, SecondFormat));
    }

    /// <summary>The name of the network whose ad would show now; empty for none, and for a native ad.</summary>
    public string full2WillShow(string placement, int lv)
    {
        placement = SecondPlacement(placement);
        // These are the tests that showFull2Circle makes as well, so no name is promised for an ad
        // that it would refuse. An empty answer leaves the first ad without its 0.1 second lead.
        if (checkShowFull2(placement, lv) != MayShow || adsAdmobMy is null || currConfig.full2TypeShow < 1)
            return "";

        // Find gives 0 when nothing is loaded, and 0 ends in the empty name below.
        var first = full2Turns.Upcoming(currConfig.Full2Order)
            .Find(code => SecondFormat(code) is { } format && IsLoaded(code, format, placement));
        return first switch
        {
            10 or 21 => "admob",
            61 => getAdsFromId(61)!.getFullNetName(),
            _ => "",
        };
    }

    /// <summary>
    /// Looks through the whole order regardless of whose turn it is, and under the first track's
    /// place name.
    /// </summary>
    public bool isFull24Show(string placement) => currConfig.Full2Order.All.Any(code =>
        IsLoaded(code, SecondFormat(code) is (NativeFull or NativeIcFull) and { } native ? native : Full, Prefixed("full_", placement)));

    /// <summary>The two names belong to one family of networks.</summary>
    public static bool checkAdShowIsSame(string? namefg1, string? fullgiftadnet) =>
        Array.Find(networkFamilies, family => Names(fullgiftadnet, family)) is { } words && Names(namefg1, words);

    static bool Names(string? name, string[] words) => words.Any(word => name?.Contains(word, StringComparison.OrdinalIgnoreCase) == true);

    /// <summary>
    /// Turns "gift_shop", "full_shop" and "shop" into "full_2_shop". A name already in that form
    /// comes back unchanged, so callers may convert it twice.
    /// </summary>
    static string SecondPlacement(string placement) => placement.Split('_', 3) switch
    {
        ["full", "2", _] => placement,
        [("gift" or "full") and var track, _, ..] => placement.Replace(track + "_", "full_2_"),
        _ => "full_2_" + placement,
    };

    /// <summary>
    /// Null marks a code that has no use on this track, and the walk passes over it. Codes 21 and
    /// 61 are app-open ads here, although FullFormat treats them as plain interstitials.
    /// </summary>
    AdFormat? SecondFormat(int code) => code switch
    {
        21 or 61 => OpenAd,
        10 or 20 or 60 or 70 or 71 => FullFormat(code),
        _ => null,
    };

    bool AllowsSecond(bool isFull) => (currConfig.fullFlagFor2vscl & (isFull ? 1 : 2)) != 0;

    // Where the watch has given the first ad up, the player is in the middle of something else.
    bool MayFollow(bool isFull) => adWatch is { IsRunning: true } && AllowsSecond(isFull) &&
        (currConfig.full2TypeShow == 6 || currConfig.full2TypeShow == (isFull ? 4 : 5));

    /// <summary>Whether a second ad is to start together with the first. Why not is reported.</summary>
    bool MayJoin(bool isFull, bool isAllowed)
    {
        Report("ads_full2_call", isFull ? "ads_full2_call_full" : "ads_full2_call_gift");
        // Types 1 and 2 join only interstitials or only rewarded ads, and 3 joins both. Types 4, 5
        // and 6 are the same choices for an ad that follows, which MayFollow decides.
        var reason = !isAllowed ? "notAlow"
            : !AllowsSecond(isFull) ? "flag2vscl"
            : currConfig.full2TypeShow != 3 && currConfig.full2TypeShow != (isFull ? 1 : 2) ? "type"
            : null;

        if (reason is not null)
            Report($"ads_full2_{(isFull ? 'f' : 'g')}_return_{reason}");
        return reason is null;
    }

    bool showFull2Circle(string placement, bool isFull, bool isShowWait, float timeNtdl, string nameFullGift)
    {
        if (adsAdmobMy is null || currConfig.full2TypeShow < 1)
            return false;

        var order = currConfig.Full2Order;
        var how = new AdShow { Delay = Bit(isShowWait), IsSecond = true };

        // The two native ads get another try at the end.
        foreach (var code in full2Turns.Take(order).Concat(new[] { 20, 60 }.Intersect(order.All)))
        {
            // Two ads of the same family should not run together, so code 10 is left out beside a
            // first ad from AdMob's family. From type 4 on the second ad comes after the first,
            // and the test does not apply.
            var wouldMeetItself = code == 10 && currConfig.full2TypeShow < 4 && checkAdShowIsSame("admob", nameFullGift);
            if (wouldMeetItself || SecondFormat(code) is not { } format)
                continue;

            var isNative = format is NativeFull or NativeIcFull;
            // Two native ads in a row shorten the wait from 1 second to 0.9. The change stays in
            // force for the rest of the walk.
            if (isNative && isShowWait && currTypeFullGiftShow is 20 or 60 or 70 or 71)
                how = how with { Delay = 0.9f };

            // The native delay is passed on in milliseconds, so 2 seconds become 2000.
            var shown = isNative
                ? how with { PluginDelay = (int)(timeNtdl * 1000), CloseSeconds = Prefs.GetInt("cf_time_close_ntfull2", 3) }
                : how with { IsDeferred = format == OpenAd };
            // A missing adapter gives null, which counts as a failed show and moves on to the next
            // code.
            if (getAdsFromId(code)?.Show(format, placement, shown, Listen(state => OnFull2State(isFull, state))) != true)
                continue;

            BeginAd(isGift: false, isShowWait);
            // The first track's clocks are stamped too, so the next interstitial waits its full
            // gap from this ad.
            tFullImgShow = tFullShow = tFull2Show = tShowAdsCheckContinue = Now;
            Report("ads_full2_show_ok", "show_ads_full2", "ads_full2_show_ok_" + KindName(code));
            return true;
        }

        return false;
    }

    /// <summary>
    /// The caller hears AD_SHOW2, then AD_CLOSE2 for a normal close or AD_SHOW_FAIL2 for another
    /// final state. States in between are dropped.
    /// </summary>
    void OnFull2State(bool isFull, AD_State state)
    {
        if (state == AD_State.AD_SHOW)
            _cbFull2Show?.Invoke(AD_State.AD_SHOW2);
        if (!state.IsFinal())
            return;

        SDKManager.Current?.closeWaitShowFull();
        onclickCloseFullGift(false, isFull, true, true, false);
        EndAd(_cbFull2Show, state == AD_State.AD_CLOSE ? AD_State.AD_CLOSE2 : AD_State.AD_SHOW_FAIL2);
    }
}
