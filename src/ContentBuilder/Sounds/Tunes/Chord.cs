namespace Nookery.ContentBuilder;

/// <summary>A chord by its usual name, such as "F", "Dm7" or "C/E", from which an accompaniment picks its notes.</summary>
sealed record Chord(int Root, int[] Intervals, int Bass)
{
    /// <summary>The marks by which a phrase picks from the chord of the moment.</summary>
    public const string Picks = "12345678rtfo";

    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7b5"] = [0, 3, 6, 10],
        ["add9"] = [0, 4, 7, 2],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
    };

    public static string Expected => $"a chord like F, Dm7 or C/E, its kind one of {string.Join(", ", Kinds.Keys.Skip(1))}";

    public IEnumerable<int> Letters => Intervals.Select(interval => Root + interval).Append(Bass);

    public static Chord? Parse(string text)
    {
        var halves = text.Split('/', 2);
        var rootLength = halves[0] is [_, '#' or 'b', ..] ? 2 : Math.Min(1, halves[0].Length);
        if (Notes.ParseLetter(halves[0][..rootLength]) is not { } root || !Kinds.TryGetValue(halves[0][rootLength..], out var intervals))
            return null;

        return (halves.Length == 1 ? root : Notes.ParseLetter(halves[1])) is { } bass ? new Chord(root, intervals, bass) : null;
    }

    /// <summary>
    /// A digit counts the chord's notes upwards from the voice's lowest, so that the hand hardly moves between chords.
    /// The letters are for a bass: its root, and the third, fifth and octave above that.
    /// </summary>
    public int Pick(char mark, int lowest)
    {
        var bass = Notes.From(lowest, Bass);
        return mark switch
        {
            'r' => bass,
            't' => Notes.From(bass, Root + Intervals[1]),
            'f' => Notes.From(bass, Root + Intervals[2]),
            'o' => bass + 12,
            _ => Hand(lowest).ElementAt(mark - '1'),
        };
    }

    /// <summary>A chord of four leaves its root to the bass: three notes stay clear where four would rub.</summary>
    IEnumerable<int> Hand(int lowest) =>
        Enumerable.Range(lowest, 48).Where(note => Intervals[^3..].Contains(Notes.Letter(note - Root)));
}
