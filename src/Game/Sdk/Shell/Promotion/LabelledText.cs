namespace Nookery.Game;

/// <summary>A record stored as "label:value,label:value". A missing or unreadable value is empty, or 0.</summary>
sealed class LabelledText(string[] parts)
{
    public string this[string label] =>
        Array.Find(parts, part => part.StartsWith(label + ":", StringComparison.Ordinal))?[(label.Length + 1)..] ?? "";

    public static LabelledText? Read(string? text, int leastParts = 1) =>
        text is { Length: > 10 } && text.Split(',') is var parts && parts.Length >= leastParts ? new(parts) : null;

    public int Number(string label) => int.TryParse(this[label], out var number) ? number : 0;
}
