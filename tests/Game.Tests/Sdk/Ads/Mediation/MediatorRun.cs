using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The first scene with its real networks, under the shipped configuration and a player's file.</summary>
sealed class MediatorRun : IDisposable
{
    readonly ShellRun shell;

    /// <param name="entries">The entries of the player's file, without its braces.</param>
    public MediatorRun(string entries = "", Action? beforeStart = null)
    {
        shell = new(() =>
        {
            Configure(entries);
            beforeStart?.Invoke();
        });
        shell.Begin();
    }

    public static AdsHelper Ads => AdsHelper.Instance;

    public static ObjectAdsCf Rules => Ads.currConfig;

    public GameHost Host => shell.Host;

    /// <summary>With all but app-open ads on, and these fields besides, once the networks have started.</summary>
    public static MediatorRun With(string fields = "", int secondTrack = 0)
    {
        var run = new MediatorRun($$"""
            "ads_region_android": { "default": { "maskAdsStatus": 7, "cf_open_ad_showat": 0, "giftDeltatime": 0, {{fields}} } },
            "ads_region2_android": { "default": { "full2SessionTime": 0, "full2LevelStartn": 0, "full2TypeShow": {{secondTrack}} } }
            """);
        run.Host.RunUntil(() => Ads.isInitSuc);
        return run;
    }

    public static string LastRefusal() => ShellRun.Events.LastOrDefault(name => name.Contains("_return_") && !name.Contains("full2"), "");

    public void Restart(string entries, TimeSpan after = default)
    {
        shell.Restart(after, () => Configure(entries));
        shell.Begin();
    }

    public void Load(int level = 10)
    {
        Ads.loadFull4ThisTurn("default", false, level, 0, false);
        Ads.loadGift4ThisTurn("default", level);
        Host.Run(0.5f);
    }

    /// <summary>Loads, asks for an interstitial and closes it. Answers with the network that showed, or with why none did.</summary>
    public string Interstitial(int level = 10, int losses = 0, string placement = "win_popup")
    {
        Load(level);
        if (!Ads.showFull(placement, level, losses, 0, 0, false))
            return LastRefusal().Replace("ads_full_return_", "");

        Host.RunUntil(() => AdViewer.Placeholders.FullScreen is not null);
        var ad = AdViewer.Placeholders.FullScreen!;
        var name = ad.Format == AdFormat.Full ? $"{ad.Network}" : $"{ad.Format}";
        Host.CloseAd();
        return name;
    }

    public void Dispose() => shell.Dispose();

    static void Configure(string entries)
    {
        FIRhelper.RemoteConfig = new FileConfig();
        SdkRun.WriteConfig($$"""{ "time_splash_scr": 1, "cf_show_langage": 0, {{entries}} }""");
    }
}
