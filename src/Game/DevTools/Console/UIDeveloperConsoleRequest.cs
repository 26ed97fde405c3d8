/*
 * Turns debug mode on once the typed password matches the build's setting. Show has to come first,
 * as it supplies the DebugSystem that OnApply switches; a wrong entry leaves the field open for
 * another try.
 */
namespace Nookery.Game;

/// <summary>Asks for the password of debug mode.</summary>
public sealed class UIDeveloperConsoleRequest : Component
{
    public TextInput inputField;
    public Text text;

    DebugSystem? debug;
    Color? calm;

    protected override void OnCreated() => inputField.onEndEdit.Add(_ =>
    {
        // An edit can also end by leaving the field, which must not count as an attempt.
        if (Input.WasPressed(Key.Enter))
            OnApply();
    });

    public void Show(DebugSystem debugSystem)
    {
        debug = debugSystem;
        Object.SetActive(true);
        inputField.SetQuietly("");
        Say("Enter password to enable debug system");
        inputField.BeginEdit();
    }

    public void OnApply()
    {
        if (!BuildSettings.Matches(Setting.ConsolePassword, inputField.text))
        {
            Say("Wrong password, please try again", new Color(1, 0, 0, 1));
            inputField.BeginEdit();
            return;
        }

        debug?.ChangeStatusSystem(true);
        Say("Debug system enabled");
        OnClose();
    }

    public void OnClose()
    {
        inputField.SetQuietly("");
        Object.SetActive(false);
    }

    void Say(string line, Color? color = null)
    {
        // Read before the first colour is written, so red from a refusal can't become the resting
        // colour.
        calm ??= text.color;
        (text.text, text.color) = (line, color ?? calm.Value);
    }
}
