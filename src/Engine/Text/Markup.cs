namespace Nookery.Engine;

/// <summary>Takes the colour tags out of a text and notes which colour each remaining character has.</summary>
static class Markup
{
    const string Opening = "<color=";
    const string Closing = "</color>";
    const int Deepest = 8;

    /// <summary>Whatever is not a well-formed colour tag stays in the text, so that "a &lt; b" shows as written.</summary>
    public static void Strip(ReadOnlySpan<char> source, bool hasTags, List<char> plain, List<Color?> colors)
    {
        Span<Color> open = stackalloc Color[Deepest];
        var depth = 0;

        while (!source.IsEmpty)
        {
            if (hasTags && depth < Deepest && TryOpen(ref source, out open[depth]))
            {
                depth++;
            }
            else if (depth > 0 && source.StartsWith(Closing))
            {
                depth--;
                source = source[Closing.Length..];
            }
            else
            {
                if (source[0] != '\r')
                {
                    plain.Add(source[0]);
                    colors.Add(depth > 0 ? open[depth - 1] : null);
                }

                source = source[1..];
            }
        }
    }

    static bool TryOpen(ref ReadOnlySpan<char> source, out Color color)
    {
        color = default;
        if (!source.StartsWith(Opening))
            return false;

        var end = source.IndexOf('>');
        if (end < 0 || !Color.TryParse(source[Opening.Length..end], out color))
            return false;

        source = source[(end + 1)..];
        return true;
    }
}
