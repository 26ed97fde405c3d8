/*
 * Holds the raw values of remote configuration as static properties over prefs, each with its key
 * and, for some, a default. The texts for the game, level order, level info, level bundles and
 * rewarded ads take effect only when OnGetConfigComplete reads them again. Those for the starlight
 * jar, the ad limits and the drop distances are read at each call, so a new value counts at once.
 */
using static Nookery.Game.PrefsOf<Nookery.Game.ConfigManager>;

namespace Nookery.Game;

// Where remote configuration leaves its values.
public partial class ConfigManager
{
    [Pref("CF_Game")] public static string CF_Game { get => Words(); set => Store(value); }
    [Pref("cf_personalize_sys")] public static string CF_PersonalizeSys { get => Words(); set => Store(value); }
    /// <summary>
    /// A level and a number of seconds, not JSON. ReadHintIndicator falls back to the same 4 and
    /// 10, so change both together.
    /// </summary>
    [Pref("cf_hint_indicatorsys", "4|10")] public static string CF_HintIndicatorSys { get => Words(); set => Store(value); }
    [Pref("cf_level_order")] public static string CF_LevelOrder { get => Words(); set => Store(value); }
    [Pref("cf_level_info")] public static string CF_LevelInfo { get => Words(); set => Store(value); }
    [Pref("cf_level_bundle")] public static string CF_LevelBundle { get => Words(); set => Store(value); }
    [Pref("cf_daily_reward")] public static string CF_DAILY_REWARD { get => Words(); set => Store(value); }
    [Pref("cf_online_reward")] public static string CF_ONLINE_REWARD { get => Words(); set => Store(value); }
    [Pref("cf_show_iap_pack")] public static string CF_Show_IAP { get => Words(); set => Store(value); }
    [Pref("cf_star_light_jar")] public static string CF_Star_light_jar { get => Words(); set => Store(value); }
    [Pref("cf_reward_ads")] public static string CF_RewardAds { get => Words(); set => Store(value); }
    [Pref("cf_watch_ads")] public static string CF_WatchAds { get => Words(); set => Store(value); }
    [Pref("cf_level_unlock_sub", 25)] public static int CF_LevelUnlockSubscription { get => Int(); set => Store(value); }
    [Pref("cf_tab_system", 1)] public static int CF_EnableTab { get => Int(); set => Store(value); }
    [Pref("cf_tier_iap")] public static int CF_Tier_IAP { get => Int(); set => Store(value); }

    /// <summary>
    /// One part per difficulty, from 0, split at the | by GetMaxSpaceConfig: difficulty 1 gets
    /// "30:100,60:110,100:120", and difficulty 3 gets an empty text.
    /// </summary>
    [Pref("cf_max_space_info", "100:100|30:100,60:110,100:120|30:80,60:90,100:110")]
    public static string CF_MaxSpaceForLevel { get => Words(); set => Store(value); }
}
