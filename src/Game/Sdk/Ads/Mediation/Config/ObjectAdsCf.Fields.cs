/*
 * Groups the record's values into tables of AdField rows, one public table for each configuration
 * map, so that a map is matched only against its own keys. The private banner, full and gift
 * tables are folded into MainRules, and the private table at the end joins the public ones. Plain
 * values come from the Number, Seconds and Text factories; Order and Conditions build the rows
 * whose parsed form needs a further step after loading or copying. A Text row keeps the text and
 * hands it to its parser at each parse, load and copy, so a copy is parsed anew from the other
 * record's text.
 */
using static Nookery.Game.AdField;
using static Nookery.Game.AdIdsConfig;

namespace Nookery.Game;

// The one table by which the record is parsed, loaded, stored and copied. A row reads: key, field, pref, built-in value.
public sealed partial class ObjectAdsCf
{
    /// <summary>
    /// Each lambda returns a ref, so one lambda serves to read and to write, and what it names must
    /// be a field, not a property. Three rows depart from the usual pattern. verShowBanner goes
    /// back to 0 at each load and is left alone by a copy, so its stored value is not read back
    /// here. The interval_showcl row stores a text made from the parsed list, not the text as it
    /// was received. step_show_native lists no pref and stores nothing, and its load and copy both
    /// go through LoadNativeOrder.
    /// </summary>
    static readonly AdField[] banner =
    [
        Number("bnReload", r => ref r.timeReloadBanner, "cf_time_reload_banner", 36000),
        Number("bnChangeCl", r => ref r.timeChangeCl2Banner, "cf_time_change_banner", 15),
        Number("bnAutoReload", r => ref r.timeAutoReloadBanner, "cf_time_autoreload_banner", -1),
        Number("bnclAutoReload", r => ref r.timeAutoReloadBannerCl, "cf_time_autoreload_bannercl", -1),
        Number("bnclTypeAutoReload", r => ref r.typeAutoReloadBannerCl, "cf_type_autoreload_bannercl", 0),
        Number("Sdk_version_show_banner", r => ref r.verShowBanner, "android_build_ver_show_bn", 0)
            with { Load = r => r.verShowBanner = 0, Copy = (_, _) => { } },
        Order("step_show_banner", r => ref r.stepShowBanner, "cf_step_banner", AppConfig.defaultStepBanner,
            r => r.BannerOrder, (r, text) => r.parSerStepBN(text)),
        Number("bn_session_start", r => ref r.bnSessionShow, "cf_bn_sesion_show", 1),
        Number("bn_time_start", r => ref r.bnTimeStartShow, "cf_bn_tstart_show", 0),
        Text("interval_showcl", r => ref r.clIntervalnumover, "cf_clNumover", "", (r, text) => r.parserIntervalnumoverShow(text, false))
            with { Save = r => Prefs.SetString("cf_clNumover", listIntervaltoString(r.clListIntervalShow)) },
        new("step_show_native", [], (r, value) => r.parSerStepNative(value.AsText()), LoadNativeOrder, _ => { },
            (r, _) => LoadNativeOrder(r)),
    ];

