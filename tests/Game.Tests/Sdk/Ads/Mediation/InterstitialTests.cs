/*
 * Checks when a full-screen ad may appear, which network supplies it and what the caller hears
 * about it. A MediatorRun with placeholder networks answers each request with a network's name or
 * a short reason for refusal. Tests of single rules compare those words, and tests of the course
 * of an ad collect the reported AD_State values in a list. The placeholders can fail loads, refuse
 * shows or leave out events, which is how lost and late callbacks are produced. Loading must have
 * finished before a show, so many tests run the host briefly in between.
 */
using static Nookery.Game.AD_State;
using static Nookery.Game.Tests.AdViewer;
using static Nookery.Game.Tests.MediatorRun;

namespace Nookery.Game.Tests;

public sealed class InterstitialTests
{
    /// <summary>
    /// Ends with a comma so that a further rule can be appended directly.
    /// </summary>
    const string NoGap = """ "fullDeltatime": 0, """;

    /// <summary>
    /// The requests are for level 10: a start at 11 refuses them, and the interval for 10 to 20
    /// applies. When session and level both forbid an ad, the session is named. defaultFullNumover
    /// 3 lets the first and fourth request through, and unusable numbers in an order are skipped,
    /// or replaced by Max when none is left.
    /// </summary>
    [Theory]
    [InlineData("", "Max dtimg")]
    [InlineData(""" "fullLevelStart": 11 """, "lvStart")]
    [InlineData(""" "fullSessionStart": 2, "fullLevelStart": 11 """, "sessionStart")]
    [InlineData(""" "fullTimeStart": 600 """, "TimeStart")]
    [InlineData(""" "fullImgDeltatime": 0 """, "Max NativeIcFull")]
    [InlineData(NoGap + """ "fullTotalOfday": 2 """, "Max Max overOfDay")]
    [InlineData(NoGap + """ "defaultFullNumover": 3 """, "Max dshow dshow Max")]
    [InlineData(NoGap + """ "interval_showfull": "1,9,5;10,20,2" """, "Max dshow Max")]
    [InlineData(NoGap + """ "step_show_full": "cir:0,9,5#re:6" """, "AdMob Yandex AdMob")]
    [InlineData(NoGap + """ "step_show_full": "cir:3,12" """, "Max")]
    [InlineData(NoGap + """ "cf_ads_conditions_level": { "5,10": { "dCall": 10000 } } """, "dtCfLevelLong")]
    [InlineData(NoGap + """ "cf_ads_conditions_day": { "0,2": { "full": "cir:8", "dtShow": 30 } } """, "MyTarget dtimg")]
    [InlineData(NoGap + """ "special_con": { "data": [{ "start": 1, "end": 2, "full": "cir:9" }] } """, "Yandex")]
    [InlineData(NoGap + """ "logic_fullrw": "0,1,5,0,0,0" """, "FullRwInter Max")]
    public void The_rules_decide_whether_an_interstitial_shows_and_whose(string rules, string outcomes)
    {
        using var run = With(rules);

        // The number of expected words also sets the number of requests, so an outcome must not
        // contain a space.
        Assert.Equal(outcomes, string.Join(' ', outcomes.Split(' ').Select(_ => run.Interstitial())));
    }

    [Fact]
    public void A_clock_that_is_set_back_ends_the_gap_between_interstitials()
    {
        using var run = With();
        Assert.Equal(["Max", "dtimg"], new[] { run.Interstitial(), run.Interstitial() });

        // The last show now lies an hour in the future. Plain subtraction would extend the gap by
        // that hour, so the gap has to be dropped and then start again.
        Time.UtcNow -= TimeSpan.FromHours(1);

        Assert.Equal(["Max", "dtimg"], new[] { run.Interstitial(), run.Interstitial() });
    }

    [Fact]
    public void The_pause_after_a_rewarded_ad_outlasts_the_gap_between_interstitials()
    {
        using var run = With(NoGap + """ "deltaTimeFullGift": 30 """);
        Ads.statusLogicIron = 1;
        Ads.adsAdmobMy!.addAdPlacement(AdFormat.Gift, "gift_x,0,unit-1", true);
        Ads.adsAdmobMy.loadGift("gift_x", null);
        run.Host.Run(0.5f);
        Assert.Equal(AdsHelper.Shown, Ads.showGift("x", 10, false, null));
        run.Host.CloseAd();
        // The ordinary gap is zero here, so only the 30 seconds after the rewarded ad can hold
        // back the normal interstitial. The cheaper native format may still show.
        Assert.Equal("NativeIcFull", run.Interstitial());

        Time.UtcNow += TimeSpan.FromSeconds(30);

        Assert.Equal("Max", run.Interstitial());
    }

