/*
 * Checks how ad rules written as JSON become the live values in Rules and Ads. A MediatorRun
 * starts with a local configuration; country, campaign or a late download then add entries, and a
 * restart shows what was stored. Most tests read the resulting fields, while the last one judges
 * the rules by the interstitials they let through. Times are mostly written in seconds and held in
 * milliseconds, so 30 is expected as 30,000.
 */
using Nookery.Services;
using static Nookery.Game.Tests.MediatorRun;

namespace Nookery.Game.Tests;

public sealed class AdRulesTests
{
    /// <summary>
    /// Only the inside of a JSON object, as MediatorRun takes it in these tests. The second block
    /// is separate, so that a campaign's entry can be seen to leave its values alone.
    /// </summary>
    const string Campaigns = """
        "ads_region_android": {
          "default": { "maskAdsStatus": 4, "fullDeltatime": 10 },
          "C7_SUMMER": { "fullDeltatime": 20 },
          "C8_ANY_FB": { "fullDeltatime": 30 }
        },
        "ads_region2_android": { "default": { "full2Numover": 7 } }
        """;

    static MemoryAttribution Attribution => SdkRun.Attribution;

    /// <summary>
    /// Rows 1 and 2 differ only in the order of entries: the one written later wins, so a default
    /// placed last undoes the country's 45. In the last row the letters ME occur inside C7_SUMMER,
    /// which must not make it an entry for that country.
    /// </summary>
    [Theory]
    [InlineData("US", """ "default": { "fullDeltatime": 30 }, "ca,us": { "fullDeltatime": 45 } """, 45)]
    [InlineData("US", """ "ca,us": { "fullDeltatime": 45 }, "default": { "fullDeltatime": 30 } """, 30)]
    [InlineData("FR", """ "default": { "fullDeltatime": 30 }, "ca,us": { "fullDeltatime": 45 } """, 30)]
    [InlineData("ME", """ "default": { "fullDeltatime": 30 }, "C7_SUMMER": { "fullDeltatime": 45 } """, 30)]
    public void A_country_gets_its_rules_in_the_very_first_run(string country, string entries, int seconds)
    {
        // The country is set in the callback so that it is known when the first rules are read.
        using var run = new MediatorRun($$""" "ads_region_android": { {{entries}} } """, () => Device.Current.Country = country);

        Assert.Equal(seconds * 1000, Ads.fullDeltalTimeCurr);
    }

    [Fact]
    public void A_country_that_the_device_reports_later_gets_its_rules_too()
    {
        using var run = new MediatorRun(""" "ads_region_android": { "br": { "fullLevelStart": 9 } } """);

        // Reported in capitals while the key is in small letters, so the match has to ignore case.
        ShellRun.Plugin.TellCountry!("BR");
        run.Host.Run(0.1f);

        Assert.Equal(9, Rules.fullLevelStart);
    }

    /// <summary>
    /// A campaign matches whatever its case, but its name must break off at an underscore:
    /// C7_Summer_x fits C7_SUMMER and c7_summers does not. C8_ANY_FB needs a sign of Facebook as
    /// well, either in the media source or at the end of the campaign's name.
    /// </summary>
    [Theory]
    [InlineData("C7_Summer_x", "other", 20)]
    [InlineData("c7_summers", "other", 10)]
    [InlineData("c8_x", "Facebook Ads", 30)]
    [InlineData("c8_x_fb", "other", 30)]
    [InlineData("c8_x", "other", 10)]
    public void The_rules_of_a_campaign_wait_until_it_is_reported(string campaign, string source, int seconds)
    {
        using var run = new MediatorRun(Campaigns);
        Assert.Equal(10_000, Rules.fullDeltatime);

        Attribution.ReportConversion($$"""{ "campaign": "{{campaign}}", "media_source": "{{source}}" }""");

        Assert.Equal((seconds * 1000, 7), (Rules.fullDeltatime, Rules.full2Numover));
    }

    [Fact]
    public void Stored_rules_read_back_whole_until_null_forgets_them()
    {
        using var run = new MediatorRun("""
            "ads_region_android": { "default": {
              "cf_ads_conditions_level": { "1,3;10,20": { "dtShow": 30, "full": "cir:6,0#re:10" }, "5,2": {}, "30,40": { "dCall": 4 } },
              "special_con": { "type": 1, "data": [{ "start": 500, "end": 900, "gift": "cir:9" }] }, "ad_va_divide": 1000 } }
            """);

        // This start brings no default entry, so what is read below must have been stored by the
        // first. The range 5,2 runs backwards and was dropped, while 1,3;10,20 became two ranges
        // with the same rules.
        run.Restart(""" "ads_region_android": "" """);
        Assert.Equal("1;3;30;0;full:cir:6,0#re:10|10;20;30;0;full:cir:6,0#re:10|30;40;0;4",
            ObjectAdsCf.listAdsConditionsToString(Rules.cfLevelCon));
        // Both ends of a range belong to it, as levels 20 and 30 show, and level 4 lies in a gap
        // and gets null. dtShow is turned into milliseconds, but dCall stays 4.
        Assert.Equal((30_000, null, 4),
            (Rules.getAdsConByLevel(20)?.deltaTime, Rules.getAdsConByLevel(4), Rules.getAdsConByLevel(30)?.deltaCall));
        Assert.Equal(("cir:9", 1000), (Rules.listSpecialShow.Single().stepGift, FIRhelper.AdmobRevenewDivide));

        // An explicit null clears the lists and brings the divisor back to its default.
        run.Restart(""" "ads_region_android": null """);
        Assert.Equal((0, 0, 1_000_000_000), (Rules.cfLevelCon.Count, Rules.listSpecialShow.Count, FIRhelper.AdmobRevenewDivide));
    }

