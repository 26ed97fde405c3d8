namespace Nookery.Engine;

/// <summary>Which letters of a text are turned into capitals.</summary>
public enum Capitals
{
    AsWritten,
    First,
    FirstOnly,
    All,
    None,
}

/// <summary>Everything but the words and the size that decides which glyphs a text is made of.</summary>
readonly record struct TextStyle(FontWeight Weight, string? Family, Capitals Capitals, bool HasTags, string Language);
