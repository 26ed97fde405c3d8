namespace Nookery.Game;

/// <summary>How the testers' tools tell an outcome, on a <c>ui/debug/status</c>.</summary>
public static class StatusLine
{
    /// <summary>Green for good, red for bad, white for neither. With an empty message the plate goes too.</summary>
    public static void Report(this Text line, string message, bool? isGood = null)
    {
        (line.text, line.color) = (message, isGood switch { true => new(0, 1, 0), false => new(1, 0, 0), null => new Color(1, 1, 1) });
        line.Object.Parent!.SetActive(message != "");
    }
}
