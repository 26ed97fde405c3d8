namespace Nookery.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text)
{
    public override string ToString() => Level == LogLevel.Info ? Text : $"{Level}: {Text}";
}

/// <summary>What the game has to say to its makers. Any thread may write; the last lines are kept for tests and testers.</summary>
public static class Log
{
    const int LinesKept = 2000;

    static readonly Lock gate = new();
    static readonly Queue<LogLine> lines = [];
    static readonly List<string> errors = [];

    public static event Action<LogLine>? Written;

    /// <summary>Drops information and warnings. Errors are always told.</summary>
    public static bool IsSilenced { get; set; }

    public static IReadOnlyList<LogLine> Lines
    {
        get
        {
            lock (gate)
                return [.. lines];
        }
    }

    internal static bool HasErrors => errors.Count > 0;

    public static void Info(string text) => Write(new(LogLevel.Info, text));

    public static void Warning(string text) => Write(new(LogLevel.Warning, text));

    public static void Error(string text) => Write(new(LogLevel.Error, text));

    public static void Exception(Exception error, object? where = null) => Error(where is null ? $"{error}" : $"{where}: {error}");

    /// <summary>Calls back and logs what goes wrong, so that the caller's own work goes on.</summary>
    public static void Guard(Action? callback, object? where = null) => Guard(static call => call?.Invoke(), callback, where);

    public static void Guard<T>(Action<T>? callback, T argument, object? where = null)
    {
        try
        {
            callback?.Invoke(argument);
        }
        catch (Exception error)
        {
            Exception(error, where);
        }
    }

    /// <summary>The errors since the last call. A test takes those that it expects; any left over fail it.</summary>
    public static List<string> TakeErrors()
    {
        lock (gate)
        {
            List<string> taken = [.. errors];
            errors.Clear();
            return taken;
        }
    }

    static void Write(LogLine line)
    {
        if (IsSilenced && line.Level != LogLevel.Error)
            return;

        lock (gate)
        {
            lines.Enqueue(line);
            if (lines.Count > LinesKept)
                lines.Dequeue();
            if (line.Level == LogLevel.Error && errors.Count < LinesKept)
                errors.Add(line.Text);
        }

        Written?.Invoke(line);
    }
}
