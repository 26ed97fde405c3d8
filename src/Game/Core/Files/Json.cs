using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Nookery.Game;

/// <summary>
/// A record that can tell whether its values make sense. Stored or remote text that gives one that does not counts as absent.
/// </summary>
public interface IPlausible
{
    bool IsPossible();
}

/// <summary>
/// The game's one way to write and read JSON: public fields and settable properties under their own names, enumerations as numbers.
/// Reading is forgiving: any case, quoted numbers, names of enumerations, and a null that leaves a field without "?" as it was.
/// </summary>
public static class Json
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new EnumsAsNumbers() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { IgnoreStrayNulls } },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <summary>Throws a <see cref="JsonException"/> for a text that is no such record.</summary>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);

    /// <summary>For stored or remote text: what is blank counts as absent, and so does what does not parse, with a warning.</summary>
    public static T? ReadOrWarn<T>(string? text, string what, string? warning = null)
    {
        try
        {
            var record = string.IsNullOrWhiteSpace(text) ? default : Read<T>(text);
            return record is IPlausible judged && !judged.IsPossible() ? throw new JsonException("It holds impossible values.") : record;
        }
        catch (JsonException error)
        {
            Log.Warning((warning ?? $"[Json] {what} is ignored: ") + error.Message);
            return default;
        }
    }

    static void IgnoreStrayNulls(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.Set is not { } set || property.IsSetNullable || property.PropertyType.IsValueType)
                continue;

            property.Set = (owner, value) =>
            {
                if (value is System.Collections.IList { IsFixedSize: false } list)
                {
                    while (list.Contains(null))
                        list.Remove(null);
                }

                if (value is not null)
                    set(owner, value);
            };
        }
    }

    sealed class EnumsAsNumbers : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsEnum;

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(EnumAsNumber<>).MakeGenericType(type))!;
    }

    sealed class EnumAsNumber<T> : JsonConverter<T> where T : struct, Enum
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number ? (T)Enum.ToObject(type, reader.GetInt64())
            : Enum.TryParse<T>(reader.GetString(), ignoreCase: true, out var named) ? named
            : throw new JsonException($"Not a {type.Name}.");

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt64(value));

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Read(ref reader, type, options);

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName($"{value}");
    }
}
