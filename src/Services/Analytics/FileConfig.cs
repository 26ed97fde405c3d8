using System.Text.Json;
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The configuration in three layers: the shipped file, the player's own, and a server's when an address is set.</summary>
public sealed class FileConfig : IRemoteConfig
{
    public const string ShippedKey = "config/defaults";
    public const string PlayerFile = "configuration.json";

    public IReadOnlyDictionary<string, string?> ReadLocal()
    {
        var shipped = Parse(Content.Load<TextAsset>(ShippedKey)?.Text, ShippedKey);
        return Parse(ReadPlayerFile(), PlayerFile).UnionBy(shipped, entry => entry.Key).ToDictionary();
    }

    public async Task<IReadOnlyDictionary<string, string?>> Fetch()
    {
        var answer = BuildSettings.Get(Setting.ConfigAddress) is { } address ? await Web.Send(new(address, TimeoutSeconds: 30)) : new();
        if (answer.Error is not null)
            Log.Warning($"The configuration could not be downloaded: {answer.Error}");

        return Parse(answer.Text, "The downloaded configuration");
    }

    static string? ReadPlayerFile()
    {
        try
        {
            var path = DataFolder.PathOf(PlayerFile);
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{PlayerFile} is ignored: {error.Message}");
            return null;
        }
    }

    // Numbers, lists and records may stand in the file as they are: the game gets their text.
    static Dictionary<string, string?> Parse(string? text, string what) =>
        (Json.ReadOrWarn<Dictionary<string, JsonElement>>(text, what) ?? []).ToDictionary(entry => entry.Key, TextOf);

    static string? TextOf(KeyValuePair<string, JsonElement> entry)
    {
        try
        {
            return entry.Value.ValueKind switch
            {
                JsonValueKind.Null => null,
                JsonValueKind.String => entry.Value.GetString(),
                _ => Json.Write(entry.Value),
            };
        }
        catch (Exception error) when (error is InvalidOperationException or JsonException)
        {
            // Half of an escaped character passes the parser and fails only here.
            Log.Warning($"The value of \"{entry.Key}\" is ignored: {error.Message}");
            return "";
        }
    }
}
