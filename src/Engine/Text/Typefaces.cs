using System.Collections.Concurrent;
using SkiaSharp;

namespace Nookery.Engine;

/// <summary>How heavy letters are: semi-bold for sentences, bold for labels, extra-bold for headlines and numbers.</summary>
public enum FontWeight
{
    SemiBold = 600,
    Bold = 700,
    ExtraBold = 800,
}

/// <summary>Finds the typeface for a character: the family asked for, else the shipped one, else one of the system's.</summary>
static class Typefaces
{
    // Left to itself the system may offer a serif face. These suit the shipped one on Linux, Windows and macOS.
    [Shared]
    static readonly string[] Companions =
        ["Noto Sans Thai", "Noto Sans Devanagari", "Leelawadee UI", "Nirmala UI", "Thonburi", "Kohinoor Devanagari"];

    [Shared]
    static readonly ConcurrentDictionary<(string? Family, FontWeight Weight, int Character), Typeface> Chosen = new();

    [Shared]
    static readonly Dictionary<(string Family, int Weight), Typeface> Opened = [];

    public static Typeface For(int character, FontWeight weight, string? family)
    {
        if (Chosen.TryGetValue((family, weight, character), out var typeface))
            return typeface;

        lock (Opened)
            return Chosen[(family, weight, character)] = Choose(character, weight, family);
    }

    static Typeface Choose(int character, FontWeight weight, string? family)
    {
        using var style = new SKFontStyle((int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        if (!string.IsNullOrEmpty(family) && Installed(family, style) is { } wanted && wanted.Has(character))
            return wanted;

        var shipped = Shipped(weight);
        if (shipped.Has(character))
            return shipped;

        foreach (var name in Companions)
        {
            if (Installed(name, style) is { } companion && companion.Has(character))
                return companion;
        }

        if (Open(SKFontManager.Default.MatchCharacter(null, style, null, character)) is { } any)
            return any;

        Log.Warning($"No font on this system has the character U+{character:X4}.");
        return shipped;
    }

    static Typeface Shipped(FontWeight weight)
    {
        if (Opened.TryGetValue(("", (int)weight), out var typeface))
            return typeface;

        using var file = typeof(Typefaces).Assembly.GetManifestResourceStream($"OpenSans-{weight}.ttf")!;
        using var data = SKData.Create(file);
        return Opened[("", (int)weight)] = new Typeface(SKTypeface.FromData(data));
    }

    static Typeface? Installed(string family, SKFontStyle style) => Open(SKFontManager.Default.MatchFamily(family, style));

    static Typeface? Open(SKTypeface? found)
    {
        if (found is null || found.GlyphCount == 0)
            return null;

        var name = (found.FamilyName, found.FontWeight);
        if (!Opened.TryGetValue(name, out var typeface))
            Opened[name] = typeface = new Typeface(found);

        return typeface;
    }
}
