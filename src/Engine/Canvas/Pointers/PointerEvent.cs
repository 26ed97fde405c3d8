namespace Nookery.Engine;

/// <summary>One finger, or the mouse, as pointer targets see it. One object serves a whole gesture, in screen pixels.</summary>
public sealed class PointerEvent
{
    public int Id { get; internal set; }

    public Vector2 Position { get; internal set; }

    /// <summary>The way that it came since the frame before.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    public bool IsDown { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The gesture ends without the player having let go: the touch was lost, or is being handed over.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>The object whose graphic or collider lies under the pointer now.</summary>
    public SceneObject? Over { get; internal set; }

    internal SceneObject? PressTarget { get; set; }

    internal SceneObject? ClickTarget { get; set; }

    internal SceneObject? DragTarget { get; set; }

    /// <summary>Counts the hand-overs, so that whoever has called a handler notices that it gave the pointer away.</summary>
    internal int HandOvers { get; set; }

    /// <summary>The objects that were told of its entering and not yet of its leaving, outermost first.</summary>
    internal List<SceneObject> Entered { get; } = [];

    /// <summary>The pointer's place in the pixels of a canvas part, counted from that part's pivot.</summary>
    public Vector2 PositionIn(CanvasRect part) => Canvas.ScreenToLocal(part.Object, Position);

    /// <summary>
    /// Ends the gesture for those who hold it, without a click, and lets another object go on with it as a press and a drag.
    /// With null nobody gets it: for things of the room that follow <see cref="Input"/> by themselves.
    /// </summary>
    public void HandOver(SceneObject? heir) => Pointers.HandOver(this, heir);
}
