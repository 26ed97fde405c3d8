namespace Nookery.Game;

public enum StateCapText { None, FirstCap, FirstCapOnly, AllCap, AllLow }

public enum FormatText { None, F_String, F_Int, F_Float }

/// <summary>Remembers the player's language and looks texts up in it. The tables are those of <see cref="Languages"/>.</summary>
public sealed class MutilLanguage
{
    public const string langDefault = Languages.Default;

    /// <summary>As a default text: leave what is shown.</summary>
    public const string KeepText = "0d0o";

    const string ChoiceKey = "mem_set_lang";

    static readonly MutilLanguage _instance = new();

    public string languageCode4mutil => Languages.Current;

    public static MutilLanguage Instance() => _instance;

    public void initRes() => Languages.Use(Prefs.GetString(ChoiceKey));

    /// <summary>Every text with a key follows at once.</summary>
    public void setLang(string lang)
    {
        Prefs.SetString(ChoiceKey, lang);
        initRes();
    }

    /// <summary>Speaks the device's language for as long as the player has chosen none.</summary>
    public void reInitRes()
    {
        if (Prefs.GetString(ChoiceKey) == "")
            Languages.Use(GameHelper.Instance.languageCode);
    }

    /// <summary>The text of a key, or the key itself where no table has it.</summary>
    public static string getStringWithKey(string key, StateCapText stateCap = StateCapText.None, FormatText stateFormat = FormatText.None,
        object? obFormat = null, string defaulttxt = "")
    {
        var text = key == "" ? defaulttxt : stateFormat == FormatText.None ? Languages.Get(key) : Languages.Get(key, [obFormat]);

        return text == "" ? text : stateCap switch
        {
            StateCapText.FirstCap => Upper(text[..1]) + text[1..],
            StateCapText.FirstCapOnly => Upper(text[..1]) + Lower(text[1..]),
            StateCapText.AllCap => Upper(text),
            StateCapText.AllLow => Lower(text),
            _ => text,
        };
    }

    public static string getStringWithKeyNormal(string key, string defaulttxt = "") => getStringWithKey(key, defaulttxt: defaulttxt);

    /// <summary>The English text, trimmed and in small letters, as events want it.</summary>
    public static string? getStringDefaultWithKeyNormal(string key) =>
        Languages.TableOf(langDefault).GetValueOrDefault(key)?.Trim().ToLowerInvariant();

    /// <summary>Lets the text's <see cref="TextMutil"/> speak, or shows the default where it has nothing to say.</summary>
    public static void setText(Text text, string defaulttxt)
    {
        if (text.Get<TextMutil>()?.setText() != true && defaulttxt != KeepText)
            text.text = defaulttxt;
    }

    public static void setTextWithKey(Text text, string key, string defaulttxt)
    {
        text.Get<TextMutil>()?.key = key;
        setText(text, defaulttxt);
    }

    // Turkish has an i with a dot and one without, in both cases.
    static string Upper(string text) => (Languages.Current == "tr" ? text.Replace('i', 'İ').Replace('ı', 'I') : text).ToUpperInvariant();

    static string Lower(string text) => (Languages.Current == "tr" ? text.Replace('İ', 'i').Replace('I', 'ı') : text).ToLowerInvariant();
}
