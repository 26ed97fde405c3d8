namespace Nookery.Game;

/// <summary>Something to be dragged into the bin of a <see cref="TrashCleanPhase"/>.</summary>
public class TrashPiece : BaseDraggableObject
{
    TrashCleanPhase? cleanPhase;

    public void SetUp(TrashCleanPhase phase) => cleanPhase = phase;

    public override void BeginDrag()
    {
        base.BeginDrag();
        TaskTouch.FeelPick();
    }

    public override void EndDrag()
    {
        base.EndDrag();
        cleanPhase?.CheckTrash(this);
    }
}
