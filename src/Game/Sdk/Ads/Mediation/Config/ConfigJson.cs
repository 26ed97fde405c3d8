using System.Globalization;
using System.Text.Json;

namespace Nookery.Game;

/// <summary>Reads the maps of the configuration in their written order. A value of the wrong kind throws, for <see cref="Try"/>.</summary>
public static class ConfigJson
{
    static readonly JsonDocumentOptions forgiving = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static JsonElement Parse(string text) => JsonElement.Parse(text, forgiving);

    public static string Indented<T>(T value) =>
        JsonSerializer.Serialize(value, new JsonSerializerOptions(Json.Options) { WriteIndented = true });

    /// <summary>Does one step of a parse. One that meets bad input is reported by its key and holds up no other.</summary>
    public static bool Try(string key, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or InvalidOperationException)
        {
            Log.Warning($"tesskit: fir the value of \"{key}\" is ignored: {error.Message}");
            return false;
        }
    }

    /// <summary>Takes the entries of a map one by one, each on its own.</summary>
    public static void ForEach(string key, JsonElement map, Action<string, JsonElement> take) => Try(key, () =>
    {
        foreach (var entry in map.Members())
            Try($"{key}/{entry.Name}", () => take(entry.Name, entry.Value));
    });

    extension(JsonElement value)
    {
        /// <summary>A record may also come as its text, as it does from the testers' panel.</summary>
        public JsonElement AsRecord() =>
            (value.ValueKind == JsonValueKind.String ? Parse(value.GetString()!) : value) is { ValueKind: JsonValueKind.Object } record
                ? record
                : throw new FormatException("A record is due.");

        public List<JsonProperty> Members() => value.ValueKind == JsonValueKind.Null ? [] : [.. value.AsRecord().EnumerateObject()];

        public JsonElement? Member(string name) => value.AsRecord().TryGetProperty(name, out var member) ? member : null;

        public JsonElement Required(string name) => value.Member(name) ?? throw new FormatException($"\"{name}\" is missing.");

        public List<JsonElement> Items() => value.ValueKind == JsonValueKind.Null ? [] : [.. value.EnumerateArray()];

        public int AsInt() => value.ValueKind == JsonValueKind.String
            ? int.Parse(value.GetString()!, CultureInfo.InvariantCulture)
            : Convert.ToInt32(value.GetDouble());

        public int AsMilliseconds() => checked(value.AsInt() * 1000);

        public string AsText() => value.GetString() ?? throw new FormatException("A text is due.");
    }
}
