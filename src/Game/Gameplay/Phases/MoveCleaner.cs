namespace Nookery.Game;

/// <summary>The tool of a <see cref="MoveCleanPhase"/>: it cleans whatever it is dragged over.</summary>
public class MoveCleaner : BaseDraggableObject
{
    public MoveCleanPhase? moveClean;

    protected override void OnFrame()
    {
        if (IsBeingDragged)
            moveClean?.CheckClean(Object.Position);
    }

    public void Init(MoveCleanPhase phase) => moveClean = phase;

    public override void BeginDrag()
    {
        base.BeginDrag();
        TaskTouch.FeelPick();
    }

    public override void EndDrag()
    {
        base.EndDrag();
        if (moveClean is { IsWin: false })
            ResetDrag();
    }
}
