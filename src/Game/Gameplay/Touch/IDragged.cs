namespace Nookery.Game;

/// <summary>Something that follows the finger and is then dropped (<see cref="EndDrag"/>) or let go (<see cref="ResetDrag"/>).</summary>
public interface IDragged
{
    bool IsBeingDragged { get; }

    /// <summary>One step after the finger: a world point for flat things, a screen point for solid ones.</summary>
    void SetPositionSmooth(Vector3 touch);

    void EndDrag();

    void ResetDrag();
}

/// <summary>What the dispatcher asks of everything of the kind <see cref="InteractionType.Drag"/>.</summary>
public interface IDragged2D : IDragged
{
    void BeginDrag();

    void SetPosDifference(Vector3 touchInWorld);
}

/// <summary>What the dispatcher asks of everything of the kind <see cref="InteractionType.Drag3D"/>.</summary>
public interface IDragged3D : IDragged
{
    void BeginDrag(Vector3 touchOnScreen);
}
