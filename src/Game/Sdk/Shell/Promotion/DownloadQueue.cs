namespace Nookery.Game;

/// <summary>Fetches files from the web one at a time, in the order in which they were asked for.</summary>
public sealed class DownloadQueue
{
    const int LargestBytes = 16 << 20;

    [Shared]
    static readonly Lazy<HttpClient> client =
        new(() => new() { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = LargestBytes });

    readonly Queue<(string Url, string Path, bool IsCache, Action<int>? Answer)> listLoad = [];
    bool isloading;

    /// <summary>Brings the bytes of an address, or throws.</summary>
    public static Func<Uri, Task<byte[]>> Fetch { get; set; } = uri => Background.RunAsync(() => client.Value.GetByteArrayAsync(uri));

    /// <summary>A file of the cache that is there already is not fetched again.</summary>
    public void Add(string url, string path, bool isCache, Action<int>? answer)
    {
        if (isCache && File.Exists(path))
        {
            answer?.Invoke(1);
            return;
        }

        listLoad.Enqueue((url, path, isCache, answer));
        if (!isloading)
            Work().Forget();
    }

    static async Task<bool> Download(string url, string path)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return false;

        try
        {
            var bytes = await Fetch(uri);
            DownLoadUtil.checkDirecCache();
            DataFolder.Replace(path, bytes);
            return true;
        }
        catch (Exception error)
            when (error is HttpRequestException or OperationCanceledException or IOException or UnauthorizedAccessException)
        {
            Log.Warning("tesskit: DownLoadUtil err=" + error.Message);
            return false;
        }
    }

    async Task Work()
    {
        isloading = true;
        while (listLoad.TryDequeue(out var next))
        {
            // An earlier request may have brought the same file meanwhile.
            var isThere = (next.IsCache && File.Exists(next.Path)) || await Download(next.Url, next.Path);
            Log.Guard(next.Answer, isThere ? 1 : -1);
        }

        isloading = false;
    }
}
