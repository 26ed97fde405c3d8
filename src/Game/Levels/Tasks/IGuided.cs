namespace Nookery.Game;

/// <summary>A drag between two points of the room, or a tap where both are the same.</summary>
public readonly record struct TaskMove(Vector3 From, Vector3 To)
{
    public bool IsTap => From == To;

    public static TaskMove Tap(Vector3 at) => new(at, at);
}

/// <summary>Something that the player has to do by hand, and that a <see cref="TaskGuide"/> can show.</summary>
public interface IGuided
{
    /// <summary>What would bring the player further now; none while there is only waiting.</summary>
    TaskMove? NextMove { get; }
}
