using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>
/// The picture behind a room. Its outermost pixels are drawn out far beyond it, so that no screen ever sees past its edge.
/// </summary>
static class Backdrop
{
    const float Reach = 4000;
    const int Rim = 2;

    public static XElement Write(ImportJob job, Cutout picture, int order)
    {
        var key = job.Beside("backdrop");
        using var image = picture.ToImage();
        job.Write(key, "png", AtlasPage.ToPng(image.PeekPixels()));

        var obj = Xml.Object("backdrop");
        foreach (var (x, y) in from y in Enumerable.Range(-1, 3) from x in Enumerable.Range(-1, 3) select (x, y))
        {
            var (left, width, across, middleX) = Piece(x, picture.Width, picture.Size.X);
            var (top, height, down, middleY) = Piece(y, picture.Height, picture.Size.Y);
            var pieceKey = $"{key}/{x + 1}{y + 1}";
            job.Write(pieceKey, "sprite", Sprite.Write(key, new(left, top, width, height), picture.Density, new(0.5f), default, []));
            obj.Add(Xml.Object($"piece{x + 1}{y + 1}", ("position", new Vector2(middleX, -middleY) / Maths.PixelsPerUnit)).With(
                Xml.Make(nameof(SpriteRenderer), ("sprite", pieceKey), ("size", new Vector2(across, down)), ("sortingOrder", order))));
        }

        return obj;
    }

    // Along one axis: which pixels a piece shows, how long it is drawn and where its middle lies. An outer piece shows a
    // sliver from the middle of one pixel, so that filtering never reaches past the picture.
    static (float From, float Pixels, float Length, float Middle) Piece(int side, int pixels, float length) => side == 0
        ? (Rim, pixels - 2 * Rim, length * (pixels - 2 * Rim) / pixels, 0)
        : (side < 0 ? Rim + 0.5f : pixels - Rim - 0.5f, 0.01f, Reach, side * (length * (pixels - 2 * Rim) / pixels + Reach) / 2);

    /// <summary>Fills a preview with a part of a picture, given in the drawing's pixels.</summary>
    public static void DrawInto(this Cutout? picture, SKCanvas canvas, Rect part)
    {
        if (picture is null)
            return;

        using var image = picture.ToImage();
        var source = SKRect.Create(
            (part.X - picture.Corner.X) * picture.Density, (part.Y - picture.Corner.Y) * picture.Density,
            part.Width * picture.Density, part.Height * picture.Density);
        canvas.DrawImage(image, source, canvas.DeviceClipBounds, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
