namespace Nookery.Game;

/// <summary>One event with all its common fields, exactly as it is uploaded.</summary>
public sealed class ObjectLog
{
    public Dictionary<string, object?> log = [];
}

/// <summary>A place that events go to.</summary>
public interface ILogEvent
{
    bool EnableLog { get; }

    /// <summary>Takes up what an earlier run left.</summary>
    void Initialized();

    void AddLogCache(ObjectLog record);

    /// <summary>Uploads whatever waits.</summary>
    void LogData();

    /// <summary>Stores what has changed. Called at the end of every frame, and before the game is left.</summary>
    void SaveLogObjs();
}
