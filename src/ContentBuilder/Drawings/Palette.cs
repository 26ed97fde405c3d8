using System.Text.RegularExpressions;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The named colours that hold at one place of a drawing, and the tones that are derived from colours.</summary>
public sealed partial class Palette(Palette? outer = null)
{
    readonly Dictionary<string, SKColor> colours = [];

    /// <summary>What a message says when <see cref="Read"/> refuses a text.</summary>
    public string Expected =>
        "a colour like #7FB7A4, #7FB7A4-20 or $name+20" + (Names.Any() ? $" with one of the names {string.Join(", ", Names)}" : "");

    IEnumerable<string> Names => colours.Keys.Union(outer?.Names ?? []);

    public void Set(string name, SKColor colour) => colours[name] = colour;

    /// <summary>Reads "#RGB", "#RRGGBB", "#RRGGBBAA", "white", "black" or "$name", each with a tone like "+20" if wanted.</summary>
    public SKColor? Read(string text)
    {
        var match = Syntax().Match(text.Trim());
        if (!match.Success)
            return null;

        var colour = match.Groups["base"].Value switch
        {
            "white" => SKColors.White,
            "black" => SKColors.Black,
            ['$', .. var name] => Find(name),
            { Length: 9 } hex => SKColor.Parse(hex[..7]).WithAlpha(Convert.ToByte(hex[7..], 16)),
            var hex => SKColor.Parse(hex),
        };

        return colour is { } found && match.Groups["tone"] is { Success: true } tone ? Tone(found, int.Parse(tone.Value)) : colour;
    }

    /// <summary>A lighter (above 0) or darker (below 0) tone; 100 is white and -100 black.</summary>
    public static SKColor Tone(SKColor colour, int amount)
    {
        var share = Math.Abs(amount) / 100f;

        // Mixing with plain white or black looks chalky or muddy. Light gains yellow first; in shade the weak channels fall fastest.
        var strongest = Math.Max(1f, Math.Max(colour.Red, Math.Max(colour.Green, colour.Blue)));
        byte Lighter(byte value, float pace) => (byte)MathF.Round(255 - (255 - value) * MathF.Pow(1 - share, pace));
        byte Darker(byte value, float pace) => (byte)MathF.Round(value * MathF.Pow(1 - share, pace + 0.7f * (1 - value / strongest)));

        return amount >= 0
            ? new SKColor(Lighter(colour.Red, 1.1f), Lighter(colour.Green, 1.05f), Lighter(colour.Blue, 0.85f), colour.Alpha)
            : new SKColor(Darker(colour.Red, 0.7f), Darker(colour.Green, 0.76f), Darker(colour.Blue, 0.72f), colour.Alpha);
    }

    SKColor? Find(string name) => colours.TryGetValue(name, out var colour) ? colour : outer?.Find(name);

    [GeneratedRegex(@"^(?<base>#([0-9a-fA-F]{3}|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})|white|black|\$[A-Za-z]\w*)(?<tone>[+-](100|[0-9]{1,2}))?$")]
    private static partial Regex Syntax();
}
