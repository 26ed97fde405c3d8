namespace Nookery.Game;

/// <summary>Shows a key on the <see cref="Text"/> beside it in one of the game's casings, and follows the language and its font.</summary>
/// <remarks>A text that only needs a key has one of its own: <see cref="Text.SetKey"/>.</remarks>
public sealed class TextMutil : Component
{
    public string key = "";
    public StateCapText stateCap;
    public bool setOnStart = true;
    public bool setOnAwake;
    public FormatText stateFormat;
    public string? objectFormat = "";

    /// <summary>The size that a language's factor applies to. At 0 it is taken from the text, once.</summary>
    public float fontSize;

    /// <summary>Takes a language's font without its factor on the size.</summary>
    public bool fixedSize;

    protected override void OnCreated()
    {
        Languages.Changed += Follow;
        if (setOnAwake)
            setText();
    }

    protected override void OnStarted()
    {
        changeFont();
        if (setOnStart)
            setText();
    }

    protected override void OnDestroyed() => Languages.Changed -= Follow;

    public void Initialized(bool isSetStart, bool isSetAwake)
    {
        (setOnStart, setOnAwake) = (isSetStart, isSetAwake);
        GetFontSize();
    }

    public void GetFontSize()
    {
        if (fontSize == 0 && Get<Text>() is { } text)
            fontSize = text.size;
    }

    public void changeFont()
    {
        GetFontSize();

        // The language in use, not the stored choice: the first-run popup speaks one before it is chosen.
        var language = DataManager.Current?.selectableLanguages.Data.FirstOrDefault(entry => entry.MultiLanguageKey == Languages.Current);
        if (language is null || Get<Text>() is not { } text || text.font == language.Font)
            return;

        text.font = language.Font;
        if (!fixedSize)
            text.size = (int)(fontSize * language.FontSizeRate);
    }

    public bool setText(string key)
    {
        this.key = key;
        return setText();
    }

    /// <summary>False without a key or a text.</summary>
    public bool setText()
    {
        if (key == "" || Get<Text>() is not { } text)
            return false;

        changeFont();
        text.text = MutilLanguage.getStringWithKey(key, stateCap, stateFormat, objectFormat);
        return true;
    }

    void Follow() => setText();
}