    [Fact]
    public void Only_every_third_loss_of_a_level_brings_an_ad_and_one_that_was_missed_stays_due()
    {
        using var run = With(NoGap + """ "deltaLose": 3, "step_show_full": "cir:6#re:" """);
        Assert.Equal(["dlose", "dlose"], new[] { 1, 2 }.Select(losses => run.Interstitial(losses: losses)));

        // The third loss is due but its show fails, and with Max alone in the circle nobody steps
        // in. The debt passes to loss 4, yet loss 6 is still due, so the count of three does not
        // restart from the late ad.
        Placeholders[AdNetwork.Max].RefusesShows = true;
        Assert.False(Ads.showFull("lose_popup", 10, 3, 2, 0, false));
        Placeholders[AdNetwork.Max].RefusesShows = false;

        Assert.Equal(["Max", "dlose", "Max"], new[] { 4, 5, 6 }.Select(losses => run.Interstitial(losses: losses)));
    }

    [Fact]
    public void A_place_can_be_switched_off_or_given_a_cheaper_format_or_a_gap_of_its_own()
    {
        using var run = With(NoGap);
        Ads.parserConfigAdsPlacement("""
            { "full_a,full_b": { "flag": 0 }, "full_bad": { "flag": "x" }, "full_c": { "flag": 2 },
              "full_d": { "flag": 1, "del_time": 90 } }
            """);

        // Flag 0 switches a place off, flag 2 gives it the native format and an unreadable flag is
        // ignored. Place d is refused because ads were shown just before, and its own 90 seconds
        // apply although the general gap is zero.
        Assert.Equal(["disByPl", "disByPl", "Max", "NativeIcFull", "dtimg"],
            new[] { "a", "b", "bad", "c", "d" }.Select(at => run.Interstitial(placement: at)));
        Time.UtcNow += TimeSpan.FromSeconds(90);
        Assert.Equal("Max", run.Interstitial(placement: "d"));
    }

    [Fact]
    public void A_load_walks_the_circle_and_then_the_retries_and_answers_once()
    {
        using var run = With(NoGap + """ "step_show_full": "cir:8,9#re:6" """);
        Ads.isFullLoadStart = false;
        Placeholders[AdNetwork.Yandex].FailsLoads = Placeholders[AdNetwork.MyTarget].FailsLoads = true;
        List<AD_State> heard = [];

        Ads.loadFull4ThisTurn("x", false, 10, 0, false, heard.Add);
        run.Host.Run(4);

        Assert.Equal([AD_LOAD_OK], heard);
        // Both networks of the circle fail and are tried once each before the retry with Max
        // succeeds. The caller hears only that final result.
        Assert.All([AdNetwork.MyTarget, AdNetwork.Yandex], network => Assert.Single(Placeholders[network].Loads.All));
        // The ad came from the retries, so it counts as ready only when the question covers more
        // than the circle.
        Assert.Equal((false, true), (Ads.isFull4Show("x", false, isAll: false), Ads.isFull4Show("x", false, isAll: true)));
    }

    /// <summary>
    /// The last number picks how the second ad is tied to the first. For gifts the order shows it:
    /// with 2 the second is up before the reward is refused, with 5 it comes after. The caller gets
    /// one closing state in each row, AD_CLOSE or AD_CLOSE2.
    /// </summary>
    [Theory]
    [InlineData(1, false, AD_SHOW, AD_SHOW2, AD_CLOSE)]
    [InlineData(4, false, AD_SHOW, AD_SHOW2, AD_CLOSE2)]
    [InlineData(2, true, AD_SHOW, AD_SHOW2, AD_REWARD_FAIL, AD_CLOSE)]
    [InlineData(5, true, AD_SHOW, AD_REWARD_FAIL, AD_SHOW2, AD_CLOSE2)]
    public void Two_ads_of_one_request_end_for_the_caller_in_one_close(int secondTrack, bool isGift, params AD_State[] expected)
    {
        using var run = With(secondTrack: secondTrack);
        run.Load();
        Ads.loadFull2("default", 10, null);
        run.Host.Run(0.5f);
        List<AD_State> heard = [];

        Assert.True(isGift
            ? Ads.showGift("x", 10, false, heard.Add, true) == AdsHelper.Shown
            : Ads.showFull("x", 10, 0, 0, 0, false, true, heard.Add));
        run.Host.CloseAd(after: 2.5f);
        // One of the two ads is still open, so the count must not be zero yet. Only the second
        // close may release the held time.
        Assert.Equal(1, Ads.count4AdShowing);
        run.Host.CloseAd(after: 1.5f);

        Assert.Equal(expected, heard);
        Assert.Equal((0, false), (Ads.count4AdShowing, Time.IsHeld));
    }

    [Fact]
    public void The_mark_of_a_lost_ad_gives_way_after_thirty_seconds_and_the_new_ad_stays_counted()
    {
        using var run = With();
        run.Load();
        Assert.Equal(AdsHelper.Shown, Ads.showGift("lost", 10, false, null));
        run.Host.Run(29);
        // One second before the limit the lost ad still blocks others. At thirty its mark is
        // dropped and a new ad may start.
        Assert.Equal(AdsHelper.Busy, Ads.showGift("x", 10, false, null));

        run.Host.Run(1);
        Assert.True(Ads.showFull("x", 10, 0, 0, 0, false));
        run.Host.Run(1);

        // Clearing away the lost ad must not lower the count of the new one, or an app-open ad
        // could come up over it.
        Assert.Equal((1, false), (Ads.count4AdShowing, GameHelper.Instance.isAlowShowAppOpenAd));
    }

