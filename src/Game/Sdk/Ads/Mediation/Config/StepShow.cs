using System.Globalization;

namespace Nookery.Game;

/// <summary>An order of networks, written "cir:6,0#re:10,20": the circle takes turns, and the retries follow it one by one.</summary>
public sealed class StepShow
{
    public readonly List<int> stepShowCircle = [];
    public readonly List<int> stepShowRe = [];

    public bool IsEmpty => stepShowCircle.Count + stepShowRe.Count == 0;

    /// <summary>The circle from its first entry, and then the retries.</summary>
    public IEnumerable<int> All => stepShowCircle.Concat(stepShowRe);

    public static StepShow From(string? text)
    {
        var order = new StepShow();
        order.parSerStep(text);
        return order;
    }

    /// <summary>The whole numbers of a list with commas; whatever else it holds is left out.</summary>
    public static IEnumerable<int> Numbers(string text)
    {
        foreach (var piece in text.Split(','))
        {
            if (int.TryParse(piece, CultureInfo.InvariantCulture, out var number))
                yield return number;
        }
    }

    /// <summary>A list that the text does not name stays as it is.</summary>
    public void parSerStep(string? text)
    {
        foreach (var part in (text ?? "").Split('#'))
        {
            if (part.Split(':', 2) is not [("cir" or "re") and var name, var ids])
                continue;

            var list = name == "cir" ? stepShowCircle : stepShowRe;
            list.Clear();
            list.AddRange(Numbers(ids));
        }
    }

    public string toDataString() => string.Join('#', new[] { (Name: "cir:", Ids: stepShowCircle), (Name: "re:", Ids: stepShowRe) }
        .Where(part => part.Ids.Count > 0).Select(part => part.Name + string.Join(',', part.Ids)));

    public void Clear()
    {
        stepShowCircle.Clear();
        stepShowRe.Clear();
    }
}