    /// <summary>
    /// The Seconds rows take seconds from the configuration and from the built-in value, but the
    /// field and the pref hold milliseconds: a configured 30 becomes 30000, and is stored and
    /// loaded as 30000 with no further conversion. Code that reads or writes these prefs directly
    /// must use milliseconds too. typeLoadStart has no key, so no configuration entry can name it,
    /// and this table fills it by load and copy. interval_showfull shares its parser with the
    /// banners' interval_showcl; the last argument, true here and false there, tells the two apart.
    /// </summary>
    static readonly AdField[] full =
    [
        Number("fullTotalOfday", r => ref r.fullTotalOfday, "cf_fullTotalOfday", 200),
        Number("fullLevelStart", r => ref r.fullLevelStart, "cf_fullLevelStart", AppConfig.full_lv_start),
        Number("fullSessionStart", r => ref r.fullSessionStart, "cf_fullSessionStart", 1),
        Number("fullSessionTime", r => ref r.fullSessionTime, "cf_fullSessionTime", 0),
        Number("fullTimeStart", r => ref r.fullTimeStart, "cf_fullTimeStart", 0),
        Number("fullFlagFor2vscl", r => ref r.fullFlagFor2vscl, "cf_fullFlagFor2vscl", 7),
        Number("fullNtIsIc", r => ref r.fullNtIsIc, "cf_fullNtIsIc", 1),
        Number("defaultFullNumover", r => ref r.fullDefaultNumover, "cf_fulldefaultnumover", 1),
        Number("fullShowPlaying", r => ref r.fullShowPlaying, "cf_fullShowPlaying", 0),
        Text("fullExcluseRun", r => ref r.excluseFullrunning, "cf_full_excluse_run", "", (r, text) => r.parSerExcluseFull(text)),
        Seconds("fullDeltatime", r => ref r.fullDeltatime, "cf_fullDeltatime", AppConfig.full_deltime),
        Seconds("fullImgDeltatime", r => ref r.fullImgDeltatime, "cf_fullImgDeltatime", 9000),
        Number("loadMaxLow", r => ref r.isLoadMaxLow, "cf_load_maxlow", 0),
        Number(null, r => ref r.typeLoadStart, "cf_type_full_start", 1),
        Text("interval_showfull", r => ref r.fullIntervalnumover, "cf_fullNumover", "",
            (r, text) => r.parserIntervalnumoverShow(text, true)),
        Order("step_show_full", r => ref r.stepShowFull, "cf_step_full", AppConfig.defaultStepFull,
            r => r.FullOrder, (r, text) => r.parSerStepFull(text)),
        Text("logic_fullrw", r => ref r.cfFullRw, "cf_fullrw", DefaultFullRw, (r, text) => r.parserFullRw(text)),
        Number("deltaLose", r => ref r.fullDeltaLose, "cf_full_deltalose", 1),
        Seconds("deltaTimeFullGift", r => ref r.fullDeltaTime4Gift, "cf_full_deltatfugift", 0),
        Conditions("cf_ads_conditions_level", r => r.cfLevelCon, "cf_ads_level_conditions", r => r.clearCacheAdsConByLevel()),
        Conditions("cf_ads_conditions_day", r => r.cfDayCon, "cf_ads_day_conditions", r => r.clearCacheAdsConByDay()),
    ];

    /// <summary>
    /// With nothing stored, giftDeltatime is 5 * 1000 = 5000 ms. A configured value above 2147483
    /// seconds no longer fits an int once multiplied; AsMilliseconds then throws before the
    /// assignment, so the field keeps its former value.
    /// </summary>
    static readonly AdField[] gift =
    [
        Number("giftTotalOfday", r => ref r.giftTotalOfday, "cf_giftTotalOfday", 200),
        Seconds("giftDeltatime", r => ref r.giftDeltatime, "cf_giftDeltatime", 5),
        Order("step_show_gift", r => ref r.stepShowGift, "cf_step_gift", AppConfig.defaultStepGift,
            r => r.GiftOrder, (r, text) => r.parSerStepGift(text)),
    ];

    /// <summary>The fields of a rule in "ads_region_android".</summary>
    public static readonly AdField[] MainRules =
    [
        Number("maskAdsStatus", r => ref r.maskAdsStatus, "cf_mask_ads_status", 15),
        .. banner,
        .. full,
        .. gift,
        Number(null, r => ref r.specialType, "cf_special_type", 0),
        Text("special_con", r => ref r.specialData, "cf_special_data", "", (r, text) => r.parSerSpecialStep(text))
            with { Parse = (r, value) => r.parSerSpecial(value) },
        Number("cf_open_ad_typen", r => ref r.OpenAdShowtype, "cf_open_ad_type", AppConfig.open_type),
        Number("cf_open_ad_showat", r => ref r.OpenAdShowat, "cf_open_ad_showat", 1),
        Number("cf_open_ad_show_firstopen", r => ref r.OpenAdIsShowFirstOpen, "cf_open_ad_show_firstopen", 1),
        Number("cf_open_ad_deltime", r => ref r.OpenAdDelTimeOpen, "cf_open_ad_deltime", 30),
        Number("cf_open_ad_timestart", r => ref r.OpenAdTimeShowStart, "cf_open_ad_timestart", 0),
        Number("cf_open_ad_level_show", r => ref r.OpenadLvshow, "cf_open_ad_level_show", AppConfig.open_lv),
        Number("cf_open_ad_wait_first", r => ref r.OpenAdTimeWaitShowFirst, "cf_open_ad_wait_first", 60),
        Number("cf_open_ad_timebg", r => ref r.OpenAdTimeBg, "cf_open_ad_tbg", 20),
        Number("cf_open_ad_formatopen", r => ref r.OpenAdFlagOpenFormat, "cf_open_ad_formatopen", 1),
        Number("cf_type_myopenad", r => ref r.typeMyopenAd, "cf_type_myopenad", 0),
    ];

