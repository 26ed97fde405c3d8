namespace Nookery.Engine;

/// <summary>What a routine waits for before it goes on.</summary>
public readonly struct Wait
{
    readonly double gameTime;
    readonly double realTime;
    readonly Func<bool>? condition;

    Wait(double gameTime = 0, double realTime = 0, Func<bool>? condition = null, bool isFrameEnd = false)
    {
        (this.gameTime, this.realTime, this.condition, IsFrameEnd) = (gameTime, realTime, condition, isFrameEnd);
    }

    public static Wait Frame => default;

    /// <summary>Until the picture of this frame has been drawn.</summary>
    public static Wait FrameEnd => new(isFrameEnd: true);

    internal bool IsFrameEnd { get; }

    public static Wait Seconds(float seconds) => new(gameTime: Time.Now + seconds);

    public static Wait RealSeconds(float seconds) => new(realTime: Time.Real + seconds);

    public static Wait Until(Func<bool> condition) => new(condition: condition);

    public static Wait For(Routine routine) => Until(() => !routine.IsRunning);

    public static Wait For(Task task) => Until(() => task.IsCompleted);

    // The slack keeps sixty steps of a sixtieth from falling short of one second.
    internal bool IsOver(double heldSeconds) =>
        Time.Now - heldSeconds >= gameTime - 1e-5 && Time.Real >= realTime - 1e-5 && (condition?.Invoke() ?? true);
}
