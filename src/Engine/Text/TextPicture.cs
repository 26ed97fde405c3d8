/*
 * Keeps one entry per visible glyph, holding its plain and its outlined rectangle, so that a text
 * that stays the same is not placed again each frame. Follow must run before the draw methods,
 * which only read the list it fills. Position and text colour come in with each draw call, so
 * changing them alone rebuilds nothing.
 */
using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>The rectangles that show a laid-out text, kept from frame to frame.</summary>
sealed class TextPicture
{
    readonly List<Letter> letters = [];
    (int Layout, Rect Box, Alignment Align, int PaintedSize, float Outline, int Atlas) madeFor;

    /// <summary>Does nothing when nothing has changed. The outline is in ems.</summary>
    public void Follow(ShapedText shaped, TextLayout layout, Rect box, Alignment align, int paintedSize, float outline)
    {
        // The layout's version also covers new words or style, because a new shaping makes the
        // layout arrange anew.
        var wanted = (layout.Version, box, align, paintedSize, outline, GlyphAtlas.Generation);
        if (madeFor == wanted)
            return;

        madeFor = wanted;
        letters.Clear();
        for (var line = 0; line < layout.Lines.Length; line++)
        {
            var pen = layout.OriginOf(line, box, align);
            foreach (var glyph in shaped.Glyphs[layout.Lines[line].Start..layout.Lines[line].End])
            {
                // The offset shifts this glyph alone, while the advance moves the pen for those
                // after it: 0.5 em at size 44 is 22 pixels.
                var origin = pen + glyph.Offset * layout.Size;
                pen.X += glyph.Advance * layout.Size;
                // A line break stays in its line's glyph range but must not be drawn.
                if (char.IsControl(shaped.Characters[glyph.Character]))
                    continue;

                var face = GlyphAtlas.Get(glyph, paintedSize, 0);
                var grown = GlyphAtlas.Get(glyph, paintedSize, Math.Max(0, outline));
                if (face.Texture is not null)
                    letters.Add(new(Placed(face, origin, layout.Size), Placed(grown, origin, layout.Size), glyph.Color));
            }
        }
    }

    public void DrawOutlines(DrawList list, in Matrix4x4 toWorld, Color color, in Look look)
    {
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
            list.Quad(letter.Grown.Texture, letter.Grown.Area, letter.Grown.Uv, toWorld, color, look);
    }

    public void DrawLetters(DrawList list, in Matrix4x4 toWorld, Color color, in Look look)
    {
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
        {
            // A tag replaces the colour but still fades with the text: alpha 0.5 in both gives
            // 0.25.
            var shown = letter.Color is { } tagged ? tagged.WithAlpha(tagged.A * color.A) : color;
            list.Quad(letter.Face.Texture, letter.Face.Area, letter.Face.Uv, toWorld, shown, look);
        }
    }

    static GlyphPicture Placed(GlyphPicture picture, Vector2 origin, float size) =>
        picture with { Area = new(origin + picture.Area.Min * size, picture.Area.Size * size) };

    readonly record struct Letter(GlyphPicture Face, GlyphPicture Grown, Color? Color);
}
