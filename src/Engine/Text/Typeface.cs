using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Nookery.Engine;

/// <summary>One font file, opened for shaping and for drawing.</summary>
sealed class Typeface
{
    readonly SKTypeface outlines;

    public Typeface(SKTypeface outlines)
    {
        this.outlines = outlines;

        using var blob = outlines.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        UnitsPerEm = outlines.UnitsPerEm;
        Shaper = new Font(face);
        Shaper.SetScale(UnitsPerEm, UnitsPerEm);
        Shaper.SetFunctionsOpenType();
    }

    public int UnitsPerEm { get; }

    public Font Shaper { get; }

    public bool Has(int character) => Shaper.TryGetNominalGlyph(character, out _);

    /// <summary>The shape of a glyph at a size in pixels, y down, or null where it has none.</summary>
    public SKPath? PathOf(ushort glyph, float size)
    {
        using var font = new SKFont(outlines, size) { Hinting = SKFontHinting.None, Subpixel = true };
        return font.GetGlyphPath(glyph);
    }
}
