namespace Nookery.Game;

// Store pages, links and the review. Only web and mail links ever reach the system's opener.
public sealed partial class GameHelper
{
    const string StoreScheme = "market://";

    public bool rate() => appReview();

    public bool appReview() => GameHelperAndroid.appReview();

    public string getlinkStore() => StoreLink(AppConfig.appid);

    /// <summary>Empty while the store's address is not set.</summary>
    public string getlinkHttpStore() => OnTheWeb(getlinkStore()) ?? "";

    public void gotoStore(string idapp) => gotoLink(StoreLink(idapp));

    public void gotoLink(string url)
    {
        if (OnTheWeb(url) is { } link)
            Device.Current.OpenLink(link);
        else
            Log.Warning($"A store page was not opened: the setting {Setting.StoreAddress} has no value.");
    }

    public void openFanpage(string pageid)
    {
        if (BuildSettings.Get(Setting.SocialAddress) is { } site)
            gotoLink($"{site.TrimEnd('/')}/{Uri.EscapeDataString(pageid)}");
    }

    /// <summary>False for a store page while the store's address is not set.</summary>
    public static bool LeadsToWeb(string link) => OnTheWeb(link) is not null;

    public static string StoreLink(string package) => string.Format(AppConfig.urlstore, Uri.EscapeDataString(package));

    static string? OnTheWeb(string link)
    {
        if (!link.StartsWith(StoreScheme, StringComparison.OrdinalIgnoreCase))
            return link;

        return BuildSettings.Get(Setting.StoreAddress) is { } store
            ? $"{store.TrimEnd('/')}/store/apps/{link[StoreScheme.Length..]}"
            : null;
    }
}
