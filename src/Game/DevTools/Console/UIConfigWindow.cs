using System.Globalization;

namespace Nookery.Game;

/// <summary>How a tester's value is written into prefs.</summary>
public enum EValueType { Int, String, Float }

/// <summary>A value that a tester has given to a pref, as it was typed.</summary>
public sealed class ConfigElementData
{
    public string key = "";
    public string value = "";
    public EValueType type;
}

/// <summary>All of a tester's values.</summary>
public sealed class ListConfigData
{
    public List<ConfigElementData> configElements = [];
}

/// <summary>Writes a tester's values from their file into prefs. It has no window to edit them in yet.</summary>
public sealed class UIConfigWindow : Component
{
    public const string File = "xconfigwindowdatax";

    ListConfigData? configData;

    public void LoadConfig()
    {
        configData ??= SaveSystem.LoadRecord<ListConfigData>(File) ?? new();
        foreach (var entry in configData.configElements)
        {
            if (entry.type == EValueType.String)
                Prefs.SetString(entry.key, entry.value);
            else if (entry.type == EValueType.Int && int.TryParse(entry.value, CultureInfo.InvariantCulture, out var whole))
                Prefs.SetInt(entry.key, whole);
            else if (entry.type == EValueType.Float && float.TryParse(entry.value, CultureInfo.InvariantCulture, out var number))
                Prefs.SetFloat(entry.key, number);
        }
    }
}
