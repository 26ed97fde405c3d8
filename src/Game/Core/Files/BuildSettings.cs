namespace Nookery.Game;

/// <summary>The passwords, keys and addresses that a release brings along.</summary>
public enum Setting
{
    ConsolePassword,
    CheatCode,
    SavePassword,
    SaveSalt,
    StoreAddress,
    SocialAddress,
    PolicyAddress,
    TestDevices,
    ConfigAddress,
    EventsAddress,
    EventsKey,
    ProbeAddress,
    AttributionKey,
    AttributionApp,
    AttributionHost,
    ContentAddress,
    CloudAddress,
    CloudSecret,
    StagingCloudAddress,
    StagingCloudSecret,
    LogAddress,
    TimeAddress,
    RankingAddress,
    RankingAlertAddress,
    CommunityLink,
    VideoLink,
    SupportMail,
    MaxKey,
    BiddingAddress,
}

/// <summary>The values of the <see cref="Setting"/>s. None stands in the source, and an unset one switches its feature off.</summary>
public static class BuildSettings
{
    public const string FileName = "settings.json";

    static readonly Dictionary<Setting, string> values = [];

    /// <summary>Null while unset or empty.</summary>
    public static string? Get(Setting setting) => values.GetValueOrDefault(setting) is { Length: > 0 } value ? value : null;

    public static void Set(Setting setting, string value) => values[setting] = value;

    /// <summary>True when the entry is the secret. Nothing matches an unset one.</summary>
    public static bool Matches(Setting secret, string? entry) => Get(secret) is { } value && entry == value;

    /// <summary>Takes the values of the folder's settings file, if it has one.</summary>
    public static void Load(string folder)
    {
        var path = Path.Combine(folder, FileName);
        if (!File.Exists(path))
            return;

        foreach (var (name, value) in Json.ReadOrWarn<Dictionary<string, string>>(File.ReadAllText(path), FileName) ?? [])
        {
            if (Enum.TryParse<Setting>(name, ignoreCase: true, out var setting))
                Set(setting, value);
            else
                Log.Warning($"{FileName} names a setting that does not exist, \"{name}\".");
        }
    }
}
