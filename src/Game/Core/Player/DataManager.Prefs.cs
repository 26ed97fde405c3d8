/*
 * Keeps the player's settings and small counters in prefs, behind static properties that need no
 * DataManager instance. Most accessors name no key: the Pref attribute above the property carries
 * it, with the default for a value that was never stored. Changing a key string therefore leaves
 * players' stored values behind. Reading is not always free of effects, since UserName and
 * IsPassWordCheat can write while they are read.
 */
using static Nookery.Game.PrefsOf<Nookery.Game.DataManager>;

namespace Nookery.Game;

// The player's settings and small counters, each a pref.
public sealed partial class DataManager
{
    /// <summary>
    /// An entry under the first key lasts only until IsPassWordCheat is next read; the second keeps
    /// the outcome of that comparison.
    /// </summary>
    public const string CheatCodeKey = "password_cheat";
    public const string CheatVerdictKey = "cheat_allowed";

    // Progress. curLevel is the place in the level list, from 1, of the level being played; Level is the highest reached.
    [Pref("curLevel", 1)] public static int curLevel { get => Int(); set => Store(value); }
    [Pref("current_level_id", -1)] public static int CurrentLevelID { get => Int(); set => Store(value); }
    [Pref("lose_current_level_count", 1)] public static int PlayCurrentLevelCount { get => Int(); set => Store(value); }
    [Pref("temp_lose_current_level")] public static int TempLose { get => Int(); set => Store(value); }
    /// <summary>
    /// AddStar raises this by positive amounts only, so taking stars away leaves it as it was.
    /// </summary>
    [Pref("star_cached", -1)] public static int StarCached { get => Int(); set => Store(value); }
    [Pref("flag_convert_level_vip")] public static int flagConvertLevelVip { get => Int(); set => Store(value); }

    // Gifts
    [Pref("process_gift")] public static int processGift { get => Int(); set => Store(value); }
    [Pref("gift_Box", 1)] public static int giftBox { get => Int(); set => Store(value); }
    [Pref("gift_hint")] public static int giftHint { get => Int(); set => Store(value); }
    [Pref("gift_freeze_time")] public static int giftFreezeTime { get => Int(); set => Store(value); }
    [Pref("gift_compass")] public static int giftCompass { get => Int(); set => Store(value); }
    [Pref("gift_starx2")] public static int giftStarX2 { get => Int(); set => Store(value); }
    [Pref("gift_magicwand")] public static int giftMagicwand { get => Int(); set => Store(value); }
    [Pref("gift_timebuffer")] public static int giftTimeBuffer { get => Int(); set => Store(value); }
    [Pref("daily_reward_complete")] public static bool dailyRewardComplete { get => Flag(); set => Store(value); }
    [Pref("is_click_join_facebook")] public static bool isClickJoinFacebook { get => Flag(); set => Store(value); }
    [Pref("is_Claimed_join_facebook")] public static bool isClaimedJoinFacebook { get => Flag(); set => Store(value); }

    // The star streak. Its two dates are binary date-times, 0 for none.
    [Pref("idx_count_streak")] public static int countStreak { get => Int(); set => Store(value); }
    [Pref("idx_reward_star_streak", 1)] public static int idxRewardStarStreak { get => Int(); set => Store(value); }
    [Pref("count_rollerold")] public static int countRollerOld { get => Int(); set => Store(value); }
    /// <summary>
    /// The form is that of DateTime.ToBinary, which TimeHelper.FromBinary reads back, giving null
    /// for 0.
    /// </summary>
    [Pref("date_time_star_streak")] public static long dateStarStreak { get => Long(); set => Store(value); }
    [Pref("date_time_pause_star_streak")] public static long datePauseStarStreak { get => Long(); set => Store(value); }

    // Counted anew each day
    [Pref("time_play")] public static int TimePlay { get => Int(); set => Store(value); }
    /// <summary>
    /// isShowFullToLose raises this itself until it reaches the configured limit, so asking twice
    /// uses up two.
    /// </summary>
    [Pref("show_full_to_lose_count")] public static int showFullToLoseCount { get => Int(); set => Store(value); }
    /// <summary>
    /// This and the next two are only compared when their limits are asked about, not raised. With
    /// a limit of 3, counts 0 to 2 still allow an ad and 3 does not; a negative limit allows any
    /// number.
    /// </summary>
    [Pref("heart_reward_ads_per_day")] public static int heartRewardAdsPerDay { get => Int(); set => Store(value); }
    [Pref("booster_reward_ads_per_day")] public static int boosterRewardAdsPerDay { get => Int(); set => Store(value); }
    [Pref("bonus_time_reward_ads_per_day")] public static int bonusTimeRewardAdsPerDay { get => Int(); set => Store(value); }

    // Choices, and what has been shown
    [Pref("user_selected_supported_language")] public static int SelectedSupportedLanguage { get => Int(); set => Store(value); }
    [Pref("user_has_set_first_language")] public static bool HasSetFirstLanguage { get => Flag(); set => Store(value); }
    [Pref("show_popup_join_find_obj")] public static int showPopupJoinFindObj { get => Int(); set => Store(value); }

