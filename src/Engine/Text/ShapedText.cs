using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Nookery.Engine;

/// <summary>A glyph of a shaped text, measured in ems; <c>Character</c> is the first of the characters that it shows.</summary>
readonly record struct Glyph(Typeface Typeface, ushort Id, int Character, float Advance, Vector2 Offset, Color? Color, bool MayStartLine);

/// <summary>A text turned into glyphs. It is measured in ems, so trying another size or box needs no new shaping.</summary>
sealed class ShapedText
{
    // The content builder shapes on many threads.
    [Shared]
    static readonly ThreadLocal<HarfBuzzSharp.Buffer> Buffers = new(() => new HarfBuzzSharp.Buffer());

    readonly List<char> characters = [];
    readonly List<Color?> colors = [];
    readonly List<Glyph> glyphs = [];

    /// <summary>The characters that are shown: without tags, with capitals applied.</summary>
    public ReadOnlySpan<char> Characters => CollectionsMarshal.AsSpan(characters);

    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);

    /// <summary>Whether marks are stacked above and below the letters, as in Hindi and Thai, which need more room between lines.</summary>
    public bool IsTall { get; private set; }

    /// <summary>Whether a character is in no font of this system.</summary>
    public bool LacksFont => glyphs.Exists(glyph => glyph.Id == 0 && !char.IsControl(characters[glyph.Character]));

    /// <summary>Rises with every shaping.</summary>
    public int Version { get; private set; }

    public void Shape(ReadOnlySpan<char> source, in TextStyle style)
    {
        Version++;
        characters.Clear();
        colors.Clear();
        glyphs.Clear();
        Markup.Strip(source, style.HasTags, characters, colors);
        ApplyCapitals(CollectionsMarshal.AsSpan(characters), style);

        var text = Characters;
        IsTall = false;

        Typeface? current = null;
        var start = 0;
        for (int i = 0, length; i < text.Length; i += length)
        {
            Rune.DecodeFromUtf16(text[i..], out var rune, out length);
            IsTall |= rune.Value is >= '\u0900' and <= '\u0E7F';
            if (current is not null && ClingsToPrevious(rune, current))
                continue;

            var typeface = Typefaces.For(Rune.IsControl(rune) ? ' ' : rune.Value, style.Weight, style.Family);
            if (current is not null && typeface != current)
            {
                ShapeRun(current, start, i - start);
                start = i;
            }

            current = typeface;
        }

        if (current is not null)
            ShapeRun(current, start, text.Length - start);
    }

    static bool ClingsToPrevious(Rune rune, Typeface previous) => Rune.GetUnicodeCategory(rune) switch
    {
        UnicodeCategory.Format => true,
        UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark => previous.Has(rune.Value),
        _ => false,
    };

    static void ApplyCapitals(Span<char> text, in TextStyle style)
    {
        if (style.Capitals == Capitals.AsWritten)
            return;

        // Turkish pairs i with İ and ı with I.
        var isTurkish = style.Language == "tr";
        for (var i = 0; i < text.Length; i++)
        {
            if (style.Capitals == Capitals.All || (i == 0 && style.Capitals != Capitals.None))
                text[i] = text[i] switch { 'i' when isTurkish => 'İ', 'ı' => 'I', var other => char.ToUpperInvariant(other) };
            else if (style.Capitals != Capitals.First)
                text[i] = text[i] switch { 'I' when isTurkish => 'ı', 'İ' => 'i', var other => char.ToLowerInvariant(other) };
        }
    }

    void ShapeRun(Typeface typeface, int start, int length)
    {
        var text = Characters;
        var buffer = Buffers.Value!;
        buffer.ClearContents();
        buffer.AddUtf16(text, start, length);
        buffer.GuessSegmentProperties();

        // Lines are broken and carets placed from left to right, the direction of all our languages.
        buffer.Direction = HarfBuzzSharp.Direction.LeftToRight;
        typeface.Shaper.Shape(buffer);

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        float em = typeface.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
        {
            var character = (int)infos[i].Cluster;
            var mayStartLine = (i == 0 || infos[i - 1].Cluster != character) && LineBreaks.AllowedBefore(text, character);
            var advance = text[character] == '\n' ? 0 : positions[i].XAdvance / em;
            var offset = new Vector2(positions[i].XOffset, positions[i].YOffset) / em;
            glyphs.Add(new Glyph(typeface, (ushort)infos[i].Codepoint, character, advance, offset, colors[character], mayStartLine));
        }
    }
}
