using System.Globalization;
using System.Text.Json;

namespace Nookery.Engine;

/// <summary>The game's texts by key, in the language that is in use. Remembering the player's choice is up to the game.</summary>
public static class Languages
{
    /// <summary>English, and the fallback for whatever another table lacks.</summary>
    public const string Default = "default";

    static readonly Dictionary<string, IReadOnlyDictionary<string, string>> tables = [];

    /// <summary>Comes after the language has changed. A <see cref="Text"/> with a key follows without it.</summary>
    public static event Action? Changed;

    /// <summary>The languages, in the order in which language files list their texts.</summary>
    public static IReadOnlyList<string> Codes { get; } = [Default, "vi", "id", "hi", "fil", "ru", "th", "es", "pt", "tr"];

    public static string Current { get; private set; } = Default;

    /// <summary>The key of the text asset that holds a language's table as a JSON object.</summary>
    public static string KeyOf(string code) => "Langs/" + code;

    /// <summary>Changes the language. One that the game does not speak gives English.</summary>
    public static void Use(string? code)
    {
        code = code is not null && Codes.Contains(code) ? code : Default;
        if (code == Current)
            return;

        Current = code;
        Log.Guard(Changed);
    }

    public static bool Has(string key) => TableOf(Default).ContainsKey(key);

    /// <summary>The text of a key with its placeholders filled, or the key itself where no table has it.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> arguments)
    {
        if (!TableOf(Current).TryGetValue(key, out var text) && !TableOf(Default).TryGetValue(key, out text))
            return key;

        try
        {
            return arguments.IsEmpty ? text : string.Format(CultureInfo.InvariantCulture, text, arguments);
        }
        catch (FormatException)
        {
            Log.Error($"The text \"{key}\" cannot be filled with {arguments.Length} value(s): {text}");
            return text;
        }
    }

    /// <summary>One language's own texts; none where its table is missing or damaged.</summary>
    public static IReadOnlyDictionary<string, string> TableOf(string code)
    {
        if (!tables.TryGetValue(code, out var table))
            tables[code] = table = Read(code) ?? [];

        return table;
    }

    static Dictionary<string, string>? Read(string code)
    {
        try
        {
            var asset = Content.Load<TextAsset>(KeyOf(code));
            return asset is null ? null : JsonSerializer.Deserialize<Dictionary<string, string>>(asset.Text);
        }
        catch (JsonException fault)
        {
            Log.Error($"The language table \"{KeyOf(code)}\" is damaged: {fault.Message}");
            return null;
        }
    }
}
