using System.Security.Cryptography;
using System.Text;

namespace Nookery.Game;

/// <summary>Fetches files from the web into the cache folder, once for each address.</summary>
public static class DownLoadUtil
{
    const int LargestBytes = 16 << 20;

    [Shared]
    static readonly Lazy<HttpClient> client =
        new(() => new() { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = LargestBytes });

    public static string pathCache() => DataFolder.PathOf("caches");

    /// <summary>Where the file of an address lies. Its name is a digest, so no address can lead out of the folder.</summary>
    public static string PathOf(string url) =>
        Path.Combine(pathCache(), Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url))));

    /// <summary><paramref name="cb"/> hears 1 when the file is in place and -1 when it could not be had.</summary>
    public static void downloadImg(string url, Action<int>? cb = null) => Download(url, cb).Forget();

    /// <inheritdoc cref="downloadImg"/>
    public static void downloadText(string url, Action<int>? cb = null) => Download(url, cb).Forget();

    static async Task Download(string url, Action<int>? cb)
    {
        var path = PathOf(url);
        if (!File.Exists(path) && Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
        {
            try
            {
                var bytes = await Background.RunAsync(() => client.Value.GetByteArrayAsync(uri));
                Directory.CreateDirectory(pathCache());
                DataFolder.Replace(path, bytes);
            }
            catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException)
            {
                Log.Warning("tesskit: DownLoadUtil err=" + error.Message);
            }
        }

        cb?.Invoke(File.Exists(path) ? 1 : -1);
    }
}
