namespace Nookery.Game;

/// <summary>The game's languages. Their numbers are stored.</summary>
public enum SupportedLanguage
{
    None, English, Vietnamese, Indonesian, Hindi, Filipino, Russian, Thai, Spanish_Mexico, Portuguese_Brazil, Turkish,
}

/// <summary>One language that the player may choose.</summary>
public class SelectableLanguage
{
    public SupportedLanguage SupportedLanguage;

    /// <summary>The code of its table of texts.</summary>
    public string MultiLanguageKey = "";

    /// <summary>What the language calls itself.</summary>
    public string LanguagePreviewValue = "";

    /// <summary>A family's name; empty for the game's own typeface.</summary>
    public string Font = "";

    public float FontSizeRate = 1;
}

/// <summary>The languages on offer, in the order of the list.</summary>
public class SelectableLanguages : Record
{
    public SelectableLanguage[] Data = [];

    public SelectableLanguage? GetSelectableLanguage(SupportedLanguage language) =>
        Array.Find(Data, entry => entry.SupportedLanguage == language);
}