    /// <summary>The fields of a rule in "ads_region2_android".</summary>
    public static readonly AdField[] SecondTrack =
    [
        Number("full2LevelStartn", r => ref r.full2LevelStart, "cf_full2LevelStart", AppConfig.full2_lv_start),
        Number("full2StartTime", r => ref r.full2Starttime, "cf_full2Starttime", 0),
        Number("full2SessionTime", r => ref r.full2Sessiontime, "cf_full2Sessiontime", 3600),
        Number("full2CountFull", r => ref r.full2CountFull, "cf_full2CountFull", 0),
        Seconds("full2Deltatime", r => ref r.full2Deltatime, "cf_full2Deltatime", AppConfig.full2_deltime),
        Number("full2TypeShow", r => ref r.full2TypeShow, "cf_full2TypeShow", AppConfig.full2_type),
        Number("full2FlagVn", r => ref r.full2Flag4VN, "cf_full2Flag4VN", 0),
        Number("full2Numover", r => ref r.full2Numover, "cf_full2numover", 1),
        Text("full2Step", r => ref r.full2StepShow, "cf_full2StepShow", "cir:20#re:60,61,21,10", (r, text) => r.parSerStepFull2(text))
            .Then(r => r.checkFlagVn()),
    ];

    /// <summary>The formats of "cf_ids_placement".</summary>
    public static readonly AdField[] Placements =
    [
        Text("cf_openad", r => ref r.adCfPlacementOpen, "cf_placement_openad", AdmobPlOpenAd),
        Text("cf_banner", r => ref r.adCfPlacementBanner, "cf_placement_banner", AdmobPlBanner),
        Text("cf_native_bn", r => ref r.adCfPlacementBnNt, "cf_placement_bnnt", AdmobPlBnNt),
        Text("cf_native_cl", r => ref r.adCfPlacementNattiveCl, "cf_placement_ntcl", AdmobPlBnNativeCl),
        Text("cf_banner_collapse", r => ref r.adCfPlacementCollapse, "cf_placement_collapse", AdmobPlCl),
        Text("cf_banner_rect", r => ref r.adCfPlacementRect, "cf_placement_rect", AdmobPlRect),
        Text("cf_rect_native", r => ref r.adCfPlacementRectNt, "cf_placement_rectnt", AdmobPlRectNt),
        Text("cf_native", r => ref r.adCfPlacementNative, "cf_placement_native", AdmobPlNative),
        Text("cf_nativefull", r => ref r.adCfPlacementNtFull, "cf_placement_ntfull", AdmobPlNtFull),
        Text("cf_nativeicfull", r => ref r.adCfPlacementNtIcFull, "cf_placement_nticfull", AdmobPlNtIcFull),
        Text("cf_nativepgfull", r => ref r.adCfPlacementNtPgFull, "cf_placement_ntpgfull", AdmobPlNtPgFull),
        Text("cf_full", r => ref r.adCfPlacementFull, "cf_placement_full", AdmobPlFullAll),
        Text("cf_fullRwInter", r => ref r.adCfPlacementFullRwInter, "cf_placement_fullrwinter", AdmobPlFullRwInter),
        Text("cf_fullRwRw", r => ref r.adCfPlacementFullRwRw, "cf_placement_fullrwrw", AdmobPlFullRwRw),
        Text("cf_gift", r => ref r.adCfPlacementGift, "cf_placement_gift", AdmobPlGift),
        Text("cf_nativegift", r => ref r.adCfPlacementNtGift, "cf_placement_ntgift", AdmobPlNtGift),
        Text(null, r => ref r.adCfPlacementGiftFull, "cf_placement_giftfull", AdmobPlGiftFull),
        Text("cf_max_nativefull", r => ref r.maxAdCfPlacementNtFull, "max_placement_ntfull", MaxPlNtFull),
        Text("cf_max_full", r => ref r.maxAdCfPlacementFull, "max_placement_full", MaxPlFull),
        Text("cf_max_gift", r => ref r.maxAdCfPlacementGift, "max_placement_gull", MaxPlGift),
        Text("cf_fb_nativeFull", r => ref r.fbAdCfPlacementNtFull, "fb_placement_ntfull", FbPlNtFull),
    ];

