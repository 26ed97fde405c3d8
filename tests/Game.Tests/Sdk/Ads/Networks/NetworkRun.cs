using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The started networks over their stand-ins. The mediator asks them for nothing, so a test can speak to them itself.</summary>
sealed class NetworkRun : IDisposable
{
    readonly ShellRun shell;

    public NetworkRun(Action? beforeStart = null)
    {
        shell = new(() =>
        {
            ShellRun.SetSplash(1);
            Prefs.SetInt("cf_show_langage", 0);
            beforeStart?.Invoke();
        });
        Mediator.IsDisabled = true;
        shell.Begin().Host.Run(1);
    }

    public static AdsHelper Mediator => AdsHelper.Instance;

    public static PlaceholderAds Placeholders => (PlaceholderAds)AdPlugins.Layer!;

    public GameHost Host => shell.Host;

    public static AdsBase Adapter(AdNetwork network) => Mediator.listAds[(int)network];

    public static string[] Asked(AdNetwork network) => [.. Placeholders[network].Loads.All.Select(call => call.Id)];

    /// <summary>Asks for a load and returns all that its callback hears in the given time.</summary>
    public List<AD_State> Load(AdNetwork network, AdFormat format, string placement = "here", float seconds = 0.3f)
    {
        List<AD_State> heard = [];
        Adapter(network).Load(format, placement, heard.Add);
        Host.Run(seconds);
        return heard;
    }

    /// <summary>Shows a loaded ad. The list goes on collecting what its callback hears.</summary>
    public List<AD_State> Show(AdNetwork network, AdFormat format, string placement = "here", AdShow how = default)
    {
        List<AD_State> heard = [];
        Assert.True(Adapter(network).Show(format, placement, how, heard.Add), $"{network} refused to show {format}.");
        Host.Run(0.3f + how.Delay);
        return heard;
    }

    public void Watch() => Host.Run(PlaceholderCountdown.Seconds);

    /// <summary>Taps the close button of an ad, the full-screen one on top unless another is given.</summary>
    public void Close(PlaceholderView? ad = null) => Tap((ad ?? Placeholders.FullScreen!).CloseButton);

    public void Tap(SceneObject part)
    {
        Host.Tap(Canvas.ScreenPointOf(part));
        Host.Run(0.3f);
    }

    public void Dispose() => shell.Dispose();
}
