/*
 * Maps the SDK's remote keys to prefs and pushes some changes straight into running parts.
 * parserCfGame applies the table in Keys, where Then adds a follow-up that runs after a value is
 * stored and also after it is forgotten. The first key sets the list of A/B tests, and the names
 * in that list are then looked up as further keys of the same configuration. TellAdMob and
 * UnlessAsked serve entries of the table.
 */
using static Nookery.Game.RemoteKey;

namespace Nookery.Game;

/// <summary>The SDK's own keys of the configuration. Most are read from their prefs when needed; the others are passed on.</summary>
public static class SdkSwitches
{
    /// <summary>
    /// A second name is the pref, where it differs from the remote key. The two load delays arrive
    /// in seconds and are kept in milliseconds, 30 becoming 30000; from 2147484 on the checked
    /// product overflows, and Apply reports it and keeps the old value. Percentages become factors,
    /// so 250 is kept as 2.5 where the highest is 100 and as 1 where it is 1. The pref
    /// cf_enable_log_tally_box also belongs to a key of FIRParserOtherConfig, so whichever is
    /// applied later wins.
    /// </summary>
    public static RemoteKey[] Keys =>
    [
        new(LogEventManager.ABTestKeysPref, LogEventManager.SetABTestKey, () => LogEventManager.SetABTestKey("[]")),
        Number("level_show_request_IDFA_iOS", "lv_show_request_idfa", through: UnlessAsked) with { Forget = () => { } },
        Number("cf_log_tallybox", "cf_enable_log_tally_box", through: value => value == 1 ? 1 : 0),
        Text("cf_ads_placement").Then(() => AdsHelper.Instance.RenewPlacementRules()),
        Text("LvShowRate", "mem_lv_showrate"),
        Number("cf_count_open_checkcon"),
        Number("cf_lv_checkcon"),
        Number("cf_adcanvas_enable"),
        Number("cf_adcanvas_alshow"),
        Number("cf_adcanvas_click"),
        Number("cf_adaudio_enable"),
        Number("cf_adaudio_deltatime"),
        Number("cf_adaudio_cofull"),
        Number("cf_flag_mylog", "mem_flag_log"),
        Text("cf_url_mylog", "mem_url_log"),
        Number("is_unload_when_lowmem"),
        Number("cf_per_post_adva", "mem_va_of_ad_postfir"),
        Number("time_splash_scr"),
        Number("cf_show_first_open"),
        Number("cf_count_show_aodiomob"),
        Number("cf_time_close_ntfull"),
        Number("cf_time_close_ntfull2"),
        Number("cf_show_langage"),
        Number("cf_per_post_iap"),
        Number("cf_use_native_cl"),
        Number("cf_bnnt_refresh"),
        Number("cf_ntcl_closeclick", "cf_ntcl_clos_w_click"),
        Number("cf_ss_show2_first"),
        Text("cf_ntfull_fb_excluse").Then(TellAdMob),
        Text("cf_ntcl_fb_excluse").Then(TellAdMob),
        Number("cf_bnnt_showmedia").Then(TellAdMob),
        Number("cf_check_ad_err").Then(() => GameHelper.cfCheckAdErr(Prefs.GetFlag("cf_check_ad_err"))),
        Number("flag_log_4check_err"),
        Number("cf_threshold_troas").Then(FIRhelper.LoadThresholds),
        Text("cf_threshold_troasgr").Then(FIRhelper.LoadThresholds),
        Text("cf_threshold_top").Then(FIRhelper.LoadThresholds),
        Number("cf_splash_vn", "cf_show_splash_vn"),
        Percent("cf_post_ad_ntsplash", highest: 100),
        Percent("cf_post_ad_ntfull2", highest: 1),
        Text("admob_cf_ntcl_flick", "mem_cf_ntcl_flic").Then(TellAdMob),
        Text("cf_admob_targeting").Then(TellAdMob),
        Number("cf_fb_per_post_ads", "fb_mem_per_post"),
        Number("cf_logic_skip"),
        Number("cf_deltatime_nextloadid", "cf_deltime_load_admob2id").Then(TellAdMob),
        Number("cf_admob_load_all"),
        Number("cf_check_lowdevie_4ad", "flag_cde_4_ad").Then(AutoPerformanceOptimizer.ReadAdsRule),
        Number("cf_admob_layout_ntfull", "cf_layout_ntfull"),
        Number("cf_admob_time_ntfullpg", "cf_time_ntfullpg"),
        Number("cf_admob_time_ntgiftpg", "cf_time_ntgiftpg"),
        Text("cf_admob_banner_refresh", "cf_admob_bn_refresh").Then(TellAdMob),
        Text("cf_admob_banner_areatouchex", "cf_admob_bn_areatouchex").Then(TellAdMob),
        Number("cf_delta_time_load_ad", "cf_dt_load_ad", through: seconds => checked(seconds * 1000)),
        Number("cf_delta_time_load_ad_fail", "cf_dt_load_ad_fail", through: seconds => checked(seconds * 1000)),
        Text("cf_list_devcies_idfa").Then(() => GameHelper.Current?.MarkTestDevice()),
    ];

    public static void parserCfGame(IReadOnlyDictionary<string, string?> values)
    {
        // A value that cannot be stored is caught inside Apply, so the keys after it still get
        // their turn.
        foreach (var key in Keys)
            key.Apply(values);

        // Runs after the table so that a test list from this very configuration counts. If the
        // list names "x" and the configuration has x set to "b", the pref ab_group_x becomes "b";
        // a null deletes it and an absent key leaves it.
        foreach (var test in LogEventManager.ABTestKeys ?? [])
            Text(test, LogEventManager.ABGroupPref(test)).Apply(values);
    }

    // The adapter passes the grid of native full-screen ads on to the audience network too.
    static void TellAdMob() => (AdsHelper.Instance.adsAdmobMy as AdsAdmobMy)?.ReadSettings();

    // Once the player has been asked for consent the pref is below 1, and no configuration makes the game ask again.
    static int UnlessAsked(int level) => Prefs.GetInt("lv_show_request_idfa", 2) is < 1 and var asked ? asked : level;
}