    /// <summary>The fields of a rule in "mytarget_ad_placement".</summary>
    public static readonly AdField[] MyTargetFloors =
    [
        Text("cf_banner", r => ref r.mytargetStepFloorECPMBanner, "mytarget_banner_floor_ecpm", TargetBnFloor),
        Text("cf_full", r => ref r.mytargetStepFloorECPMFull, "mytarget_full_floor_ecpm", TargetFullFloor),
        Text("cf_gift", r => ref r.mytargetStepFloorECPMGift, "mytarget_gift_floor_ecpm", TargetGiftFloor),
    ];

    /// <summary>The fields of a rule in "yandex_ad_placement".</summary>
    public static readonly AdField[] YandexFloors =
    [
        Text("cf_banner", r => ref r.yandexStepFloorECPMBanner, "yandex_banner_floor_ecpm", YandexBnFloor),
        Text("cf_full", r => ref r.yandexStepFloorECPMFull, "yandex_full_floor_ecpm", YandexFullFloor),
        Text("cf_gift", r => ref r.yandexStepFloorECPMGift, "yandex_gift_floor_ecpm", YandexGiftFloor),
    ];

    /// <summary>
    /// Must stay below the tables it spreads, as MainRules must stay below banner, full and gift:
    /// static initialisers run in textual order, and spreading an array that is still null would
    /// throw and make the whole type unusable. A new public table has to be added here to be part
    /// of the whole record. Keys are not unique in this array, since cf_banner, cf_full and cf_gift
    /// each occur in three tables with different prefs, so a lookup by key belongs in the single
    /// table.
    /// </summary>
    static readonly AdField[] all = [.. MainRules, .. SecondTrack, .. Placements, .. MyTargetFloors, .. YandexFloors];

    // An order that names no network at all gives way to the built-in one.
    static AdField Order(string key, Place<string> place, string pref, string builtIn, Func<ObjectAdsCf, StepShow> order,
        Action<ObjectAdsCf, string> read) => Text(key, place, pref, builtIn, read).Then(r =>
    {
        // Runs after the text has been set and parsed, because Then appends its step to Load and
        // Copy. A parse does not pass through here, so an order that came out empty from the
        // configuration stays empty until the next load or copy. The built-in text goes straight
        // to the parser; this step does not itself assign the text field.
        if (order(r).IsEmpty)
            read(r, builtIn);
    });

    /// <summary>
    /// Builds a row for a list of conditions. Unlike a Text row it has no text field beside the
    /// parsed form: the list is the only copy, and the text for the pref is made from it when it is
    /// stored. The list delegate has to return the record's own list, since loading, parsing and
    /// copying all work on that object and assign nothing back to the record.
    /// </summary>
    static AdField Conditions(string key, Func<ObjectAdsCf, List<AdsConditions>> list, string pref, Action<ObjectAdsCf> clearCache)
    {
        // The trailing Then makes each load and copy end with clearCache, so that nothing worked
        // out from the former conditions outlives them.
        return new AdField(key, [pref], Parse,
            r => parserAdsConditions(Prefs.GetString(pref), list(r), -1),
            r => Prefs.SetString(pref, listAdsConditionsToString(list(r))),
            (r, other) => Refill(list(r), list(other))).Then(clearCache);

        // Takes the rules as JSON, whereas a load passes the text of the pref; an overload of
        // parserAdsConditions handles each, with the same list as its target.
        void Parse(ObjectAdsCf record, System.Text.Json.JsonElement rules)
        {
            // The cache is cleared explicitly after this call because Then covers only load and
            // copy; without that, a newly parsed configuration could still be answered from the
            // old conditions.
            parserAdsConditions(rules, list(record), -1);
            clearCache(record);
        }
    }

    /// <summary>
    /// Serves as both the load and the copy of step_show_native. A copy therefore takes nothing
    /// from the other record: it reads the pref again, or "0,10" if none is stored, and an order
    /// that was only parsed into the other record is not carried over.
    /// </summary>
    static void LoadNativeOrder(ObjectAdsCf record) => record.parSerStepNative(Prefs.GetString("cf_step_native", "0,10"));
}
