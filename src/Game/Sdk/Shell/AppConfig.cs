/*
 * Holds the fixed numbers and texts of the build, plus two values that BuildSettings supplies at
 * run time. Some constants serve as defaults, as when AutoPerformanceOptimizer finds no stored
 * flag. Being compile-time constants, they are copied into the assemblies that use them, which
 * must be rebuilt to see a change.
 */
namespace Nookery.Game;

/// <summary>The constants of this build: its version, and what the ads and the splash do until configuration says otherwise.</summary>
public static class AppConfig
{
    public const int gameID = 1;
    public const string appid = "game.nookery";
    public const string verName = "2.1.30";
    public const int verapp = 51;
    public const string platformName = "Android";
    public const string SdkVer = "4.1.0";
    public const int ApplicationType = 1;
    public const string urlstore = "market://details?id={0}";

    // Start-up
    public const int WaitSplash = 5;
    public const int FirstWaitSplash = 2;
    public const int Flag_show_langeAge = 0;
    public const int ShowSplashFirst = 1;
    /// <summary>
    /// With 2, the memory and model tests run but the score test does not; being below 100, it
    /// leaves the ads alone.
    /// </summary>
    public const int FlagCheckLowEndDevice = 2;
    public const float TimeAnimShowWaitAd = 1;

    // The shares of revenue that are reported
    public const int PerValuePostFir = 100;
    public const int PerValuePostIAP = 70;
    public const float PerPostNtSplash = 1;
    public const float PerPostNt2 = 1;
    public const int PerPostFbAdRev = 5;

    // Ads
    public const string defaultStepBanner = "cir:0#re:6";
    public const string defaultStepFull = "cir:6#re:0,10,20";
    public const string defaultStepGift = "cir:6#re:0";
    public const int full_lv_start = 3;
    public const int full_deltime = 60;
    public const int full2_type = 2;
    public const int full2_lv_start = 1;
    public const int full2_deltime = 10;
    public const int open_type = 3;
    public const int open_lv = 1;
    public const int open_newlogic = 24;
    public const int native_full_layout = 1;
    public const int fb_inhouse = 0;
    public const int AdmobDeltaTimeLoadNext = 1;
    public const int AdmobLoadAll = 0;
    public const int Flag_Admob_Optimize = 3;
    public const bool isBannerIpad = true;

    public static string? urlPolicy => BuildSettings.Get(Setting.PolicyAddress);
    /// <summary>
    /// "a, b" gives two trimmed ids; without the setting the array is empty, not null.
    /// </summary>
    public static string[] Device_test_id => BuildSettings.Get(Setting.TestDevices)?.Split(',', StringSplitOptions.TrimEntries) ?? [];
}
