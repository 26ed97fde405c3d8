/*
 * Carries one piece from its place to the can. Initialized must run before the first drag, because
 * it stores the place and drawing order that ResetDrag restores. On release EndDrag looks at what
 * lies under the piece and chooses between Falling, which completes it and reports to the phase on
 * landing, and the jump back.
 */
namespace Nookery.Game;

/// <summary>A piece of garbage: let go over the can it falls in, anywhere else it jumps back.</summary>
public sealed class ItemGarbage : BaseDraggableObject
{
    const int HeldOrder = 100;

    public Sound? paper_bin_toss;

    /// <summary>Its fall, as heights above the can's foot.</summary>
    public float fallFrom = 4, fallTo = 1;

    UpTrashPhase upTrashPhase;
    int defaultOrder;
    Vector3 defaultPos;

    /// <summary>The number of its template, which chooses what shows in the can.</summary>
    public int id { get; private set; }

    public bool IsLying => !IsBeingDragged && !isComplete;

    public void Initialized(UpTrashPhase phase, int id) =>
        (upTrashPhase, this.id, defaultOrder, defaultPos) = (phase, id, content!.sortingOrder, Object.Position);

    public override void BeginDrag()
    {
        base.BeginDrag();
        // A piece caught while it jumps back would otherwise be pulled out of the hand.
        Object.KillTweens();
        content!.sortingOrder = HeldOrder;
        AudioManager.Instance.PlayOneShot("Pick");
    }

    public override void EndDrag()
    {
        base.EndDrag();
        // Asked at the piece's own position, not the finger's. The can needs both the tag and the
        // component to count.
        var below = Query.AllAt(Object.Position.XY(), []);
        if (below.Exists(static each => each.Object.Tag == InteractableTag && each.Get<BaseDroppableObject>() is not null))
            Falling();
        else
            ResetDrag();
    }

    public override void ResetDrag()
    {
        base.ResetDrag();
        content!.sortingOrder = defaultOrder;
        Object.JumpTo(defaultPos, height: 0.6f, seconds: 0.3f);
    }

    void Falling()
    {
        var can = upTrashPhase.posTrashCan.Position;
        (isComplete, Object.Position, content!.sortingOrder) = (true, can + Vector3.UnitY * fallFrom, defaultOrder);
        // Longer than the fall of 0.65 seconds, so the piece is still partly visible when it
        // lands; the callback then stops the fade and hides it.
        content.FadeTo(0, seconds: 1.5f);
        Object.MoveTo(can + Vector3.UnitY * fallTo, 0.65f).Then(() =>
        {
            upTrashPhase.trashCan!.SetActiveItem(id);
            // Counted on landing, so the ending cannot begin while the last piece is in the air.
            upTrashPhase.AddProcess();
            AudioManager.Instance.PlayOneShot(paper_bin_toss);
            content.KillTweens();
            Object.SetActive(false);
        });
    }
}
