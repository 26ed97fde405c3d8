using System.Text.Json;

namespace Nookery.Game;

/// <summary>
/// The shop's files, and the way to change them together with prefs. Inside <see cref="Together"/> a file's new text goes into prefs
/// first, so that one commit holds the whole of a purchase; the files follow it, at the next start if the game ends in between.
/// </summary>
public static class ShopFiles
{
    const string UnwrittenKey = "shop_unwritten_files";

    static int openBatches;

    /// <summary>Rises with every change, so that a display can tell when to look again.</summary>
    public static int Revision { get; private set; }

    static Dictionary<string, UnwrittenFile> Unwritten =>
        field ??= Json.ReadOrWarn<Dictionary<string, UnwrittenFile>>(Prefs.GetString(UnwrittenKey), UnwrittenKey) ?? [];

    /// <summary>Null for a file that is missing or broken; a broken one is kept aside.</summary>
    public static T? Load<T>(string name, TypeSave form = TypeSave.None) where T : class
    {
        if (!Complete() && Unwritten.TryGetValue(name, out var file))
            return Json.ReadOrWarn<T>(file.text, name);

        try
        {
            return File.Exists(SaveLoadUtil.GetWritablePath(name)) ? SaveLoadUtil.LoadData<T>(name, typeSave: form) : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[IAP] {name} is ignored: {error.Message}");
            return null;
        }
    }

    public static void Save<T>(string name, T record, TypeSave form = TypeSave.None)
    {
        Revision++;
        if (openBatches == 0 && !Unwritten.ContainsKey(name))
        {
            SaveLoadUtil.SaveData(record, name, typeSave: form);
            return;
        }

        Unwritten[name] = new() { text = Json.Write(record), form = form };
        KeepUnwritten();
        Complete();
    }

    /// <summary>After a kill, either all that <paramref name="work"/> did to prefs and the shop's files has happened or none.</summary>
    public static void Together(Action work)
    {
        Revision++;
        openBatches++;
        try
        {
            Prefs.Together(work);
        }
        finally
        {
            openBatches--;
            if (Prefs.Flush())
                Complete();
        }
    }

    /// <summary>Writes the files that committed prefs still hold. True when none is left.</summary>
    static bool Complete()
    {
        if (Unwritten.Count > 0 && Prefs.Flush())
        {
            foreach (var (name, file) in Unwritten.ToList())
            {
                if (SaveLoadUtil.SaveData(Json.Read<JsonElement>(file.text), name, typeSave: file.form))
                    Unwritten.Remove(name);
            }

            // At once, or a later change of a file would be undone by the next start.
            KeepUnwritten();
            Prefs.Flush();
        }

        return Unwritten.Count == 0;
    }

    static void KeepUnwritten() => Prefs.SetString(UnwrittenKey, Unwritten.Count > 0 ? Json.Write(Unwritten) : "");

    sealed class UnwrittenFile
    {
        public string text = "null";
        public TypeSave form;
    }
}
