/*
 * Parse turns the command line into one immutable record: it walks the words from left to right,
 * and each option replaces the record with a changed copy. Bare words are gathered apart, the last
 * being the output and the others the keys. A missing key or output, or an option that no case
 * accepts, ends in a UsageException with the usage text.
 */
using System.Collections.Immutable;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>What the picture command was asked for.</summary>
public sealed record PictureOptions
{
    public const string Usage = """
        ./picture KEY... OUT.png [options]

          KEY                a template, figure or sprite by its key, or the path of a source; several, or a "*", make a sheet
          --size 1080x2400   the shape of the window; without it, the picture is cut down to what shows
          --scale 0.5        of the finished picture
          --language th      the language of texts
          --clip jump        the clip that a figure plays
          --skin ginger      the skin that a figure wears
          --set style=green  a parameter of a template; may be repeated
          --show a,b/c       objects of a template to switch on; --hide switches them off
          --live             let the game's own components run too
          --time 0.4         seconds to let pass; 0,0.2,0.4 makes a sheet of moments
          --group sofa       of a drawing, one named group alone, with its pivot, border and outline
          --groups           of a drawing, each top-level group in that way
          --backdrop #334455 the colour behind it all
          --columns 4        of a sheet
        """;

    public IReadOnlyList<string> Keys { get; init; } = [];

    public string Output { get; init; } = "";

    /// <summary>
    /// Null lets ScenePictures crop to what was painted; a given size keeps the whole window.
    /// </summary>
    public SKSizeI? Size { get; init; }

    public float Scale { get; init; } = 1;

    public string? Language { get; init; }

    public string? Clip { get; init; }

    public string? Skin { get; init; }

    /// <summary>
    /// A name given twice keeps its last value.
    /// </summary>
    public ImmutableDictionary<string, string> Parameters { get; init; } = [];

    /// <summary>Objects by path, and whether each is to be shown.</summary>
    public IReadOnlyList<(string Path, bool IsShown)> Switches { get; init; } = [];

    public bool IsLive { get; init; }

    /// <summary>Empty when no time was given.</summary>
    public IReadOnlyList<float> Times { get; init; } = [];

    /// <summary>
    /// Wins over AllGroups when both are given, since DrawingPictures looks at it first.
    /// </summary>
    public string? Group { get; init; }

    public bool AllGroups { get; init; }

    public SKColor Backdrop { get; init; } = new(0xD9, 0xC7, 0xB8);

    /// <summary>
    /// Null leaves the row breaks to the width that ContactSheet works out.
    /// </summary>
    public int? Columns { get; init; }

    public static PictureOptions Parse(string[] arguments)
    {
        var options = new PictureOptions();
        var rest = new Queue<string>(arguments);
        List<string> names = [];

        // An option with a value takes the next word whatever it looks like, so "--clip --live"
        // asks for a clip named "--live"; at the end of the line the value is empty.
        while (rest.TryDequeue(out var word))
        {
            if (word == "--groups")
                options = options with { AllGroups = true };
            else if (word == "--live")
                options = options with { IsLive = true };
            else if (word.StartsWith("--", StringComparison.Ordinal))
                options = options.With(word, rest.TryDequeue(out var value) ? value : "");
            else
                names.Add(word);
        }

        // At least two bare words are needed: "a b out.png" gives the keys a and b, while
        // "out.png" alone is refused.
        return names is [_, .., var output] && output.EndsWith(".png", StringComparison.Ordinal)
            ? options with { Keys = names[..^1], Output = output }
            : throw new UsageException(Usage);
    }

    /// <summary>
    /// Every value is read as numbers up front, with "x" as a space so that "1080x2400" yields two;
    /// the cases for text ignore them. A number out of range, such as a scale of 9, falls through
    /// to the last case. Fractions of sizes and columns are cut off. Only the first "=" splits a
    /// parameter, so "a=b=c" sets a to "b=c". Switches pile up in the order given, and "--show
    /// a,b/c" adds two.
    /// </summary>
    PictureOptions With(string option, string value) => (option, SourceElement.ParseNumbers(value.Replace('x', ' '))) switch
    {
        ("--size", [>= 1 and var width, >= 1 and var height]) => this with { Size = new SKSizeI((int)width, (int)height) },
        ("--scale", [> 0 and <= 8 and var scale]) => this with { Scale = scale },
        ("--time", [_, ..] times) when times.Min() >= 0 => this with { Times = times },
        ("--columns", [>= 1 and var columns]) => this with { Columns = (int)columns },
        ("--language", _) when value == "en" || Languages.Codes.Contains(value) => this with { Language = value },
        ("--clip", _) => this with { Clip = value },
        ("--skin", _) => this with { Skin = value },
        ("--set", _) when value.Split('=', 2) is [[_, ..] name, var text] => this with { Parameters = Parameters.SetItem(name, text) },
        ("--show" or "--hide", _) => this with { Switches = [.. Switches, .. value.Split(',').Select(path => (path, option == "--show"))] },
        ("--group", _) => this with { Group = value },
        ("--backdrop", _) when new Palette().Read(value) is { } colour => this with { Backdrop = colour },
        _ => throw new UsageException($"Cannot read \"{option} {value}\".\n\n{Usage}"),
    };
}
