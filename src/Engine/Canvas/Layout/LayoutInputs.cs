namespace Nookery.Engine;

/// <summary>What a layout was last worked out from, so that it is worked out again only when one of these things differs.</summary>
public sealed class LayoutInputs
{
    readonly List<(object? Thing, Vector4 Numbers)> known = [];
    int next;
    bool differs = true;

    public void Note(float a, float b = 0, float c = 0, float d = 0) => Note(null, new Vector4(a, b, c, d));

    public void Note(object? thing, Vector4 numbers)
    {
        if (next == known.Count)
        {
            known.Add((thing, numbers));
            differs = true;
        }
        else if (!ReferenceEquals(known[next].Thing, thing) || !known[next].Numbers.Equals(numbers))
        {
            known[next] = (thing, numbers);
            differs = true;
        }

        next++;
    }

    internal void Forget() => differs = true;

    /// <summary>Ends a round of notes and tells whether they differed from the round before.</summary>
    internal bool Close()
    {
        var changed = differs || next < known.Count;
        known.RemoveRange(next, known.Count - next);
        next = 0;
        differs = false;
        return changed;
    }
}
