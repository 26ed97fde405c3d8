using System.Text.Json;

namespace Nookery.Game;

/// <summary>The shop's files. Each is committed together with prefs, so that no kill can part a payment from its goods.</summary>
public static class ShopFiles
{
    // In earlier versions the shop alone kept texts here that had not reached their files.
    const string EarlierUnwrittenKey = "shop_unwritten_files";

    /// <summary>Rises with every change, so that a display can tell when to look again.</summary>
    public static int Revision { get; private set; }

    /// <summary>For what changes in prefs alone.</summary>
    public static void NoteChange() => Revision++;

    /// <summary>Null for a file that is missing or broken; a broken one is kept aside.</summary>
    public static T? Load<T>(string name, TypeSave form = TypeSave.None) where T : class
    {
        TakeOverEarlierUnwritten();
        try
        {
            return Prefs.FindFile(name) is not null || File.Exists(SaveLoadUtil.GetWritablePath(name))
                ? SaveLoadUtil.LoadData<T>(name, typeSave: form)
                : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[IAP] {name} is ignored: {error.Message}");
            return null;
        }
    }

    public static void Save<T>(string name, T record, TypeSave form = TypeSave.None)
    {
        NoteChange();
        SaveLoadUtil.SaveWithPrefs(record, name, form);
    }

    static void TakeOverEarlierUnwritten()
    {
        if (!Prefs.Has(EarlierUnwrittenKey))
            return;

        var files = Json.ReadOrWarn<Dictionary<string, EarlierFile>>(Prefs.GetString(EarlierUnwrittenKey), EarlierUnwrittenKey) ?? [];
        Prefs.Delete(EarlierUnwrittenKey);
        foreach (var (name, file) in files)
            SaveLoadUtil.SaveWithPrefs(Json.Read<JsonElement>(file.text), name, file.form);
    }

    sealed record EarlierFile(string text, TypeSave form);
}
