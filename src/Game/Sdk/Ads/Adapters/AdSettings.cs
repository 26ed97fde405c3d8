namespace Nookery.Game;

/// <summary>Reads the settings of native ads that several networks pass on to their plugins.</summary>
static class AdSettings
{
    public static string StoredGrid => Prefs.GetString("cf_ntfull_fb_excluse", "8;8;7");

    public static int Number(string text, int fallback = 0) => int.TryParse(text, out var number) ? number : fallback;

    /// <summary>The sixth of the click settings. A text of fewer than five says nothing.</summary>
    public static bool? ClosesByItself(string? text) =>
        text?.Split(',') is { Length: >= 5 } fields ? Number(fields.ElementAtOrDefault(5) ?? "", 1) == 1 : null;

    /// <summary>Takes "rows;columns;area".</summary>
    public static (int Rows, int Columns, string Area)? Grid(string? text) =>
        text?.Split(';') is [var rows, var columns, var area, ..] ? (Number(rows, 4), Number(columns, 5), area) : null;
}