    [Fact]
    public void Bad_input_is_named_and_skipped_and_the_rest_is_read()
    {
        using var run = new MediatorRun("""
            "ads_region2_android": [1],
            "cf_ids_placement": {
              "cf_gift": { "a": { "list": "unit-1" }, "b": {} },
              "cf_full": { "full_a;full_b": { "list": "unit-1;unit-2" }, "full_c": { "list": "unit-3", "idx_high_priority": 0 } } },
            "ads_region_android": { "cany": 5, "default": {
              "fullLevelStart": "soon", "step_show_gift": 6, "fullDeltatime": 9999999, "giftTotalOfday": "12", "ad_va_divide": 0 } },
            "cf_tier_iap": 4
            """);

        // A word for the level and a gap too large to hold as milliseconds in an int
        // (9,999,999,000) leave the defaults of 3 and 60,000. The number 6 is taken as an order
        // and the text "12" as a number.
        Assert.Equal((3, "cir:6#re:0", 60_000, 12), (Rules.fullLevelStart, Rules.stepShowGift, Rules.fullDeltatime, Rules.giftTotalOfday));
        // One gift entry without a list costs the whole gift block, which keeps its default. In
        // the full block a missing idx_high_priority is written as -1.
        Assert.Equal((AdIdsConfig.AdmobPlGift, "full_a;full_b,-1,unit-1;unit-2#full_c,0,unit-3"),
            (Rules.adCfPlacementGift, Rules.adCfPlacementFull));
        Assert.Equal((4, 1_000_000_000), (Prefs.GetInt("cf_tier_iap"), FIRhelper.AdmobRevenewDivide));
        Assert.All(["ads_region2_android", "cf_gift", "cany", "fullLevelStart", "ad_va_divide"],
            key => Assert.Contains(Log.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains(key)));
    }

    [Fact]
    public void A_special_window_swaps_the_orders_and_its_end_brings_the_common_ones_back()
    {
        using var run = With(""" "special_con": { "data": [{ "start": 2, "end": 3, "delta": 7000, "full": "cir:0,77" }] } """);

        // The query moves the clock as it is read, so it must be read once and in order. Hour one
        // falls into the window and hour two is past it. The window replaces only the circle,
        // dropping 77, while the retries stay and its delta is used as it stands.
        Assert.Equal(["cir:0#re:0,10,20 7000", "cir:6#re:0,10,20 60000"], Enumerable.Range(0, 2).Select(_ =>
        {
            Time.UtcNow += TimeSpan.FromHours(1);
            ShellRun.Shell.checkNewSession("test", 0);
            Ads.checkChangeSpecialCon();
            return $"{Rules.FullOrder.toDataString()} {Ads.fullDeltalTimeCurr}";
        }));
    }

    [Fact]
    public void A_download_is_laid_over_the_local_files_and_prompts_for_no_update_twice()
    {
        var server = new LateConfig();
        using var run = new MediatorRun(""" "cf_game_update_android": { "status": 2, "version": 99, "link": "https://a.example" } """,
            server.PlugIn);
        var prompt = Scenes.Find<UpdateGameController>(includeInactive: false)!;
        // Hidden by hand to stand for a player who closed it. The download carries no update
        // entry, so the local one still applies but must not open the prompt again.
        prompt.Object.SetActive(false);

        server.Answer(run.Host, Campaigns);

        Assert.False(prompt.Object.IsActive);
        Assert.Equal(["C7_SUMMER", "C8_ANY_FB"], Ads.dicRegionWait4Campain!.Keys);
    }

    /// <summary>
    /// A download replaces the former rules as a whole, so a place it leaves out shows again. Where
    /// two entries name the same place the first one counts, as row 2 shows for b. A null forgets
    /// the rules, but an array is unusable and leaves the old ones in force.
    /// </summary>
    [Theory]
    [InlineData(""" { "full_a": { "flag": 1 } } """, "Max Max Max")]
    [InlineData(""" { "full_b": { "flag": 0 }, "full_a,full_b,full_c": { "flag": 1 } } """, "Max disByPl Max")]
    [InlineData(""" { "full_a": { "lv": 3 }, "full_b": { "flag": "x" } } """, "NativeIcFull Max Max")]
    [InlineData("null", "Max Max Max")]
    [InlineData("[1, 2]", "disByPl disByPl Max")]
    public void Downloaded_rules_of_places_replace_the_former_ones_at_once(string rules, string outcomes)
    {
        var server = new LateConfig();
        using var run = new MediatorRun("""
            "ads_region_android": { "default": { "maskAdsStatus": 7, "cf_open_ad_showat": 0, "fullDeltatime": 0 } },
            "cf_ads_placement": { "full_a,full_b": { "flag": 0 } }
            """, server.PlugIn);
        run.Host.RunUntil(() => Ads.isInitSuc);
        Assert.Equal("disByPl disByPl Max", Outcomes());

        server.Answer(run.Host, $"\"cf_ads_placement\": {rules}");

        Assert.Equal(outcomes, Outcomes());

        // Really asks for three ads in turn. That works only because the setup has fullDeltatime
        // 0, or the gap after the first would decide the rest.
        string Outcomes() => string.Join(' ', new[] { "a", "b", "c" }.Select(place => run.Interstitial(placement: place)));
    }
}
