using System.Security.Cryptography;
using System.Text;

namespace Nookery.Game;

/// <summary>Fetches files from the web: into the cache folder, once for each address, or anew to a path that is given.</summary>
public static class DownLoadUtil
{
    static readonly DownloadQueue queue = new();

    public static string pathCache() => DataFolder.PathOf("caches");

    public static void checkDirecCache() => Directory.CreateDirectory(pathCache());

    /// <summary>Where the file of an address lies. Its name is a digest, so no address can lead out of the folder.</summary>
    public static string PathOf(string url) =>
        Path.Combine(pathCache(), Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url))));

    /// <summary><paramref name="cb"/> hears 1 when the file is in place and -1 when it could not be had.</summary>
    public static void downloadImg(string url, string? path = null, Action<int>? cb = null) =>
        queue.Add(url, path?.Length > 2 ? path : null, cb);

    /// <inheritdoc cref="downloadImg"/>
    public static void downloadText(string url, string? path = null, Action<int>? cb = null) => downloadImg(url, path, cb);
}
