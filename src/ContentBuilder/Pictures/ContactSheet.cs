/*
 * Places are worked out in a first pass that tracks the furthest right and bottom edges, so the
 * surface can be created at its final size before a second pass draws on it. Both passes follow
 * the order of the list. A lone picture gets no gap and no caption, which leaves just its scaled
 * image.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>A picture and what it shows.</summary>
public sealed record Picture(string Caption, SKImage Image);

/// <summary>Lays pictures out in rows, each above its caption; a single one stays as it is.</summary>
static class ContactSheet
{
    const int Gap = 16;
    const int CaptionHeight = 28;

    public static SKImage Compose(IReadOnlyList<Picture> pictures, PictureOptions options)
    {
        using var font = new SKFont(SKTypeface.Default, 18);
        using var ink = new SKPaint { Color = options.Backdrop.Green < 110 ? SKColors.White : SKColors.Black, IsAntialias = true };
        var (gap, captionHeight) = pictures.Count == 1 ? (0, 0) : (Gap, CaptionHeight);

        var sizes = pictures.Select(each => new SKSize(each.Image.Width * options.Scale, each.Image.Height * options.Scale)).ToList();
        // The root of the summed cell areas is the side of a square sheet, and 1.5 widens it: four
        // 100×56 pictures take 4 × 116 × 100 = 46400, so rows aim at about 323.
        var rowWidth = 1.5f * MathF.Sqrt(sizes.Sum(size => (Math.Max(size.Width, 100) + gap) * (size.Height + gap + captionHeight)));
        List<SKRect> places = [];
        var (x, y, right, bottom) = ((float)gap, (float)gap, 0f, 0f);

        for (var i = 0; i < pictures.Count; i++)
        {
            // Without a column count, a picture may overhang the row width by up to half its own;
            // a new row starts below everything placed so far.
            if (i > 0 && (options.Columns is { } columns ? i % columns == 0 : x + sizes[i].Width / 2 > rowWidth))
                (x, y) = (gap, bottom);

            places.Add(SKRect.Create(new SKPoint(x, y), sizes[i]));
            // A caption wider than its picture pushes the next picture along, so neighbouring
            // captions do not overlap.
            x += MathF.Ceiling(Math.Max(sizes[i].Width, gap == 0 ? 0 : font.MeasureText(pictures[i].Caption))) + gap;
            right = Math.Max(right, x);
            bottom = Math.Max(bottom, y + MathF.Ceiling(sizes[i].Height) + captionHeight + gap);
        }

        using var surface = SKSurface.Create(Cutout.Format((int)right, (int)bottom));
        surface.Canvas.Clear(options.Backdrop);
        foreach (var (picture, place) in pictures.Zip(places))
        {
            surface.Canvas.DrawImage(picture.Image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            if (pictures.Count > 1)
                surface.Canvas.DrawText(picture.Caption, place.Left, place.Bottom + 22, SKTextAlign.Left, font, ink);
        }

        return surface.Snapshot();
    }
}
