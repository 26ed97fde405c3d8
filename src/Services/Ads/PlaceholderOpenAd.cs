/*
 * Serves the game's helper bridge an app-open ad: calls go down to a plugin, and its reports come
 * back through Pass as fields joined by semicolons. Load must come before Show, and a dismissed or
 * failed show loads the same unit again. Configure adds a watch that times each absence and asks
 * the bridge for an ad on return.
 */
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The device helper's own app-open ad, and its watch for the player's return.</summary>
public sealed class PlaceholderOpenAd
{
    string unitId = "";
    bool isLoading;
    ReturnWatch? watch;

    readonly PlaceholderAds layer;

    public PlaceholderOpenAd(PlaceholderAds layer) => (this.layer, Plugin) = (layer, new(layer, AdNetwork.AdMob) { Listener = Pass });

    /// <summary>A plugin of its own, which can be told to fail like the networks'.</summary>
    public PlaceholderPlugin Plugin { get; }

    public bool IsLoaded => Plugin.HasAd(AdFormat.OpenAd);

    /// <summary>A window that is restored after this many seconds asks for an ad.</summary>
    public void Configure(int backgroundSeconds)
    {
        watch = watch.OrNull() ?? new SceneObject(nameof(ReturnWatch)) { SurvivesScenes = true }.Add<ReturnWatch>();
        watch.Returned = seconds =>
        {
            if (seconds >= backgroundSeconds && layer.FullScreen is null)
                GameAdsHelperBridge.Current?.showOpenAd("restored");
        };
    }

    public void Load(string id)
    {
        // The flag covers the wait for the answer, when IsLoaded is still false and a second call
        // would load again.
        if (isLoading || IsLoaded)
            return;

        (unitId, isLoading) = (id, true);
        GameAdsHelperBridge.Current?.onAppOpenAdLoad(id);
        Plugin.Load(new(AdFormat.OpenAd, Id: id));
    }

    /// <summary>
    /// For AdMob the plugin reports no refusal: with no ad ready this is false, and no event
    /// follows to reload one.
    /// </summary>
    public bool Show() => Plugin.Show(new(AdFormat.OpenAd));

    /// <summary>
    /// The plugin answers on another thread, so the report is posted to the main one.
    /// </summary>
    void Pass(AdEvent report) => MainThread.Post(() =>
    {
        var (game, ad) = (GameAdsHelperBridge.Current, $"{report.Id};{report.Source}");
        switch (report.Kind)
        {
            case AdEventKind.Loaded or AdEventKind.LoadFail:
                isLoading = false;
                // Unit "a" gives "1;a;placeholder" when loaded and "0;a;" when not, since a
                // failure names no source.
                game?.onAppOpenAdLoadResult($"{(report.Kind == AdEventKind.Loaded ? 1 : 0)};{ad}");
                break;
            case AdEventKind.Impression:
                game?.onAppOpenAdImpression(ad);
                break;
            case AdEventKind.Paid:
                game?.onAppOpenAdPaidEvent($"{ad};{report.Precision};{report.Currency};{report.Micros}");
                break;
            case AdEventKind.Click:
                game?.onAppOpenAdClicked(ad);
                break;
            case AdEventKind.FailedToShow:
                game?.onAppOpenAdShowFailed($"{ad};{report.Error}");
                Load(unitId);
                break;
            case AdEventKind.Dismissed:
                game?.onAppOpenAdDismiss(ad);
                Load(unitId);
                break;
        }
    });

    sealed class ReturnWatch : Component
    {
        DateTime leftAt;

        public Action<double>? Returned { get; set; }

        protected override void OnPaused() => leftAt = Time.UtcNow;

        protected override void OnResumed() => Returned?.Invoke((Time.UtcNow - leftAt).TotalSeconds);
    }
}
