namespace Nookery.Game;

/// <summary>Fetches files from the web: into the cache folder, once for each address, or anew to a path that is given.</summary>
public static class DownLoadUtil
{
    // The kinds of file.
    public const int TextData = 0;
    public const int ImageData = 1;

    static readonly DownloadQueue queue = new();

    public static string pathCache() => DataFolder.PathOf("caches");

    public static void checkDirecCache() => Directory.CreateDirectory(pathCache());

    /// <summary>Where the file of an address lies.</summary>
    public static string PathOf(string url, int typeData) => Path.Combine(pathCache(), ImageLoader.url2nameData(url, typeData));

    /// <summary><paramref name="cb"/> hears 1 when the file is in place and -1 when it could not be had.</summary>
    public static void downloadImg(string url, string? path = null, Action<int>? cb = null) => Download(url, path, ImageData, cb);

    /// <inheritdoc cref="downloadImg"/>
    public static void downloadText(string url, string? path = null, Action<int>? cb = null) => Download(url, path, TextData, cb);

    static void Download(string url, string? path, int typeData, Action<int>? cb)
    {
        if (path is { Length: > 2 })
            queue.Add(url, path, isCache: false, cb);
        else
            queue.Add(url, PathOf(url, typeData), isCache: true, cb);
    }
}
