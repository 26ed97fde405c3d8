/*
 * Lists the stored pref entries in editable rows and puts each change into the prefs at once.
 * AddElement and ModifyElement check their input and pass the change of the list to Keep, which
 * writes the pref, then lists, saves and redraws. A row calls ModifyElement and DeleteElement with
 * the entry it last got from RefreshList. The cheat code takes a path of its own, past the list.
 */
namespace Nookery.Game;

/// <summary>The window in which a tester gives any pref a value by hand, and enters the cheat code.</summary>
public sealed class UIConfigWindow : Component
{
    public const string File = "xconfigwindowdatax";

    const string EmptyValue = "Value cannot be empty!";
    const string Added = "Config added successfully!";

    public Template rowTemplate;
    public SceneObject content;
    public TextInput keyInputField;
    public TextInput valueInputField;
    public Dropdown typeDropdown;
    public Button addButton;
    public Button closeButton;
    public Text notifyText;

    readonly List<UIConfigElement> configElements = [];
    Action? onClose;

    static List<ConfigElementData> Entries => ListConfigData.Stored.configElements;

    /// <summary>
    /// The options come from Enum.GetNames, so the index equals the enum value only while
    /// EValueType counts up from 0 without gaps.
    /// </summary>
    EValueType ChosenType => (EValueType)typeDropdown.value;

    bool IsCodeEntered => keyInputField.text == DataManager.CheatCodeKey;

    protected override void OnCreated()
    {
        typeDropdown.options = [.. Enum.GetNames<EValueType>()];
        typeDropdown.onChanged.Add(_ => FitValueInput());
        keyInputField.onChanged.Add(_ => FitValueInput());
        addButton.onClick.Add(AddElement);
        closeButton.onClick.Add(Close);
    }

    public static void LoadConfig() => ListConfigData.Stored.Apply();

    public void Show(Action? onClose)
    {
        this.onClose = onClose;
        Object.SetActive(true);
        notifyText.Report("");
        FitValueInput();
        RefreshList();
    }

    public void Close()
    {
        // A code that was typed but not added is wiped here; other input stays for the next Show.
        if (IsCodeEntered)
            valueInputField.SetQuietly("");

        Object.SetActive(false);
        onClose?.Invoke();
    }

    public void AddElement()
    {
        ConfigElementData entry = new() { key = keyInputField.text, value = valueInputField.text, type = ChosenType };
        // The order matters: the code must branch off before Keep, which would list and save it.
        if (entry.key == "")
            Refuse("Key cannot be empty!");
        else if (entry.value == "")
            Refuse(EmptyValue);
        else if (IsCodeEntered)
            EnterCode(entry.value);
        else if (entry.key == DataManager.CheatVerdictKey)
            Refuse("This key cannot be set!");
        else if (Entries.Exists(listed => listed.key == entry.key))
            Refuse("Key already exists!");
        else
            Keep(entry, () => Entries.Add(entry), Added);
    }

    public void ModifyElement(ConfigElementData newData)
    {
        // A refusal leaves the typed text in the row while the list keeps the old value. A key
        // that is no longer listed changes nothing and gives no message.
        if (newData.value == "")
            Refuse(EmptyValue);
        else if (Entries.FindIndex(listed => listed.key == newData.key) is >= 0 and var place)
            Keep(newData, () => Entries[place] = newData, "Config changed!");
    }

    /// <summary>The pref goes too, so the game reads its built-in value until the configuration is next stored.</summary>
    public void DeleteElement(ConfigElementData data)
    {
        Prefs.Delete(data.key);
        Entries.RemoveAll(listed => listed.key == data.key);
        notifyText.Report("");
        SaveAndRefresh();
    }

    void Keep(ConfigElementData entry, Action list, string message)
    {
        // The pref goes first because it can refuse the value: on false neither the list nor the
        // stored configuration changes.
        if (!entry.SavePref())
        {
            Refuse($"Value is not a valid {entry.type}!");
            return;
        }

        list();
        SaveAndRefresh();
        notifyText.Report(message, isGood: true);
    }

    // The code is judged and forgotten within this call, so it reaches no file.
    void EnterCode(string code)
    {
        Prefs.SetString(DataManager.CheatCodeKey, code);
        var isRight = DataManager.IsPassWordCheat;
        valueInputField.SetQuietly("");
        notifyText.Report(isRight ? Added : "Wrong code!", isRight);
        DebugSystem.RefreshCheatControls();
    }

    void Refuse(string message) => notifyText.Report(message, isGood: false);

    void FitValueInput()
    {
        // The code's key outranks the chosen type, which is why edits of the key also lead here. A
        // type without an arm of its own is entered as a decimal.
        valueInputField.kind = IsCodeEntered ? InputKind.Password : ChosenType switch
        {
            EValueType.Int => InputKind.WholeNumber,
            EValueType.String => InputKind.Any,
            _ => InputKind.Decimal,
        };
        valueInputField.SetQuietly(valueInputField.text);
    }

    void SaveAndRefresh()
    {
        ListConfigData.Stored.Save();
        RefreshList();
    }

    void RefreshList()
    {
        // Rows are added but not removed. After a drop from five entries to three, the last two
        // rows get null, hide, and wait to be reused.
        while (configElements.Count < Entries.Count)
        {
            configElements.Add(rowTemplate.Spawn<UIConfigElement>(content));
            // Once for each row, since a second call would add its handlers again.
            configElements[^1].Initialize(this);
        }

        foreach (var (place, row) in configElements.Index())
            row.SetInfo(Entries.ElementAtOrDefault(place));
    }
}
