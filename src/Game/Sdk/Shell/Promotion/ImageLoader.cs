using System.Security.Cryptography;
using System.Text;

namespace Nookery.Game;

/// <summary>Pictures from the web, by way of the download cache. They have a queue of their own, so no large file holds them up.</summary>
public static class ImageLoader
{
    static readonly DownloadQueue queue = new();

    /// <summary>
    /// The name of an address's file in the cache, with the address's own extension or else that of its kind. The rest is a digest, so
    /// no address is too long for a name, or can lead out of the folder.
    /// </summary>
    public static string url2nameData(string url, int typeData)
    {
        var ending = url[(url.LastIndexOf('.') + 1)..];
        var extension = url.Contains('.') && ending.Length is >= 2 and <= 4 && ending.All(char.IsAsciiLetterOrDigit)
            ? ending
            : typeData switch { DownLoadUtil.TextData => "txt", DownLoadUtil.ImageData => "jpg", _ => "dat" };
        return $"{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)))}.{extension}";
    }

    public static bool IsCached(string url) => File.Exists(PathOf(url));

    /// <summary><paramref name="cb"/> gets null when the picture cannot be had or read.</summary>
    public static void loadImageTexture(string url, Action<Texture?>? cb = null) =>
        queue.Add(url, PathOf(url), isCache: true, _ => cb?.Invoke(loadTexttureFromCache(url)));

    public static Texture? loadTexttureFromCache(string url)
    {
        try
        {
            return IsCached(url) ? Texture.Read(File.ReadAllBytes(PathOf(url))) : null;
        }
        catch (Exception error)
        {
            Log.Warning($"A cached picture cannot be read: {error.Message}");

            // A hotel's sign-in page may have come in its place, and the next request should ask again.
            Log.Guard(File.Delete, PathOf(url));
            return null;
        }
    }

    public static Sprite? CreateSprite(Texture? texture) => texture is null ? null : new(texture);

    /// <summary>Puts the picture into an image, unless that is gone or no longer wants it by the time it arrives.</summary>
    public static void ShowIn(Image image, string url, Action<bool>? done = null, Func<bool>? isWanted = null) =>
        loadImageTexture(url, texture =>
        {
            var shows = texture is not null && image.Exists() && isWanted?.Invoke() != false;
            if (shows)
                image.sprite = CreateSprite(texture);
            done?.Invoke(shows);
        });

    static string PathOf(string url) => DownLoadUtil.PathOf(url, DownLoadUtil.ImageData);
}