    // Written by remote configuration. A level of 666 keeps its feature off.
    [Pref("cf_unlock_daily_reward", 2)] public static int CF_UNLOCK_DAILY_REWARD { get => Int(); set => Store(value); }
    [Pref("cf_unlock_online_reward", 666)] public static int CF_UNLOCK_ONLINE_REWARD { get => Int(); set => Store(value); }
    [Pref("cf_scrollview")] public static int CF_SCROLL_VIEW_ITEM { get => Int(); set => Store(value); }
    [Pref("cf_mode_shuffle_item", 666)] public static int CF_MODE_SHUFFLE_ITEM { get => Int(); set => Store(value); }
    [Pref("cf_mode_shuffle_item_full", 666)] public static int CF_MODE_SHUFFLE_ITEM_FULL { get => Int(); set => Store(value); }
    [Pref("cf_parent_child_item", 1)] public static int CF_PARENT_CHILD_ITEM { get => Int(); set => Store(value); }
    [Pref("cf_box_unpack_item", 666)] public static int CF_BOX_UNPACK_ITEM { get => Int(); set => Store(value); }
    [Pref("cf_gift_box_win")] public static int CF_GIFT_BOX_WIN { get => Int(); set => Store(value); }
    [Pref("cf_version_update")] public static int CF_VersionUpdate { get => Int(); set => Store(value); }
    [Pref("cf_level_show_rate", 2)] public static int levelShowRate { get => Int(); set => Store(value); }
    [Pref("cf_fist_play_lv_tut", 1)] public static int firstPLayLvTut { get => Int(); set => Store(value); }
    [Pref("cf_tut_zoom")] public static int tutZoom { get => Int(); set => Store(value); }
    [Pref("typeBooster_Compass", 1)] public static int TypeBooster_Compass { get => Int(); set => Store(value); }
    [Pref("on_off_interactmap", 1)] public static int OnOFF_InteractMap { get => Int(); set => Store(value); }
    [Pref("cf_ui_ios")] public static int uiIOS { get => Int(); set => Store(value); }
    /// <summary>
    /// Held as text, so a reader that wants a number must parse it.
    /// </summary>
    [Pref("cf_day_update", "1746230400000")] public static string dayUpdate { get => Words(); set => Store(value); }

    // Links: the remote value, else the build's setting, else empty.
    [Pref("fb_link")] public static string FacebookLink { get => OrSetting(Words(), Setting.CommunityLink); set => Store(value); }
    [Pref("tiktok_link")] public static string TiktokLink { get => OrSetting(Words(), Setting.VideoLink); set => Store(value); }
    [Pref("mail_link")] public static string MailLink { get => OrSetting(Words(), Setting.SupportMail); set => Store(value); }

    /// <summary>The stars that fill the accumulation box.</summary>
    public static int AccumulationBox
    {
        // The default comes from configuration, which an attribute cannot hold, so this property
        // goes to Prefs directly and must use the same key in both accessors. Reading does not
        // store the default: until a value is set, a change in the configuration shows here.
        get => Prefs.GetInt("process_piggy", ConfigManager.Instance.GetCountStarPiggy());
        set => Prefs.SetInt("process_piggy", value);
    }

    /// <summary>Stays 0 below the level that unlocks it.</summary>
    [Pref("streakWin")]
    public static int streakWin
    {
        get => Int();
        // The test is made when a value is written, against the level being played and not the
        // highest reached. With an unlock level of 5, storing 3 during level 4 keeps 0, and during
        // level 5 keeps 3. A streak already stored is untouched until the next write.
        set => Store(curLevel < ConfigManager.Instance.GetLevelUnlockStreakWin() ? 0 : value);
    }

    /// <summary>A player without a name is given one.</summary>
    [Pref("p_user_name")]
    public static string UserName
    {
        // The assignment stores the new name and also yields it, so later reads return the same
        // one. An empty name counts as none and is replaced at the next read. The number is drawn
        // at random and not checked against other players, so two may share a name.
        get => Words() is { Length: > 0 } name ? name : UserName = $"Player{Dice.Range(10000, 99999)}";
        set => Store(value);
    }

    /// <summary>Whether the cheat controls show. An entered code is compared once and never kept.</summary>
    public static bool IsPassWordCheat
    {
        get
        {
            if (Prefs.Find(CheatCodeKey) is { } entry)
            {
                // Each new entry replaces the earlier verdict, so a wrong code takes back what a
                // right one gave. An entry that is not a string is compared as null.
                Prefs.SetFlag(CheatVerdictKey, BuildSettings.Matches(Setting.CheatCode, entry as string));
                Prefs.Delete(CheatCodeKey);
            }

            // The stored verdict outlives the build that gave it, so it counts only while the
            // running build has a code of its own.
            return Prefs.GetFlag(CheatVerdictKey) && BuildSettings.Get(Setting.CheatCode) is not null;
        }
    }

    /// <summary>
    /// Storing an empty link brings the build's setting back. That setting is looked up at each
    /// read and never copied into the pref, so a build with another link takes effect at once.
    /// </summary>
    static string OrSetting(string link, Setting setting) => link == "" ? BuildSettings.Get(setting) ?? "" : link;
}
