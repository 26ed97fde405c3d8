using System.Text;
using System.Text.Json;
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The configuration in three layers: the shipped file, the player's own, and a server's when an address is set.</summary>
public sealed class FileConfig : IRemoteConfig
{
    public const string ShippedKey = "config/defaults";
    public const string PlayerFile = "configuration.json";

    /// <summary>The last download. It stands for the server's layer until the next one arrives.</summary>
    public const string DownloadFile = "configuration-downloaded.json";

    // A key of the event-collection service that nothing reads, and that is no more kept here than in prefs.
    const string SecretKey = "cf_key_tally_box";

    static string? Address => BuildSettings.Get(Setting.ConfigAddress);

    public IReadOnlyDictionary<string, string?> ReadLocal()
    {
        Dictionary<string, string?>?[] layers =
        [
            Address is null ? null : Parse(Read(DownloadFile), DownloadFile),
            Parse(Read(PlayerFile), PlayerFile),
            Parse(Content.Load<TextAsset>(ShippedKey)?.Text, ShippedKey),
        ];
        return layers.SelectMany(layer => layer ?? []).DistinctBy(entry => entry.Key).ToDictionary();
    }

    public async Task<IReadOnlyDictionary<string, string?>> Fetch()
    {
        var answer = Address is { } address ? await Web.Send(new(address, TimeoutSeconds: 30)) : new();
        if (answer.Error is not null)
            Log.Warning($"The configuration could not be downloaded: {answer.Error}");

        var values = Parse(answer.Text, "The downloaded configuration");
        if (values is not null)
            Keep(values);
        return values ?? [];
    }

    static string? Read(string file)
    {
        try
        {
            var path = DataFolder.PathOf(file);
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} is ignored: {error.Message}");
            return null;
        }
    }

    static void Keep(Dictionary<string, string?> values)
    {
        try
        {
            var text = Json.Write(values.Where(entry => entry.Key != SecretKey).ToDictionary());
            DataFolder.Replace(DataFolder.PathOf(DownloadFile), Encoding.UTF8.GetBytes(text));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{DownloadFile} could not be written: {error.Message}");
        }
    }

    // Numbers, lists and records may stand in the file as they are: the game gets their text.
    static Dictionary<string, string?>? Parse(string? text, string what) =>
        Json.ReadOrWarn<Dictionary<string, JsonElement>>(text, what)?.ToDictionary(entry => entry.Key, TextOf);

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
