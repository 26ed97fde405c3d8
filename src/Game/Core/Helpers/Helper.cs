using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Nookery.Game;

/// <summary>Small helpers for texts and ids, and the way to countdowns without an object.</summary>
public static partial class Helper
{
    /// <summary>Made at random at the first start. It says nothing about the machine, and is no secret.</summary>
    public static string DeviceId => Prefs.RandomId("device_id");

    public static string GenerateUniqueId() => $"{DeviceId}{Guid.NewGuid():N}";

    public static string HashUrl(string url) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)));

    public static string ToSnakeCase(string text) => string.IsNullOrEmpty(text) ? text : WordBreak().Replace(text, "_").ToLowerInvariant();

    public static string ConvertMoneyToString(long amount) => amount switch
    {
        >= 1_000_000_000 => $"{amount / 1_000_000_000}B",
        >= 1_000_000 => $"{amount / 1_000_000}M",
        >= 10_000 => $"{amount / 1000}K",
        _ => $"{amount}",
    };

    /// <summary>The value behind the first mention of a key in JSON text, found without parsing.</summary>
    public static string? GetValue(string json, string key)
    {
        if (json.Split($"\"{key}\":", 2) is not [_, var behind])
            return null;

        var rest = behind.Trim();
        return rest.StartsWith('"') && rest.IndexOf('"', 1) is >= 2 and var close
            ? rest[1..close]
            : rest.Split([',', '}', '\n', '\r'], 2)[0].Trim();
    }

    public static T? GetValue<T>(string json, string key)
    {
        var isKnown = Type.GetTypeCode(typeof(T))
            is TypeCode.String or TypeCode.Int32 or TypeCode.Int64 or TypeCode.Boolean or TypeCode.Double;
        return isKnown && GetValue(json, key) is { } text ? (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture) : default;
    }

    [GeneratedRegex("(?<=[a-z0-9])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])")]
    private static partial Regex WordBreak();
}
