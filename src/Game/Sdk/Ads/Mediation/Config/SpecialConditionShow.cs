using System.Text.Json;
using System.Text.Json.Nodes;

namespace Nookery.Game;

/// <summary>Other orders, or another gap between interstitials, for a window of sessions or of seconds played.</summary>
public sealed class SpecialConditionShow(JsonElement rule)
{
    public readonly int startCon = rule.Member("start")?.AsInt() ?? 0;

    /// <summary>The first value outside the window.</summary>
    public readonly int endCon = rule.Member("end")?.AsInt() ?? 0;

    /// <summary>Above 1, the milliseconds between two interstitials.</summary>
    public readonly int deltal4Show = rule.Member("delta")?.AsInt() ?? 0;

    /// <summary>Empty where the common order stays.</summary>
    public readonly string stepFull = Order(rule, "full");

    /// <inheritdoc cref="stepFull"/>
    public readonly string stepGift = Order(rule, "gift");

    public string toJsonOb()
    {
        var written = new JsonObject { ["start"] = startCon, ["end"] = endCon, ["delta"] = deltal4Show };
        if (stepFull != "")
            written["full"] = stepFull;
        if (stepGift != "")
            written["gift"] = stepGift;
        return Json.Write(written);
    }

    static string Order(JsonElement rule, string name) => rule.Member(name)?.AsText() is { Length: > 3 } text ? text : "";
}
