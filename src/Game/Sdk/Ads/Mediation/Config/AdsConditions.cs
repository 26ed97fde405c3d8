/*
 * Keeps one range together with the limits and network orders that apply inside it, and converts
 * it from and to two forms. Read builds conditions from a configuration entry whose key may name
 * several ranges, while fromStringData and toString exchange one condition with a compact text,
 * "start;end;seconds;calls" plus labelled orders. Both forms give the time in seconds, but
 * deltaTime holds milliseconds.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>What holds for the ads during a range of levels, or of days since the installation.</summary>
public sealed class AdsConditions
{
    public int conditionsStart;
    public int conditionsEnd;

    /// <summary>From 1 on, an interstitial shows only at every so many calls.</summary>
    public int deltaCall;

    public StepShow? bnStep;
    public StepShow? fullStep;
    public StepShow? giftStep;

    /// <summary>Above 1000, the milliseconds between two interstitials.</summary>
    public int deltaTime { get; set; }

    /// <summary>One condition for each usable range of a key such as "0,2;5,7".</summary>
    public static IEnumerable<AdsConditions> Read(string ranges, JsonElement settings)
    {
        // As an iterator this runs only while the caller enumerates, so a setting of the wrong
        // kind throws there and not at the call.
        foreach (var range in ranges.Split(';'))
        {
            // Both ends are inclusive and the end must be above 0: "5,7" and "3,3" pass, while
            // "7,5" and "0,0" are skipped without stopping the rest.
            if (range.Split(',', StringSplitOptions.RemoveEmptyEntries).Length != 2
                || StepShow.Numbers(range).ToArray() is not [var start, > 0 and var end] || end < start)
                continue;

            yield return new()
            {
                conditionsStart = start,
                conditionsEnd = end,
                deltaTime = settings.Member("dtShow")?.AsMilliseconds() ?? 0,
                deltaCall = settings.Member("dCall")?.AsInt() ?? 0,
                bnStep = Order("banner"),
                fullStep = Order("full"),
                giftStep = Order("gift"),
            };
        }

        StepShow? Order(string name) => settings.Member(name) is { } text ? StepShow.From(text.AsText()) : null;
    }

    public bool Holds(int value) => conditionsStart <= value && value <= conditionsEnd;

    public void fromStringData(string text)
    {
        var pieces = text.Split(';', StringSplitOptions.RemoveEmptyEntries);
        // Too short a text leaves the condition as it was.
        if (pieces.Length < 4)
            return;

        (conditionsStart, conditionsEnd, deltaTime, deltaCall) = (Number(0), Number(1), Number(2) * 1000, Number(3));
        (bnStep, fullStep, giftStep) = (Order("bn:") ?? bnStep, Order("full:") ?? fullStep, Order("gift:") ?? giftStep);

        int Number(int index) => StepShow.Numbers(pieces[index]).FirstOrDefault();

        // Of pieces with the same label the last wins; without one, the present order stays.
        StepShow? Order(string label) => pieces.Skip(4).Where(piece => piece.StartsWith(label, StringComparison.Ordinal))
            .Select(piece => StepShow.From(piece[label.Length..])).LastOrDefault();
    }

    public string toString()
    {
        // Whole seconds only: 1500 ms is written as 1 and comes back as 1000.
        return conditionsEnd < 1 ? ""
            : $"{conditionsStart};{conditionsEnd};{Math.Max(0, deltaTime / 1000)};{deltaCall}"
                + Order("bn", bnStep) + Order("full", fullStep) + Order("gift", giftStep);

        static string Order(string label, StepShow? order) => order is { IsEmpty: false } ? $";{label}:{order.toDataString()}" : "";
    }
}
