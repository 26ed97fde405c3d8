/*
 * Arranges cutouts on as few large pictures as a simple shelf method gives, and paints them as
 * PNG. Pack sets aside those that need a page of their own and calls Fill until the rest are
 * placed. Places holds the corner of each cutout itself, without its padding, and ToPng relies on
 * that to paint the repeated edges around it.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>One picture of an atlas, and where each cutout lies in it.</summary>
sealed class AtlasPage
{
    const int MaxSide = 2048;

    /// <summary>Each cutout's edge is repeated this far, so that smoothing never pulls in a neighbour.</summary>
    const int Padding = 4;

    readonly Dictionary<Cutout, SKPointI> places = [];

    public int Width { get; private set; }

    public int Height { get; private set; }

    public IReadOnlyDictionary<Cutout, SKPointI> Places => places;

    /// <summary>Lays cutouts on shelves, the tallest first. A large or lone one gets a page of exactly its size.</summary>
    public static List<AtlasPage> Pack(IReadOnlyCollection<Cutout> cutouts)
    {
        // With these constants, a side over 2040 or more than 1398101 pixels means a page alone.
        bool StandsAlone(Cutout cutout) =>
            cutouts.Count == 1 || Math.Max(cutout.Width, cutout.Height) > MaxSide - 2 * Padding
            || cutout.Pixels.Length > MaxSide * MaxSide / 3;

        List<AtlasPage> pages = [];
        var waiting = cutouts.Where(cutout => !StandsAlone(cutout)).OrderByDescending(cutout => cutout.Height).ToList();
        // Fill removes what it places. A waiting cutout with its padding is at most 2048 each way,
        // so an empty page takes at least one and the loop ends.
        while (waiting.Count > 0)
            pages.Add(Fill(waiting));

        foreach (var cutout in cutouts.Where(StandsAlone))
            pages.Add(new AtlasPage { Width = cutout.Width, Height = cutout.Height, places = { [cutout] = SKPointI.Empty } });

        return pages;
    }

    public byte[] ToPng()
    {
        using var bitmap = new SKBitmap(Cutout.Format(Width, Height));
        var page = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        page.Clear();

        foreach (var (cutout, at) in places)
        {
            // Only a lone cutout lies at the origin, since Fill shifts the others by the padding.
            var padding = at.IsEmpty ? 0 : Padding;
            for (var y = -padding; y < cutout.Height + padding; y++)
            {
                // Rows above and below the cutout are clamped to its first and last, which repeats
                // those edges.
                var from = cutout.Pixels.Slice(Math.Clamp(y, 0, cutout.Height - 1) * cutout.Width, cutout.Width);
                var to = page.Slice((at.Y + y) * Width + at.X - padding, cutout.Width + 2 * padding);
                to[..padding].Fill(from[0]);
                from.CopyTo(to[padding..]);
                to[^padding..].Fill(from[^1]);
            }
        }

        return ToPng(bitmap.PeekPixels());
    }

    /// <summary>
    /// Takes ownership of the pixels and disposes them.
    /// </summary>
    public static byte[] ToPng(SKPixmap pixels)
    {
        // Squeezing harder would take most of a build's time for a fifth of the size.
        using (pixels)
        using (var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))!)
            return png.ToArray();
    }

    static AtlasPage Fill(List<Cutout> waiting)
    {
        var area = waiting.Sum(cutout => (long)(cutout.Width + 2 * Padding) * (cutout.Height + 2 * Padding));
        // Aims at a roughly square page. Four cutouts of 92 × 92 take 100 × 100 each with padding:
        // the area is 40000, its root 200 and the limit about 230, so two fit on a shelf and the
        // page becomes 200 × 200.
        var limit = Math.Clamp((int)(Math.Sqrt(area) * 1.15), waiting.Max(cutout => cutout.Width) + 2 * Padding, MaxSide);
        var page = new AtlasPage();
        List<SKPointI> shelfEnds = [];

        foreach (var cutout in waiting)
        {
            var (width, height) = (cutout.Width + 2 * Padding, cutout.Height + 2 * Padding);
            // The first cutout sets a shelf's height. As they come tallest first, later ones are
            // never too high for it.
            var shelf = shelfEnds.FindIndex(end => end.X + width <= limit);
            if (shelf < 0)
            {
                // A lower cutout further on may still fit, so the search goes on; this one waits
                // for the next page.
                if (page.Height + height > MaxSide)
                    continue;

                shelf = shelfEnds.Count;
                shelfEnds.Add(new SKPointI(0, page.Height));
                page.Height += height;
            }

            page.places[cutout] = shelfEnds[shelf] + new SKPointI(Padding, Padding);
            shelfEnds[shelf] += new SKPointI(width, 0);
            page.Width = Math.Max(page.Width, shelfEnds[shelf].X);
        }

        waiting.RemoveAll(page.places.ContainsKey);
        return page;
    }
}
