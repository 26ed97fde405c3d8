using System.Text.Json;

namespace Nookery.Game;

/// <summary>One value of the ad rules: its key in the configuration, its prefs, and how it is parsed, loaded, stored and copied.</summary>
public sealed record AdField(string? Key, string[] PrefKeys, Action<ObjectAdsCf, JsonElement> Parse, Action<ObjectAdsCf> Load,
    Action<ObjectAdsCf> Save, Action<ObjectAdsCf, ObjectAdsCf> Copy)
{
    public delegate ref T Place<T>(ObjectAdsCf record);

    public static AdField Number(string? key, Place<int> place, string pref, int otherwise) => new(key, [pref],
        (record, value) => place(record) = value.AsInt(),
        record => place(record) = Prefs.GetInt(pref, otherwise),
        record => Prefs.SetInt(pref, place(record)),
        (record, other) => place(record) = place(other));

    /// <summary>Configured in seconds, and kept in milliseconds.</summary>
    public static AdField Seconds(string key, Place<int> place, string pref, int otherwise) =>
        Number(key, place, pref, otherwise * 1000) with { Parse = (record, value) => place(record) = value.AsMilliseconds() };

    /// <summary><paramref name="read"/> turns each new text into its parsed form.</summary>
    public static AdField Text(string? key, Place<string> place, string pref, string otherwise, Action<ObjectAdsCf, string>? read = null)
    {
        return new(key, [pref],
            (record, value) => Set(record, value.AsText()),
            record => Set(record, Prefs.GetString(pref, otherwise)),
            record => Prefs.SetString(pref, place(record)),
            (record, other) => Set(record, place(other)));

        void Set(ObjectAdsCf record, string text)
        {
            place(record) = text;
            read?.Invoke(record, text);
        }
    }

    /// <summary>The same field with something to do after each load and copy.</summary>
    public AdField Then(Action<ObjectAdsCf> follow) => this with { Load = Load + follow, Copy = Copy + ((record, _) => follow(record)) };
}
