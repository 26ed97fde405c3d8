using static Nookery.Game.RemoteKey;

namespace Nookery.Game;

/// <summary>Carries the game's own keys of the configuration into the prefs that the game reads them from.</summary>
public static class FIRParserOtherConfig
{
    static readonly (int First, int Last)[] LevelIds = [(1, 200), (1000, 1099), (5000, 5049), (5500, 5509)];

    /// <summary>Raised when new values have been stored. Those of single levels from 1000 on follow within three frames.</summary>
    public static event Action? OnGetConfigComplete;

    // "cf_key_tally_box" is left out on purpose: it is a secret that nothing reads.
    public static RemoteKey[] Keys =>
    [
        Number("cf_level_playmusic", "key_config_bgmusic_level", echo: "key_config_bgmusic_level:"),
        EventSwitch,
        Text("ab_test", echo: "ab_test:"),
        Text("cf_level_info", "cf_ab_test_level", echo: "cf_level_info:"),
        Text("level_items_cf", echo: "level_items_cf:"),
        Text("cf_levels_spawn_all", echo: "cf_levels_spawn_all:"),
        Text("cf_levels_show_removeads", echo: "cf_levels_show_removeads:"),
        Number("cf_scroll_view", "cf_scrollview", echo: "cf_scroll_view:"),
        Number("cf_unlock_daily_reward", echo: "CF_UNLOCK_DAILY_REWARD:"),
        Number("cf_unlock_online_reward", echo: "CF_UNLOCK_ONLINE_REWARD:"),
        Text("cf_daily_reward"),
        Text("cf_online_reward"),
        .. Holiday.All.Select(holiday =>
            new RemoteKey(holiday.ConfigKey, text => holiday.Config = text, holiday.Forget, $"CF_{holiday.Type}_EVENT:")),
        Number("cf_level_unlock_event", echo: "cf_level_unlock_event:"),
        Number("cf_mode_shuffle_item", echo: "CF_MODE_SHUFFLE_ITEM:"),
        Number("cf_mode_shuffle_item_full", echo: "CF_MODE_SHUFFLE_ITEM_FULL:"),
        Number("cf_parent_child_item", echo: "CF_PARENT_CHILD_ITEM:"),
        Number("cf_box_unpack_item", echo: "CF_BOX_UNPACK_ITEM:"),
        Number("cf_gift_box_win", echo: "CF_GIFT_BOX_WIN:"),
        Text("cf_day_update", echo: "cf_day_update:"),
        Number("cf_lv_show_rate", "cf_level_show_rate", echo: "cf_lv_show_rate:"),
        Text("cf_ab_test_hint"),
        Text("cf_game_params", "CF_Game", echo: "cf_game_params:"),
        Number("cf_version_update"),
        Text("cf_ab_test_remove_lv", echo: "cf_ab_test_remove_lv:"),
        Number("cf_fist_play_lv_tut", echo: "cf_fist_play_lv_tut:"),
        Number("cf_tut_zoom"),
        Text("cf_personalize_system", "cf_personalize_sys"),
        Number("cf_type_booster_compass", "typeBooster_Compass"),
        Text("cf_hint_indicator_system", "cf_hint_indicatorsys"),
        Number("cf_on_off_interactmap", "on_off_interactmap"),
        Text("cf_reward_piggy"),
        Text("cf_show_iap", "cf_show_iap_pack"),
        Text("cf_show_iap_new"),
        SaveFile("cf_iap_packinfo", "pdx_iap_info"),
        Text("cf_heart_system", "heart_sys"),
        Text("cf_mapvip", "vip_level_order"),
        Text("cf_link_fb", "fb_link"),
        Text("cf_link_titok", "tiktok_link"),
        Text("cf_link_mail", "mail_link"),
        Number("cf_ui_android", "cf_ui_ios"),
        Text("cf_max_space"),
        Text("cf_items_vip_cost"),
        Text("cf_bundle_level", "cf_level_bundle"),
        Text("cf_star_light_jar"),
        Number("cf_level_unlock_sub"),
        Number("cf_tier_iap"),
        Number("cf_enable_tab", "cf_tab_system"),
        Text("cf_adreward_sys", "cf_reward_ads"),
        SaveFile("cf_ranking_sys", RankingManager.fileConfigName),
        Text("cf_watch_ads"),
    ];

    // Switches the upload and the game's events together. Unset, it leaves the upload to the SDK's own key.
    static RemoteKey EventSwitch => Number("cf_enable_log_tally_box", through: value => LogEventVelmora.EnableLog = value) with
    {
        Forget = () => LogEventVelmora.EnableLog = 1,
        Echo = "cf_enable_log_tally_box:",
    };

    /// <summary>The copy of the keys of single levels runs on <paramref name="runner"/>, a range of ids in each frame.</summary>
    public static void parserInGameConfig(IReadOnlyDictionary<string, string?> values, Component runner)
    {
        foreach (var key in Keys)
            key.Apply(values);

        runner.Run(IEGetConfigRemove(values));
        Log.Guard(OnGetConfigComplete);
    }

    static IEnumerator<Wait> IEGetConfigRemove(IReadOnlyDictionary<string, string?> values)
    {
        foreach (var (first, last) in LevelIds)
        {
            for (var id = first; id <= last; id++)
                Text($"cf_level_item_{id}", echo: "").Apply(values);

            // After every range, and so for the first time before anybody hears of the new values.
            DebugSystem.LoadCf();
            yield return Wait.Frame;
        }
    }
}
