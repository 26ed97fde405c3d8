using Nookery.Game;

namespace Nookery.Services;

/// <summary>The one place where the game is given its outside world.</summary>
public static class StandIns
{
    /// <summary>Call once for each host, before its first scene. A test may replace single stand-ins afterwards.</summary>
    public static void PlugIn()
    {
        var ads = new PlaceholderAds();
        AdPlugins.Layer = ads;
        GameHelperAndroid.Plugin = new DesktopHelper(ads);
        Web.Client = new HttpWeb();
        InappHelper.Store = new LocalStore();
        FIRhelper.RemoteConfig = new FileConfig();
        FIRhelper.Analytics = new MemoryAnalytics();
        FIRhelper.SecondAnalytics = new MemoryAnalytics();
        FIRhelper.Push = new MemoryPush();
        AppsFlyerHelperScript.Service = new MemoryAttribution();
    }
}
