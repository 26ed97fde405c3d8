namespace Nookery.Game;

/// <summary>One step of a <see cref="SequenceAppend"/>.</summary>
public class DB_ActionTween
{
    public string nameAction = "";
    public Signal action = new();

    /// <summary>Real seconds after the step before.</summary>
    public float delay;

    /// <summary>It has been fired at least once.</summary>
    public bool isCallBack { get; private set; }

    public void Fire()
    {
        isCallBack = true;
        action.Invoke();
    }
}

/// <summary>Fires a list of authored actions, one after the other, whenever its object appears.</summary>
public class SequenceAppend : Component
{
    public DB_ActionTween[] listAction = [];

    Tween? sequence;

    protected override void OnEnabled() => AddTweenFrom(0);

    protected override void OnDisabled() => ResetTween();

    public void ResetTween() => sequence?.Kill();

    /// <summary>Fires the first action that has never fired, without its wait, and goes on from there.</summary>
    public void NextStepDelay()
    {
        var next = Array.FindIndex(listAction, step => !step.isCallBack);
        if (next < 0)
            return;

        // Rebuilt first, so that an action which hides this object ends the rest.
        AddTweenFrom(next + 1);
        listAction[next].Fire();
    }

    void AddTweenFrom(int first)
    {
        ResetTween();
        if (first >= listAction.Length)
            return;

        var steps = Tween.Sequence(this);
        foreach (var step in listAction[first..])
            steps.Wait(step.delay).Call(step.Fire);

        sequence = steps.InRealTime();
    }
}
