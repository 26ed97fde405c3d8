namespace Nookery.ContentBuilder;

/// <summary>The seven notes that a tune keeps to; nobody hears a build, so a stray one is reported.</summary>
readonly record struct TuneKey(string Name, int[] Letters)
{
    static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11];

    /// <summary>Each mode is the major scale begun this many semitones up.</summary>
    static readonly Dictionary<string, int> Modes =
        new() { ["major"] = 0, ["dorian"] = 2, ["lydian"] = 5, ["mixolydian"] = 7, ["minor"] = 9 };

    public static TuneKey Read(SourceElement tune) =>
        tune.Value("key", null, $"a note and one of {string.Join(", ", Modes.Keys)}", Parse, new TuneKey("", [.. Enumerable.Range(0, 12)]));

    public bool Holds(int note) => Letters.Contains(Notes.Letter(note));

    public string Complaint(string word) => $"\"{word}\" leaves {Name}: expected a \"!\" after it if that is meant";

    static TuneKey? Parse(string text) =>
        text.Split(' ') is [var home, var mode] && Notes.ParseLetter(home) is { } letter && Modes.TryGetValue(mode, out var start)
            ? new TuneKey(text, [.. Major.Select(step => Notes.Letter(letter - start + step))])
            : null;
}
