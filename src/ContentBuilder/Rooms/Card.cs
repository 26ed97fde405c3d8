/*
 * Lets the caller paint one 800 by 600 picture, then stores it under a single key as PNG and
 * sprite.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The picture by which a menu shows a level.</summary>
static class Card
{
    public static readonly SKSizeI Size = new(800, 600);

    public static void Write(ImportJob job, string key, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(Cutout.Format(Size.Width, Size.Height));
        // The canvas is closed before the pixels are read.
        using (var canvas = new SKCanvas(bitmap))
            draw(canvas);

        job.Write(key, "png", AtlasPage.ToPng(bitmap.PeekPixels()));
        job.Write(key, "sprite", Sprite.Write(key, new(0, 0, bitmap.Width, bitmap.Height), 1, new(0.5f), default, []));
    }
}
