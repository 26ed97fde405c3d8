namespace Nookery.Game;

/// <summary>A pest of the hunt: it runs until the spray stuns it, and is then carried to the can.</summary>
public sealed class Cockroach : BaseDrag, IRoomScript
{
    const string Idle = "idle", Stun = "stun";

    /// <summary>What the spray hits.</summary>
    public FlatCollider killCol;

    /// <summary>What the finger takes. It stands on the cockroach's own object.</summary>
    public FlatCollider cleanCol;

    public Skeleton anim;
    public Cockroach_Boid2D boid;
    public Sound? Sheosheo;

    CockroachTrash? cockroachTrash;

    public bool IsDie { get; private set; }

    public bool IsCleaned { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        (killCol.Enabled, cleanCol.Enabled, offsetDistance) = (true, false, 1);
    }

    public void Declare(Needs needs) => needs.Figure(anim).Clips(Idle, Stun);

    public void StandStill()
    {
        boid.Pause();
        anim.Play(Idle, loop: true);
    }

    public void Die(CockroachTrash trash, Level level)
    {
        (IsDie, killCol.Enabled, cockroachTrash) = (true, false, trash);
        anim.Play(Stun, loop: true);
        boid.Pause();
        TaskTouch.FeelSuccess(Sheosheo, level, Object.Position);
        Object.KillTweens();
    }

    public void SetupClean() => cleanCol.Enabled = true;

    public void Clean() => IsCleaned = true;

    public override void BeginDrag()
    {
        base.BeginDrag();
        TakePose(isHeld: true);
        TaskTouch.FeelPick();
    }

    public override void EndDrag()
    {
        base.EndDrag();
        if (cockroachTrash?.IsCockroachOnScope(this) != true)
        {
            Lie();
            return;
        }

        cleanCol.Enabled = false;
        cockroachTrash.SuckCockroach(this);
    }
}
