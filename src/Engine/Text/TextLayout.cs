using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>The glyphs from <c>Start</c> up to <c>End</c>, and their width in ems without the spaces at the end.</summary>
readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Breaks a shaped text into lines and finds the largest size at which they fit a box.</summary>
sealed class TextLayout(ShapedText shaped)
{
    const float LineHeight = 1.2f;
    const float TallLineHeight = 1.42f;
    const float CapitalHeight = 0.714f;

    // A box made exactly as large as the preferred size must fit in spite of rounding.
    const float Slack = 0.05f;

    readonly List<TextLine> lines = [];
    (int Shaping, Vector2 Box, float Size, float MinSize, bool Wrap, bool Even, float LineSpacing) arrangedFor;
    float pitch;
    bool splitsWord;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>The size of the letters, after shrinking.</summary>
    public float Size { get; private set; }

    /// <summary>Width and height of all lines together.</summary>
    public Vector2 Extent { get; private set; }

    /// <summary>Whether the lines stay within the box with no word torn apart.</summary>
    public bool Fits { get; private set; }

    /// <summary>Rises whenever the lines were arranged anew.</summary>
    public int Version { get; private set; }

    /// <summary>Does nothing when nothing has changed. With <paramref name="even"/>, wrapped lines get about the same length.</summary>
    public void Arrange(Vector2 box, float size, float minSize, bool wrap, float lineSpacing, bool even = false)
    {
        var wanted = (shaped.Version, box, size, minSize, wrap, even, lineSpacing);
        if (arrangedFor == wanted)
            return;

        arrangedFor = wanted;
        Version++;
        pitch = (shaped.IsTall ? TallLineHeight : LineHeight) * lineSpacing;
        if (!Try(size, box, wrap) && minSize > 0 && minSize < size && Try(minSize, box, wrap))
            Shrink(minSize, size, box, wrap);

        if (even && wrap && Fits && lines.Count > 1)
            EvenOut(box);
    }

    /// <summary>The point on the baseline at which a line begins.</summary>
    public Vector2 OriginOf(int line, Rect box, Alignment align)
    {
        var lean = align.FromTopLeft();
        var top = box.Max.Y - (box.Height - Extent.Y) * lean.Y;

        // Capitals are centred in their line, which is what looks centred on a button.
        var baseline = top - ((LineHeight + CapitalHeight) / 2 + line * pitch) * Size;
        return new Vector2(box.Min.X + (box.Width - lines[line].Width * Size) * lean.X, baseline);
    }

    /// <summary>The line, without width, on which a caret stands before the character at the index.</summary>
    public Rect CaretAt(int index, Rect box, Alignment align)
    {
        var line = lines.Count - 1;
        while (line > 0 && CharacterOf(lines[line].Start) > index)
            line--;

        var pen = OriginOf(line, box, align);
        for (int start = lines[line].Start, end; start < lines[line].End && CharacterOf(start) < index; start = end)
        {
            end = EndOfCluster(start, out float width);

            // The letters of a ligature share its width evenly.
            var first = CharacterOf(start);
            pen.X += width * Size * Math.Min(1, (index - first) / (float)(CharacterOf(end) - first));
        }

        return new Rect(pen.X, pen.Y - (LineHeight - CapitalHeight) / 2 * Size, 0, LineHeight * Size);
    }

    /// <summary>The caret position nearest to a point; it never parts a letter from its marks.</summary>
    public int IndexAt(Vector2 point, Rect box, Alignment align)
    {
        var middleOfFirst = OriginOf(0, box, align).Y + CapitalHeight / 2 * Size;
        var line = Math.Clamp((int)MathF.Round((middleOfFirst - point.Y) / (pitch * Size)), 0, lines.Count - 1);

        var x = OriginOf(line, box, align).X;
        for (int start = lines[line].Start, end; start < lines[line].End; start = end)
        {
            end = EndOfCluster(start, out float width);
            var endsLine = end == lines[line].End && line < lines.Count - 1;
            if (endsLine || point.X < x + width * Size / 2)
                return CharacterOf(start);

            x += width * Size;
        }

        return CharacterOf(lines[line].End);
    }

    void Shrink(float fitting, float tooLarge, Vector2 box, bool wrap)
    {
        while (tooLarge - fitting > 0.25f)
        {
            var middle = (fitting + tooLarge) / 2;
            if (Try(middle, box, wrap))
                fitting = middle;
            else
                tooLarge = middle;
        }

        Try(fitting, box, wrap);
    }

    // Narrows the box for as long as that costs no further line, so that no word is left alone in the last one.
    void EvenOut(Vector2 box)
    {
        var count = lines.Count;
        var narrower = box;
        do
        {
            box = narrower;
            narrower.X = Extent.X - 1;
        }
        while (narrower.X > 0 && Try(Size, narrower, wrap: true) && lines.Count == count);

        Try(Size, box, wrap: true);
    }

    bool Try(float size, Vector2 box, bool wrap)
    {
        Break(wrap ? (box.X + Slack) / size : float.PositiveInfinity);

        var widest = 0f;
        foreach (var line in lines)
            widest = Math.Max(widest, line.Width);

        Size = size;
        Extent = new Vector2(widest, LineHeight + (lines.Count - 1) * pitch) * size;

        // A single line needs no room for the air above and below it.
        var height = lines.Count == 1 ? size : Extent.Y;
        return Fits = !splitsWord && Extent.X <= box.X + Slack && height <= box.Y + Slack;
    }

    void Break(float limit)
    {
        lines.Clear();
        splitsWord = false;

        var start = 0;
        var hasMore = true;
        while (hasMore)
        {
            var line = NextLine(start, limit, out hasMore);
            lines.Add(line);
            start = line.End;
        }
    }

    TextLine NextLine(int start, float limit, out bool hasMore)
    {
        var glyphs = shaped.Glyphs;
        TextLine? atLastJoint = null;
        var pen = 0f;
        var width = 0f;
        hasMore = true;

        for (int i = start, end; i < glyphs.Length; i = end)
        {
            end = EndOfCluster(i, out float advance);
            var character = shaped.Characters[glyphs[i].Character];
            if (character == '\n')
                return new TextLine(start, end, width);

            if (i > start && glyphs[i].MayStartLine)
                atLastJoint = new TextLine(start, i, width);

            pen += advance;
            if (LineBreaks.IsSpace(character))
                continue;

            if (i > start && pen > limit)
            {
                splitsWord |= atLastJoint is null;
                return atLastJoint ?? new TextLine(start, i, width);
            }

            width = pen;
        }

        hasMore = false;
        return new TextLine(start, glyphs.Length, pen > limit ? width : pen);
    }

    int EndOfCluster(int start, out float width)
    {
        var glyphs = shaped.Glyphs;
        var end = start;
        width = 0;
        while (end < glyphs.Length && glyphs[end].Character == glyphs[start].Character)
            width += glyphs[end++].Advance;

        return end;
    }

    int CharacterOf(int glyph) => glyph < shaped.Glyphs.Length ? shaped.Glyphs[glyph].Character : shaped.Characters.Length;
}
