/*
 * Takes one label from size check to finished transfer, as coroutines that hand their results on
 * through callbacks. Download leads: it looks up the size, has AskLeave decide on disk, network
 * and consent, probes the connection with CheckInternetConnection and leaves the rest to Transfer.
 * A refusal at one stage skips those after it. Download and Transfer end by passing true or false
 * to the completion, and a label with nothing left to fetch counts as true.
 */
namespace Nookery.Game;

// One download, from the checks before it to its end. Every way out calls its completion once.
public sealed partial class ContentDownloadManager
{
    const float Megabyte = 1 << 20;
    const float ProbeSeconds = 5;
    const float DownloadSeconds = 60;

    public static long GetAvailableStorageAndroid() => Device.Current.FreeStorageBytes;

    /// <summary>
    /// Anything that is neither None nor Mobile is reported as wifi.
    /// </summary>
    public static void LogTypeDataNetwork()
    {
        if (Device.Current.Reachability != Reachability.None)
            Report(Device.Current.Reachability == Reachability.Mobile ? "cdm_data_network" : "cdm_wifi");
    }

    /// <summary>Asks a small web page whether the connection works. Without an address for one, it is taken to.</summary>
    public IEnumerator<Wait> CheckInternetConnection(Action<bool> cb)
    {
        if (BuildSettings.Get(Setting.ProbeAddress) is not { } url)
        {
            cb(true);
            yield break;
        }

        // The request gives up a little later than the wait, so that a slow answer is not taken for a refusal.
        var probe = Web.Send(new(url, TimeoutSeconds: ProbeSeconds + 1));
        // Counts real time frame by frame, so the wait ends with the answer or after about 5
        // seconds, whichever comes first.
        for (var seconds = 0f; !probe.IsCompleted && seconds <= ProbeSeconds; seconds += Time.RealDelta)
            yield return Wait.Frame;

        // Result is read only once the task has completed, since reading it earlier would block
        // the frame. Null therefore stands for a time-out.
        var answer = probe.IsCompleted ? probe.Result : null;
        if (answer is null)
        {
            notificationUI.Show(Languages.Get("download_weak"));
            Report("cdm_fall_no_internet_timeout");
            Log.Info("Timeout - No internet connection");
        }
        else if (answer.Error is not null)
        {
            notificationUI.Show(Languages.Get("download_failed"));
            Report("cdm_fall_no_internet");
            Log.Info("No internet connection");
        }
        else
        {
            Log.Info("Internet connection required");
        }

        // A null answer fails this pattern as well, so only an answer without an error gives true.
        cb(answer is { Error: null });
    }

    static void Report(string name) => FIRhelper.logEvent(name);

    /// <summary>
    /// isAskedFor tells whether a player is waiting. It decides only whether a missing connection
    /// is shown in a panel.
    /// </summary>
    IEnumerator<Wait> Download(string label, Action<float>? progress, Action<bool> complete, bool isAskedFor)
    {
        if (Content.Source is Bundles bundles && !bundles.Named(label).Any())
        {
            Report("cdm_fall_get_download");
            Log.Error($"CDM: Failed to get download size for '{label}'.");
            complete(false);
            yield break;
        }

        var bytes = Content.DownloadSize(label);
        if (bytes < 1)
        {
            Report("cdm_bundle_downloaded");
            DebugSystem.Log("CDM: Bundle Downloaded.");
            complete(true);
            yield break;
        }

        DebugSystem.Log($"CDM: Download size for '{label}': {bytes / Megabyte:F2} MB");
        // Null means not answered yet. AskLeave may answer within the call or only when a panel is
        // closed, so the wait below is needed just for the second case.
        bool? mayGoOn = null;
        AskLeave(bytes, isAskedFor, answer => mayGoOn = answer);
        if (mayGoOn is null)
            yield return Wait.Until(() => mayGoOn is not null);

        // The probe's answer overwrites the leave in the same variable. CheckInternetConnection
        // calls back before it ends, so the value is settled when the wait is over.
        if (mayGoOn is true)
        {
            LogTypeDataNetwork();
            yield return Wait.For(Run(CheckInternetConnection(answer => mayGoOn = answer)));
        }

        // Transfer takes over the completion and calls it itself. Calling it here after the
        // transfer too would answer the caller twice.
        if (mayGoOn is true)
            yield return Wait.For(Run(Transfer(label, bytes / Megabyte, progress, complete)));
        else
            complete(false);
    }

    // The disk, the kind of network and, on mobile data, the player must all allow it.
    void AskLeave(long bytes, bool isAskedFor, Action<bool> answer)
    {
        var megabytes = bytes / Megabyte;
        // The order matters: a full disk is reported before the network is looked at. Free space
        // equal to the size is enough.
        if (GetAvailableStorageAndroid() < bytes)
        {
            Report("cdm_fall_storage_overflow");
            Log.Error($"CDM: Not enough storage space available for download. Required: {megabytes:F2} MB");
            notificationUI.Show(Languages.Get("download_no_space", megabytes));
            answer(false);
        }
        else if (Device.Current.Reachability == Reachability.None)
        {
            Report("cdm_fall_no_internet");
            DebugSystem.Log("CDM: No internet connection.");
            // With a waiting player the refusal comes only when the panel is closed; a background
            // download is refused at once and in silence.
            if (isAskedFor)
                noInternetUI.Show(() => answer(false));
            else
                answer(false);
        }
        else if (Device.Current.Reachability == Reachability.Mobile)
        {
            // isAskedFor is not consulted here, so a background download that meets mobile data
            // asks as well.
            confirmDownloadUI.Show(Languages.Get("download_ask", megabytes), answer);
        }
        else
        {
            answer(true);
        }
    }

    IEnumerator<Wait> Transfer(string label, float megabytes, Action<float>? progress, Action<bool> complete)
    {
        var download = Content.Download(label);
        // The 60 seconds cover the whole transfer, not the time since the last progress.
        for (var seconds = 0f; !download.Finished.IsCompleted && seconds < DownloadSeconds; seconds += Time.RealDelta)
        {
            // Switched on in every frame, because another transfer that has just ended hides the
            // holder a second after its completion.
            downloadHolder.SetActive(true);
            fillDownloadImg.fill = download.Progress;
            downloadText.text = $"{download.Progress * megabytes:00}MB/{megabytes:00}MB";
            progress?.Invoke(download.Progress);
            yield return Wait.Frame;
        }

        // Success is tested before Result is read, because Result throws for a failed or cancelled
        // task. A task that ran through but returned false is a failure too.
        var hasSucceeded = download.Finished is { IsCompletedSuccessfully: true, Result: true };
        if (hasSucceeded)
        {
            DebugSystem.Log($"CDM: Downloaded {label} assets.");
            Report("cdm_complete");
        }
        else if (download.Finished.IsCompleted)
        {
            Log.Error($"CDM: Failed to download {label} dependencies.");
            Report("cdm_failed");
        }
        else
        {
            download.Cancel();
            Log.Info("Timeout - Download taking too long");
            Report("cdm_fall_download_timeout");
        }

        fillDownloadImg.fill = 1;
        downloadText.text = Languages.Get(hasSucceeded ? "download_complete" : "download_failed_short");
        if (!hasSucceeded)
            notificationUI.Show(Languages.Get("download_failed"));
        // The caller goes on at once, while the closing text stays for another second. This
        // coroutine ends only after that second, and so does a Download that waits for it.
        complete(hasSucceeded);

        yield return Wait.Seconds(1);
        downloadHolder.SetActive(false);
    }
}
