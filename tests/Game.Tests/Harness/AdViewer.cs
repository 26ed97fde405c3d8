using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>What a player does with a full-screen ad.</summary>
public static class AdViewer
{
    /// <summary>The line of the configuration that switches every format on.</summary>
    public const string Everything = """{ "default": { "maskAdsStatus": 15, "cf_open_ad_showat": 1 } }""";

    public static PlaceholderAds Placeholders => (PlaceholderAds)AdPlugins.Layer!;

    public static void WaitForGift(this GameRun game) => game.RunUntil(() => AdsHelper.Instance.isGift4Show("default", 1, isAll: true));

    public static void WatchAd(this GameRun game) => game.Host.CloseAd(after: PlaceholderCountdown.Seconds + 0.2f);

    public static void CloseAd(this GameRun game) => game.Host.CloseAd();

    /// <summary>Waits for an ad, and taps the close button of the one on top.</summary>
    public static void CloseAd(this GameHost host, float after = 0.3f)
    {
        host.RunUntil(() => Placeholders.FullScreen is not null, 3, "an ad shows");
        host.Run(after);
        host.Tap(Canvas.ScreenPointOf(Placeholders.FullScreen!.CloseButton));
        host.Run(0.5f);
    }
}
