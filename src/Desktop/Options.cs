/*
 * Turns the command line into settings, one option per call of Parse, which reads the rest first
 * and then lays its own value over the result. Of a repeated option the first therefore wins:
 * "--scene A --scene B" starts A.
 */
namespace Nookery.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record Options
{
    /// <summary>
    /// Printed for --help, and after the error message when parsing fails.
    /// </summary>
    public const string Usage = """
        Options:
          --data DIR    keep saves and settings in this folder, not in the user's own
          --size WxH    open the window at this size, such as 540x960
          --scene KEY   start with this scene in place of scenes/Start
          --verbose     print all that the game logs, not only warnings and errors
        """;

    public string Data { get; init; } = DataFolder.OfUser("Nookery");
    /// <summary>
    /// Null leaves the choice to the window, which then suits its height to the monitor.
    /// </summary>
    public (int Width, int Height)? Size { get; init; }
    /// <summary>
    /// Not checked while parsing; a scene that cannot be loaded ends the program later, in Play.
    /// </summary>
    public string Scene { get; init; } = "scenes/Start";
    public bool IsVerbose { get; init; }

    /// <exception cref="FormatException">An option is unknown, or its value is missing or wrong.</exception>
    public static Options Parse(ReadOnlySpan<string> arguments) => arguments switch
    {
        [] => new(),
        ["--data", { Length: > 0 } folder, .. var rest] => Parse(rest) with { Data = folder },
        ["--size", var size, .. var rest] => Parse(rest) with { Size = ParseSize(size) },
        ["--scene", var key, .. var rest] => Parse(rest) with { Scene = key },
        ["--verbose", .. var rest] => Parse(rest) with { IsVerbose = true },
        ["--data" or "--size" or "--scene", ..] => throw new FormatException($"{arguments[0]} needs a value."),
        _ => throw new FormatException($"\"{arguments[0]}\" is not an option."),
    };

    /// <summary>
    /// Needs exactly two parts around a small "x": 540x960 gives (540, 960), while 540X960 and
    /// 540x960x2 are refused.
    /// </summary>
    static (int, int) ParseSize(string text) =>
        text.Split('x') is [var first, var second] && IsSide(first, out var width) && IsSide(second, out var height)
            ? (width, height)
            : throw new FormatException($"\"{text}\" is not a size such as 540x960, with sides from 100 to 8192.");

    /// <summary>
    /// Both limits are allowed. A text that is no number leaves the side at 0 and fails too.
    /// </summary>
    static bool IsSide(string text, out int side) => int.TryParse(text, out side) && side is >= 100 and <= 8192;
}