    [Fact]
    public void What_a_lost_ad_reports_under_the_next_one_concerns_its_own_caller_alone()
    {
        using var run = With(NoGap);
        var max = Placeholders[AdNetwork.Max];
        run.Load();
        List<AD_State> first = [], second = [];
        Ads.showGift("lost", 10, false, first.Add);
        // The ad closes without reporting it, so the mediator has to wait out the thirty seconds.
        max.Omits.Add(AdEventKind.Dismissed);
        run.Host.CloseAd();
        run.Host.Run(30);
        max.Omits.Clear();
        run.Load();
        Assert.True(Ads.showFull("next", 10, 0, 0, 0, false, true, second.Add));
        run.Host.Run(0.3f);

        // Sends the missing event late, under the id of the first ad, while the second is on
        // screen. The id is what lets it be kept away from the second caller.
        max.Tell(new(AdEventKind.Dismissed, AdFormat.Gift, Id: max.Loads.All.First(load => load.Format == AdFormat.Gift).Id));
        run.Host.Run(0.3f);
        Assert.Equal([AD_SHOW, AD_SHOW_MISS_CB, AD_REWARD_FAIL], first);
        Assert.Equal((1, AD_SHOW), (Ads.count4AdShowing, Assert.Single(second)));

        run.Host.CloseAd();
        Assert.Equal([AD_SHOW, AD_CLOSE], second);
    }

    /// <summary>
    /// Tracks 4 and 5 may bring the second ad only once the first has ended, so a late end could
    /// trigger it long after the caller moved on.
    /// </summary>
    [Theory]
    [InlineData(4, AdFormat.Full)]
    [InlineData(5, AdFormat.Gift)]
    public void An_end_that_comes_when_the_caller_has_gone_on_brings_no_second_ad(int secondTrack, AdFormat format)
    {
        using var run = With(secondTrack: secondTrack);
        var max = Placeholders[AdNetwork.Max];
        run.Load();
        Ads.loadFull2("default", 10, null);
        run.Host.Run(0.5f);
        if (format == AdFormat.Gift)
            Ads.showGift("x", 10, false, null, true);
        else
            Ads.showFull("x", 10, 0, 0, 0, false);
        max.Omits.Add(AdEventKind.Dismissed);
        run.Host.CloseAd();
        // Long enough for the mediator to stop waiting for the end of the first ad before it is
        // reported below.
        run.Host.Run(3);
        max.Omits.Clear();

        max.Tell(new(AdEventKind.Dismissed, format, Id: max.Loads.All.Last(load => load.Format == format).Id));
        run.Host.Run(2);

        Assert.Null(Placeholders.FullScreen);
    }

    [Fact]
    public void Timed_removal_outlives_a_restart_and_ends_by_itself()
    {
        const string rules = $"\"ads_region_android\": {Everything}";
        using var run = new MediatorRun(rules);
        AdsHelper.setRemoveAds(2, timeRemoveHours: 24);
        // A timed removal counts in the plain question but not when true is passed.
        Assert.Equal((true, false, "remove"), (AdsHelper.isRemoveAds(), AdsHelper.isRemoveAds(true), run.Interstitial()));

        // Restarts 20 seconds before the removal ends, and the 25 seconds that follow cross the
        // limit, so the strip must return without another start.
        run.Restart(rules, after: TimeSpan.FromHours(24) - TimeSpan.FromSeconds(20));
        Assert.False(Ads.IsStripOn);
        run.Host.Run(25);

        Assert.True(Ads.IsStripOn);
    }

    [Fact]
    public void A_while_without_interstitials_goes_by_the_games_clock_when_no_server_tells_the_time()
    {
        using var run = With();
        bool? result = null;
        Ads.removeAdsWithTimeInterval(2, isGiven => result = isGiven);
        run.Host.Run(0.1f);
        // The callback and the refusal are both checked, so the interval has to be in force once
        // success is reported.
        Assert.Equal((true, "removeInterval"), (result, run.Interstitial()));

        Time.UtcNow += TimeSpan.FromHours(2);

        Assert.Equal("Max", run.Interstitial());
    }

    [Fact]
    public void An_answer_about_consent_is_remembered_and_passed_on_but_never_logged()
    {
        using var run = new MediatorRun();
        List<(int, string)> news = [];
        GameAdsHelperBridge.CBRequestGDPR += (kind, text) => news.Add((kind, text));

        GameAdsHelperBridge.Instance.AndroidCBOnShowCMP("1");
        GameAdsHelperBridge.Instance.AndroidCBCMP("private-answer");

        Assert.Equal([(0, "1"), (1, "private-answer")], news);
        Assert.Equal((1, "private-answer"), (Prefs.GetInt("mem_show_CMP"), Prefs.GetString("mem_iab_tcv2")));
        // The answer reaches the listeners and the preferences unchanged, so a log line added
        // anywhere on that path with its text fails here.
        Assert.DoesNotContain(Log.Lines, line => line.Text.Contains("private-answer"));
    }
}
