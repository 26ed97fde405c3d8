using System.Text.Json;

namespace Nookery.Game;

/// <summary>Reads a list from configuration row by row, so that one bad row costs no other.</summary>
static class ConfiguredRows
{
    public static List<T> Read<T>(string text, string what) where T : class, IPlausible =>
        Read<T>(Json.ReadOrWarn<List<JsonElement>>(text, what) ?? [], what);

    public static List<T> Read<T>(List<JsonElement> rows, string what) where T : class, IPlausible =>
        [.. rows.Select((row, index) => Json.ReadOrWarn<T>(row.GetRawText(), $"row {index + 1} of {what}")).OfType<T>()];
}
