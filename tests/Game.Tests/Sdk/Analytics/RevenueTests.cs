using Nookery.Services;

namespace Nookery.Game.Tests;

public sealed class RevenueTests
{
    /// <summary>
    /// The filter runs again at each use, so one test can look before and after a payment.
    /// </summary>
    static IEnumerable<string> ValueEvents => ShellRun.Events.Where(name => name.StartsWith("Daily") || name.StartsWith("AdLTV"));

    [Fact]
    public void The_networks_share_one_running_total_which_is_reported_and_emptied_at_the_threshold()
    {
        // The 50 halves each payment. AdMob's 2,000,000 comes out as 0.001, Facebook's 0.004 as
        // 0.002 and Max's 0.003 as 0.0015, so the total passes the threshold with the third
        // payment.
        using var run = new MediatorRun(""" "cf_per_post_adva": 50, "cf_threshold_troas": 40 """, () => Device.Current.Country = "DE");
        FIRhelper.logEventAdsPaidAdmob("gift_x", "rewarded", "admob", "unit", 2_000_000, 2_000_000, "EUR");
        FIRhelper.logEventAdsPaidFb("gift_x", "Native", "unit", 0.004);
        Assert.Empty(ValueEvents);

        FIRhelper.logEventAdsPaidMax("gift_x", "REWARDED", "pangle", "unit", 0.003, "", "de");
        FIRhelper.logEventAdsPaidIron("gift_x", "rewarded", "pangle", "unit", 0.003, "de");

        Assert.Equal(["Daily_Ads_Revenue", "Daily_Ads_Revenue_1"], ValueEvents);
        // 0.001 + 0.002 + 0.0015 = 0.0045. The fourth payment already falls into the emptied
        // total, so Single finds just one report.
        Assert.Equal(0.0045, (double)SdkRun.Analytics.Events.All.Single(sent => sent.Name == "Daily_Ads_Revenue").Parameters!["value"], 6);
        Assert.Equal([(AFMediationNetwork.GoogleAdMob, 0.001), (AFMediationNetwork.Custom, 0.002),
            (AFMediationNetwork.ApplovinMax, 0.0015)],
            SdkRun.Attribution.Revenue.All.Take(3).Select(sent => (sent.Network, sent.Revenue)));
    }

    [Theory]
    [InlineData("DE", 0.1f)]
    [InlineData("IT", 0.004f)]
    [InlineData("VN", 0.001f)]
    public void As_shipped_the_country_gives_the_threshold(string country, float dollars)
    {
        using var run = new MediatorRun(beforeStart: () => Device.Current.Country = country);

        Assert.Equal(dollars, FIRhelper.ValueDailyAdRevenew);
    }

    [Fact]
    public void A_pretended_campaign_gets_its_rules_without_an_event()
    {
        using var run = new MediatorRun(""" "ads_region_android": { "iap_any_apl": { "fullLevelStart": 9 } } """);
        // Plays a campaign without the attribution service. Its source has to select the
        // iap_any_apl rules, with 9 as the first level, yet no af_ event may be sent.
        ShellRun.Shell.Run(AppsFlyerHelperScript.PretendCampaign());
        run.Host.Run(0.1f);

        Assert.Equal((9, "applovin_int"), (MediatorRun.Rules.fullLevelStart, Prefs.GetString("mem_af_media_source")));
        Assert.DoesNotContain(ShellRun.Events, name => name.StartsWith("af_"));
    }

    [Fact]
    public void One_large_value_passes_several_lifetime_steps_each_once()
    {
        // The high threshold keeps the daily reports out of ValueEvents, so the list holds nothing
        // but the lifetime steps. A step reported again by a later payment would lengthen it.
        using var run = new MediatorRun(""" "cf_threshold_troas": 100000 """);
        foreach (var dollars in new[] { 0.04, 0.06, 0.01 })
            FIRhelper.logEventAdsPaidFb("full_x", "native", "unit", dollars);

        Assert.Equal(["AdLTV_OnDay_Top50Peercent", "AdLTV_OnDay_Top40Peercent", "AdLTV_OnDay_Top30Peercent"], ValueEvents);
    }

    [Fact]
    public void The_second_analytics_service_gets_the_games_events_but_not_the_networks()
    {
        using var sdk = new SdkRun();
        FIRhelper.logEvent("of_the_game");
        FIRhelper.logAdEvent("of_a_network");

        // The network's event was logged last, so finding the game's event at the end shows that
        // the other did not arrive.
        Assert.Equal("of_the_game", ((MemoryAnalytics)FIRhelper.SecondAnalytics!).Events.All[^1].Name);
    }

    /// <summary>
    /// The two last columns differ on purpose: AdMob's mapping merely lowers the case of "Liftoff
    /// Monetize", while Max's gives it another name. A missing source gets a fixed word from both.
    /// </summary>
    [Theory]
    [InlineData("Google Ad Manager Native", "gam", "gam")]
    [InlineData("Liftoff Monetize", "liftoff monetize", "vungle")]
    [InlineData("BIGO Ads", "bigo ads", "bigo")]
    [InlineData(null, "adsource_null", "adsource_null")]
    public void A_source_gets_its_short_name(string? source, string byAdmob, string byMax) =>
        Assert.Equal((byAdmob, byMax), (FIRhelper.getAdsourceAdmob(source), FIRhelper.getAdsourceMax(source)));

    [Fact]
    public void The_source_of_an_installation_is_reported_once_and_outlives_a_restart()
    {
        // The map holds pairs of short and full name, separated by semicolons. "broken" has no
        // comma and must not spoil the pair before it.
        using var run = new MediatorRun(""" "map_media_source": "zz,Other Ads;broken" """);
        // The same conversion arrives twice and then comes a text that is no JSON, but a single
        // source event is expected. af_ad is a number where text would be usual.
        for (var round = 0; round < 2; round++)
            SdkRun.Attribution.ReportConversion("""{ "media_source": "Facebook Ads", "campaign": "Unknown", "af_ad": 5 }""");
        SdkRun.Attribution.ReportConversion("not json");
        Assert.Equal(["af_source_facebook_ads"], ShellRun.Events.Where(name => name.StartsWith("af_")));
        Assert.True(AppsFlyerHelperScript.checkSameSource("fb"));

        // The "zz" within the link is looked up in the map and gives "Other Ads", which replaces
        // the earlier source and is still there after the restart.
        SdkRun.Attribution.ReportDeepLink("Promo_x_zz_summer");
        run.Restart("");

        Assert.Equal(("Other Ads", "Promo_x_zz_summer"), (ShellRun.Shell.mediaSource, ShellRun.Shell.mediaCampain));
    }

    /// <summary>
    /// A rule reads from-to:step. It reports both ends of its range and the multiples of the step
    /// between them, so 1-10:3 gives 1 3 6 9 10. The second row leaves out 2 because the first
    /// range already decides for it. A step of 0 or one that is no number leaves only the ends, 4
    /// and 6 or 14, and the unreadable "x" is passed over.
    /// </summary>
    [Theory]
    [InlineData("1-10:2,11-:5", "1 2 4 6 8 10 11 15")]
    [InlineData("1-10:3,1-10:2", "1 3 6 9 10")]
    [InlineData("x,4-6:0,14-:y", "4 6 14")]
    public void The_first_range_that_holds_a_level_decides_whether_it_is_reported(string rules, string levels) =>
        Assert.Equal(levels, string.Join(' ', Enumerable.Range(0, 16).Where(level => AppsFlyerHelperScript.isMatchRules(level, rules))));
}
