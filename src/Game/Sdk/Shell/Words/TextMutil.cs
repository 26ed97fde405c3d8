namespace Nookery.Game;

/// <summary>Shows a key on the <see cref="Text"/> beside it in one of the game's casings, and follows the language.</summary>
/// <remarks>A text that only needs a key has one of its own: <see cref="Text.SetKey"/>.</remarks>
public sealed class TextMutil : Component
{
    public string key = "";
    public StateCapText stateCap;
    public bool setOnStart = true;
    public bool setOnAwake;
    public FormatText stateFormat;
    public string? objectFormat = "";

    protected override void OnCreated()
    {
        Languages.Changed += Follow;
        if (setOnAwake)
            setText();
    }

    protected override void OnStarted()
    {
        if (setOnStart)
            setText();
    }

    protected override void OnDestroyed() => Languages.Changed -= Follow;

    public void Initialized(bool isSetStart, bool isSetAwake) => (setOnStart, setOnAwake) = (isSetStart, isSetAwake);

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

        text.text = MutilLanguage.getStringWithKey(key, stateCap, stateFormat, objectFormat);
        return true;
    }

    void Follow() => setText();
}
