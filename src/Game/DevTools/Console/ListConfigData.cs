using System.Globalization;

namespace Nookery.Game;

/// <summary>How a tester's value is written into prefs.</summary>
public enum EValueType { Int, String, Float }

/// <summary>A value that a tester has given to a pref, as it was typed.</summary>
public sealed record ConfigElementData
{
    public string key = "";
    public string value = "";
    public EValueType type;

    /// <summary>False, with nothing written, for a number that is none.</summary>
    public bool SavePref()
    {
        if (type == EValueType.String)
            Prefs.SetString(key, value);
        else if (type == EValueType.Int && int.TryParse(value, CultureInfo.InvariantCulture, out var whole))
            Prefs.SetInt(key, whole);
        else if (type == EValueType.Float && float.TryParse(value, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number))
            Prefs.SetFloat(key, number);
        else
            return false;

        return true;
    }
}

/// <summary>All of a tester's values. They are written into prefs again whenever the configuration has been, and so win over it.</summary>
public sealed class ListConfigData
{
    public List<ConfigElementData> configElements = [];

    public static ListConfigData Stored => field ??= Load();

    public void Apply() => configElements.ForEach(entry => entry.SavePref());

    public void Save() => SaveSystem.SaveRecord(UIConfigWindow.File, this);

    static ListConfigData Load()
    {
        var list = SaveSystem.LoadRecord<ListConfigData>(UIConfigWindow.File) ?? new();
        if (list.configElements.RemoveAll(entry => entry.key is DataManager.CheatCodeKey or DataManager.CheatVerdictKey) > 0)
            list.Save();

        return list;
    }
}
