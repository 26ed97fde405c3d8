using System.Runtime.InteropServices;
using SkiaSharp;

namespace Nookery.Engine;

/// <summary>
/// A picture: premultiplied RGBA pixels, top row first. One from the content is decoded only when its pixels are asked for.
/// </summary>
[AssetKind("png")]
public sealed class Texture : Asset
{
    byte[]? encoded;
    uint[]? pixels;

    /// <summary>A clear picture to be filled at run time, or for a camera to draw into.</summary>
    public Texture(int width, int height) => (Width, Height) = (width, height);

    Texture(byte[] png)
    {
        var size = SKBitmap.DecodeBounds(png);
        if (size.IsEmpty)
            throw new InvalidDataException("not a picture");
        (Width, Height, encoded) = (size.Width, size.Height, png);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Red is in the lowest byte. Call <see cref="MarkChanged()"/> after writing.</summary>
    public uint[] Pixels => pixels ??= Decode();

    /// <summary>Rises with every change, so that a painter knows when to upload again.</summary>
    public int Version { get; private set; }

    /// <summary>The pixels changed since a painter last took them.</summary>
    public Rect ChangedArea { get; private set; }

    public static Texture Read(byte[] png) => new(png);

    public void MarkChanged() => MarkChanged(new(0, 0, Width, Height));

    public void MarkChanged(Rect area)
    {
        ChangedArea = ChangedArea.IsEmpty ? area : ChangedArea.Union(area);
        Version++;
    }

    /// <summary>A painter has uploaded the picture. Pixels that can be decoded again need not stay in memory.</summary>
    public void MarkUploaded()
    {
        ChangedArea = default;
        if (encoded is not null && Version == 0)
            pixels = null;
    }

    public byte[] ToPng()
    {
        using var image = SKImage.FromPixelCopy(Format, MemoryMarshal.AsBytes(Pixels.AsSpan()));
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    SKImageInfo Format => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    uint[] Decode()
    {
        var decoded = new uint[Width * Height];
        if (encoded is null)
            return decoded;

        using var bitmap = SKBitmap.Decode(encoded, Format);
        if (bitmap is null)
        {
            Log.Error($"The picture \"{Key}\" is damaged.");
            encoded = null;
        }

        bitmap?.GetPixelSpan().CopyTo(MemoryMarshal.AsBytes(decoded.AsSpan()));
        return decoded;
    }
}
