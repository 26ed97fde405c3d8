/*
 * Turns the way the broom has moved since the last frame into a sweep, and hands each leaf it
 * reaches a push in that direction. The phase must be given through Initialize, because it
 * switches the leaves' colliders on for the drag and off afterwards, and is asked after each leaf
 * whether all are gone.
 */
namespace Nookery.Game;

/// <summary>Sweeps away the leaves ahead of it while it is held and moves. Its object stands at its bristles.</summary>
public sealed class Broom : BaseDraggableObject, IRoomScript
{
    const string Sweeping = "Brush", Resting = "idle";
    const float Ahead = 0.5f;

    public AnimHanderWorld anim;
    public float sweepRadius = 0.5f;

    /// <summary>In units for each second; any slower, it sweeps nothing.</summary>
    public float minSweepSpeed = 0.2f;

    public float speedLeafFly = 5;
    public Sound? broom_sweep;

    readonly List<FlatCollider> touched = [];
    LeafPhase? leafPhase;
    Vector3 lastPosition;
    float timeDelaySound;

    protected override void OnFrame()
    {
        if (!IsBeingDragged)
            return;

        var moved = Object.Position - lastPosition;
        // Measured against the frame's length, so that the slowest sweep is the same at any frame
        // rate.
        if (moved.Length() > minSweepSpeed * Time.Delta)
            Sweep(moved.XY().Unit());

        lastPosition = Object.Position;
        // The sound comes 0.1 seconds after the pick-up and then every half second while the broom
        // is held, even at rest.
        if ((timeDelaySound -= Time.Delta) > 0)
            return;

        AudioManager.Instance.PlayOneShot(broom_sweep);
        timeDelaySound = 0.5f;
    }

    public void Declare(Needs needs) => needs.Figure(anim.anim).Clips(Sweeping, Resting);

    public void Initialize(LeafPhase phase) => leafPhase = phase;

    public override void BeginDrag()
    {
        base.BeginDrag();
        (lastPosition, timeDelaySound) = (Object.Position, 0.1f);
        anim.SetAnim(Sweeping, loop: true);
        leafPhase?.ActiveColliderLeaf(true);
    }

    public override void EndDrag()
    {
        base.EndDrag();
        ResetDrag();
    }

    public override void ResetDrag()
    {
        base.ResetDrag();
        anim.SetAnim(Resting);
        leafPhase?.ActiveColliderLeaf(false);
    }

    void Sweep(Vector2 direction)
    {
        // With the default radius the circle reaches from the bristles to one unit ahead.
        foreach (var collider in Query.AllWithin(Object.Position.XY() + direction * Ahead, sweepRadius, touched))
        {
            if (collider.Get<ItemLeaf>() is not { } leaf)
                continue;

            // The root spreads the scatter evenly over a small disc; without it the values would
            // crowd the middle.
            var scatter = Heading.Any() * MathF.Sqrt(Dice.Value) * 0.1f;
            leaf.OnSwept(direction + scatter, speedLeafFly, fadeTime: 1, verticalForce: Dice.Range(3f, 5));
            leafPhase?.CheckWin();
        }
    }
}
