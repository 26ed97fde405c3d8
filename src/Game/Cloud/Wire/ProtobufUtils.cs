using System.Text.Json;

namespace Nookery.Game;

/// <summary>Turns records into the text that travels to and from the cloud. Despite the name, that text is JSON.</summary>
public static class ProtobufUtils
{
    public static bool IsValid(string? data) => data?.Trim() is ['{', .., '}'] or ['[', .., ']'];

    public static string Serialize<T>(T obj) => obj is null
        ? throw new ArgumentException("[ProtobufUtils] Cannot serialize a null object.")
        : Reported($"Serialize<{typeof(T).Name}>", () => Json.Write(obj));

    public static T? Deserialize<T>(string? jsonData) => string.IsNullOrEmpty(jsonData)
        ? throw new ArgumentException("[ProtobufUtils] Cannot deserialize null or empty string.")
        : Reported($"Deserialize<{typeof(T).Name}>", () => ReadDiscreetly<T>(jsonData));

    /// <summary>Fails with a message that may be logged; the reader's own can quote the text.</summary>
    internal static T? ReadDiscreetly<T>(string text)
    {
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException error)
        {
            throw new JsonException($"The text is no {typeof(T).Name}: see line {error.LineNumber}, byte {error.BytePositionInLine}.");
        }
    }

    static T Reported<T>(string operation, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception error)
        {
            Log.Error($"[ProtobufUtils] {operation} failed: {error.Message}");
            throw;
        }
    }
}
