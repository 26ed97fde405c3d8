/*
 * Gives callers one way to load an asset, whether it is shipped or must be fetched by its label
 * first. At the start it sets the bundles' address, clears a cache left by another version and
 * begins the background downloads, which each later level change may start again. Requests by a
 * player and background runs both go through Download, but isDownloading holds back only a second
 * background run.
 */
namespace Nookery.Game;

/// <summary>Loads the content of levels, and fetches what is not shipped: on demand with the player's consent, or ahead of need.</summary>
public sealed partial class ContentDownloadManager : Singleton<ContentDownloadManager>
{
    /// <summary>
    /// Stores the verapp for which the cache was last cleared.
    /// </summary>
    const string ClearedForKey = "cfm_fg_new";

    public SceneObject downloadHolder;
    public Image fillDownloadImg;
    public Text downloadText;
    public CDMUINoInternet noInternetUI;
    public CDMUIConfirmDownload confirmDownloadUI;
    public CDMUINotification notificationUI;
    public CDMUIDownloading downloadingUI;
    public AutoDownloadInfo[] autoDownloadLabels = [];

    /// <summary>True while the background download runs.</summary>
    public bool isDownloading { get; private set; }

    protected override void OnStarted()
    {
        // Must come before OnLevelChanged below, which may already start a download. Without a
        // usable address the bundles keep the one they have.
        if (Content.Source is Bundles bundles && ContentAddress() is { } address)
            bundles.RemoteAddress = address;

        DataManager.OnLevelSet += OnLevelChanged;
        // Clearing after the downloads have begun could throw away what they have just fetched.
        ClearCacheOfOtherVersions();
        // The event tells only of later changes, so the present level is handed in directly.
        OnLevelChanged(DataManager.Level);
        if (Device.Current.Reachability != Reachability.Mobile)
            DebugSystem.Log("CDM: Update Completed!");
    }

    /// <summary>
    /// The event is static and would otherwise go on calling this component after its end.
    /// </summary>
    protected override void OnDestroyed() => DataManager.OnLevelSet -= OnLevelChanged;

    /// <summary>
    /// Always answers: with an invalid handle when nothing could be tried, with one that has not succeeded when the load failed.
    /// </summary>
    public void LoadAsset<T>(ContentDownloadInfo contentInfo, Action<ContentHandle<T>>? complete, bool autoRelease = false) where T : Asset
    {
        // An empty key is answered without a log entry; an unsupported type is logged first.
        var isSupported = contentInfo.typeContent == ContentDownloadInfo.TypeContent.KEY;
        if (contentInfo.key != "" && !isSupported)
            Log.Error($"CDM: Unsupported content type: {contentInfo.typeContent}");

        if (contentInfo.key == "" || !isSupported)
            complete?.Invoke(new());
        else if (contentInfo.isCloudContent)
            DownloadAssetsWithLabel(contentInfo.label, downloadingUI.UpdateProgress, OnDownloaded);
        else
            Load();

        void OnDownloaded(bool hasSucceeded)
        {
            // UpdateProgress switches this panel on, so it is hidden here after success and
            // failure alike.
            downloadingUI.Object.SetActive(false);
            if (hasSucceeded)
                Load();
            else
                complete?.Invoke(new());
        }

        void Load() => Content.LoadAsync<T>(contentInfo.key).Completed += handle =>
        {
            if (handle.Succeeded)
                DebugSystem.Log($"CDM: Loaded asset: {handle.Result}");
            else
                Log.Error("CDM: Failed to load asset: " + contentInfo.key);

            Log.Guard(complete, handle, this);
            // Released only after the callback has had the handle. A caller that keeps the asset
            // must leave autoRelease off and release the handle itself.
            if (autoRelease)
                handle.Release();
        };
    }

    public void DownloadAssetsWithLabel(string label, Action<float>? OnDownload, Action<bool>? complete) =>
        Run(Download(label, OnDownload, succeeded => Log.Guard(complete, succeeded, this), isAskedFor: true));

    static void ClearCacheOfOtherVersions()
    {
        // Any difference counts, so a lower number clears the cache too.
        if (Prefs.GetInt(ClearedForKey) == AppConfig.verapp)
            return;

        try
        {
            Content.ClearCache();
            // Stored only after the clearing has worked, so a failed attempt is repeated at the
            // next start.
            Prefs.SetInt(ClearedForKey, AppConfig.verapp);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"CDM: The cache was not cleared: {error.Message}");
        }
    }

    /// <summary>
    /// Null for an unset or relative address and for any scheme but http and https, such as file.
    /// </summary>
    static Uri? ContentAddress() =>
        Uri.TryCreate(BuildSettings.Get(Setting.ContentAddress), UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address : null;

    /// <summary>
    /// A level set during a run starts nothing. Its labels are taken up by the next change that
    /// finds no run going.
    /// </summary>
    void OnLevelChanged(int level)
    {
        if (Device.Current.Reachability == Reachability.Mobile)
            DebugSystem.Log("CDM: Not Auto Download on Mobile Data");
        else if (!isDownloading)
            Run(DownloadAhead(level));
    }

    IEnumerator<Wait> DownloadAhead(int level)
    {
        isDownloading = true;
        // Later entries come first: with required levels 5, 10 and 20, level 12 fetches the label
        // for 10, then the one for 5. They run one after another, and a failed one does not stop
        // the rest.
        foreach (var entry in autoDownloadLabels.Where(entry => entry.levelRequire <= level).Reverse())
            yield return Wait.For(Run(Download(entry.label, null, _ => { }, isAskedFor: false)));
        isDownloading = false;
    }
}
