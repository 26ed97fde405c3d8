using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>
/// The picture behind a room. Its outermost pixels are drawn out far beyond it, so that no screen ever sees past its edge.
/// Above and below they first melt together in a hem, or a tall screen would show each flower on the edge as a stripe.
/// </summary>
static class Backdrop
{
    const float Reach = 4000;
    const int Rim = 2;

    // A hem's rows in the texture, and how high they are drawn.
    const int HemRows = 32;
    const float HemLength = 200;

    // In the drawing's pixels. Beyond the picture, a line that is narrower soon fades out, such as a rope; a dot ends with the picture.
    const int Speck = 20;

    public static XElement Write(ImportJob job, Cutout picture, int order)
    {
        var key = job.Beside("backdrop");
        using var image = SKImage.FromPixelCopy(Cutout.Format(picture.Width, picture.Height + 2 * HemRows), WithHems(picture));
        job.Write(key, "png", AtlasPage.ToPng(image.PeekPixels()));

        var obj = Xml.Object("backdrop");
        foreach (var (x, y) in from y in Enumerable.Range(-2, 5) from x in Enumerable.Range(-1, 3) select (x, y))
        {
            var (left, width, across, middleX) = Piece(x, picture.Width, picture.Size.X);
            var (top, height, down, middleY) = Band(y, picture.Height, picture.Size.Y);
            var pieceKey = $"{key}/{x + 1}{y + 2}";
            job.Write(pieceKey, "sprite", Sprite.Write(key, new(left, top, width, height), picture.Density, new(0.5f), default, []));

            var name = (x, y) == (0, 0) ? "picture" : $"piece{x + 1}{y + 2}";
            obj.Add(Xml.Object(name, ("position", new Vector2(middleX, -middleY) / Maths.PixelsPerUnit)).With(
                Xml.Make(nameof(SpriteRenderer), ("sprite", pieceKey), ("size", new Vector2(across, down)), ("sortingOrder", order))));
        }

        return obj;
    }

    // Each row of a hem is blurred a little more than the one before, and has less left of thin lines.
    static byte[] WithHems(Cutout picture)
    {
        var stride = picture.Width * 4;
        var bytes = new byte[stride * (picture.Height + 2 * HemRows)];
        MemoryMarshal.AsBytes(picture.Pixels).CopyTo(bytes.AsSpan(HemRows * stride));

        var speck = (int)(picture.Density * Speck);
        var clean = new byte[stride];
        foreach (var (edge, outwards) in (ReadOnlySpan<(int, int)>)[(HemRows + Rim, -1), (HemRows + picture.Height - Rim - 1, 1)])
        {
            var last = bytes.AsSpan(edge * stride, stride).ToArray().AsSpan();
            DropSpecks(last, clean, speck);

            // A line is there further inside as well, but a dot is not.
            var inside = bytes.AsSpan((edge - outwards * speck) * stride, stride);
            for (var i = 0; i < stride; i++)
                last[i] = Math.Clamp(inside[i], Math.Min(last[i], clean[i]), Math.Max(last[i], clean[i]));

            for (var step = 1; step <= HemRows + Rim; step++)
            {
                var row = bytes.AsSpan((edge + outwards * step) * stride, stride);
                var radius = (int)(picture.Density * step * step / 6);
                Blur(last, row, radius);
                Blur(clean, clean, radius);
                for (var i = 0; i < stride; i++)
                    row[i] = (byte)MathF.Round(row[i] + (clean[i] - row[i]) / 3f);
                last = row;
            }
        }

        return bytes;
    }

    /// <summary>Gives each pixel the middle value of those around it, which keeps the edges of all that is wide enough.</summary>
    static void DropSpecks(ReadOnlySpan<byte> from, Span<byte> to, int radius)
    {
        var around = new List<byte>();
        for (var i = 0; i < from.Length; i++)
        {
            around.Clear();
            for (var j = Math.Max(i % 4, i - 4 * radius); j < Math.Min(from.Length, i + 4 * radius + 1); j += 4)
                around.Add(from[j]);

            around.Sort();
            to[i] = around[around.Count / 2];
        }
    }

    /// <summary>Both may be the same row.</summary>
    static void Blur(ReadOnlySpan<byte> from, Span<byte> to, int radius)
    {
        var width = from.Length / 4;
        var sums = new int[width + 1];
        for (var channel = 0; channel < 4; channel++)
        {
            for (var x = 0; x < width; x++)
                sums[x + 1] = sums[x] + from[4 * x + channel];

            for (var x = 0; x < width; x++)
            {
                var (first, end) = (Math.Max(0, x - radius), Math.Min(width, x + radius + 1));
                to[4 * x + channel] = (byte)MathF.Round((float)(sums[end] - sums[first]) / (end - first));
            }
        }
    }

    // As Piece, from top to bottom: the picture is 0, its hems are 1 and -1, and their last rows are drawn out in 2 and -2.
    static (float From, float Pixels, float Length, float Middle) Band(int band, int pixels, float length)
    {
        var (top, height, drawn, _) = Piece(0, pixels, length);
        var side = Math.Sign(band);
        return Math.Abs(band) switch
        {
            0 => (HemRows + top, height, drawn, 0),
            1 => (side < 0 ? top : HemRows + top + height, HemRows, HemLength, side * (drawn + HemLength) / 2),
            _ => (side < 0 ? top : 2 * HemRows + top + height, 0.01f, Reach, side * (drawn / 2 + HemLength + Reach / 2)),
        };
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
