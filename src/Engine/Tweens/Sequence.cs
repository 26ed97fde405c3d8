namespace Nookery.Engine;

/// <summary>Tweens, waits and calls on one time line, which loops, pauses and is killed as a whole.</summary>
public sealed class Sequence : Tween
{
    readonly List<(float Start, Tween Tween)> steps = [];
    float lastStart;
    double shown;

    internal Sequence(object? target) : base(target, 0) => Eased(Ease.Linear);

    /// <summary>Plays the tween after everything added so far.</summary>
    public Sequence Append(Tween tween)
    {
        lastStart = Seconds;
        return Join(tween);
    }

    /// <summary>Plays the tween together with the one appended last.</summary>
    public Sequence Join(Tween tween) => At(lastStart, tween);

    public Sequence Wait(float seconds) => Append(Interval(seconds));

    public Sequence Call(Action? action) => Append(Interval(0).Then(action));

    /// <summary>Plays the tween from a given second on. An endless one counts as one pass and loops until the sequence ends.</summary>
    public Sequence At(float second, Tween tween)
    {
        tween.Parent = this;
        steps.Add((second, tween));
        Seconds = Math.Max(Seconds, second + (float.IsFinite(tween.TotalSeconds) ? tween.TotalSeconds : tween.Seconds));
        return this;
    }

    private protected override void Show(float share, bool quietly)
    {
        // Long sums of seconds round, so the end is put a little beyond the last step.
        var time = share >= 1 ? Seconds + 100 * Tolerance : Math.Clamp(Shape(share), 0, 1) * (double)Seconds;
        MoveSteps(time, quietly);
    }

    private protected override void LeavePass(float lastShare, bool startsOver)
    {
        Show(lastShare, quietly: false);

        // Before the start, so that calls at second 0 are due again.
        if (startsOver || lastShare == 0)
            MoveSteps(-1, quietly: true);
    }

    // Going back, later steps are undone first: several may change the same value.
    void MoveSteps(double time, bool quietly)
    {
        var backwards = time < shown;
        shown = time;

        for (int i = 0, count = steps.Count; i < count && !IsStopped; i++)
        {
            var (start, tween) = steps[backwards ? count - 1 - i : i];
            if (tween.IsAffectedBy(time - start))
                tween.GoTo(time - start, quietly);
        }
    }
}
