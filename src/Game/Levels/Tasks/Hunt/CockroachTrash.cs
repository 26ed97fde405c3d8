/*
 * Hides the can where it was placed and brings it in when StartAnim hands over the phase. That
 * call has to come before SuckCockroach, which reads the phase's level and lets the phase decide
 * what follows. Once a cockroach has shrunk into the can, Swallow cleans it and either slides the
 * can out to end the tutorial step or, when the phase reports all clean, fades the can and wins.
 */
namespace Nookery.Game;

/// <summary>The can that takes the stunned cockroaches. It comes in from the side on which it stands.</summary>
public sealed class CockroachTrash : Component
{
    const float SwallowSeconds = 0.1f;

    public Sound? BugPlace;

    FlatCollider _Col;
    Vector3 startPos;
    CockroachPhase cockroachPhase;

    /// <summary>
    /// Twice as far from x = 0 as its place: a can at 3 comes from 6, one at -3 from -6.
    /// </summary>
    Vector3 Wings => new(2 * startPos.X, startPos.Y, 0);

    protected override void OnCreated()
    {
        (startPos, _Col) = (Object.Position, Get<FlatCollider>()!);
        Object.SetActive(false);
    }

    public Tween StartAnim(CockroachPhase phase)
    {
        (cockroachPhase, Object.Position) = (phase, Wings);
        Object.SetActive(true);
        return Object.MoveTo(startPos, 0.4f).Eased(Ease.OutBack);
    }

    public bool IsCockroachOnScope(Cockroach cockroach) => _Col.Contains(cockroach.Object.Position.XY());

    public void SuckCockroach(Cockroach cockroach)
    {
        // Completed, not just stopped, so that quick swallows do not pile up on a half-grown can.
        Object.KillTweens(complete: true);
        Tween.Sequence(Object).Append(Object.ScaleTo(1.1f, SwallowSeconds)).Append(Object.ScaleTo(1, SwallowSeconds));

        cockroach.Object.KillTweens();
        cockroach.ScaleTo(0, SwallowSeconds);
        cockroach.MoveTo(Object.Position, SwallowSeconds).Then(() => Swallow(cockroach));
        TaskTouch.FeelSuccess(BugPlace, cockroachPhase.level, Object.Position);
    }

    void Swallow(Cockroach cockroach)
    {
        cockroach.Clean();
        if (cockroachPhase.IsOnTutorial)
        {
            Object.MoveTo(Wings, 0.7f).Eased(Ease.InBack).Then(EndTutorial);
        }
        else if (cockroachPhase.IsAllCockroachClean())
        {
            Get<Renderer>()?.FadeTo(0, seconds: 0.5f);
            this.Later(1, cockroachPhase.OnWin);
        }
    }

    void EndTutorial()
    {
        Object.SetActive(false);
        cockroachPhase.WinTutStep1();
    }
}
