namespace Nookery.Game;

/// <summary>What a reaction step does.</summary>
public enum OnDone { None, SwitchSprite, OpenSprite, RunAnim, RunMethod, OpenPlacement, OpenOverlay, SetActiveObject }

/// <summary>One of the things that happen in turn when an item has landed.</summary>
public abstract class ReactionStep
{
    public OnDone type;
    public string animToRun = "";

    /// <summary>For OpenPlacement: the slots that stay closed until the item's own is filled.</summary>
    public List<PlacementBase> placements = [];

    public Signal eventOnDone = new();

    /// <summary>The pause before the next step.</summary>
    public float timeDelay;

    /// <summary>Runs steps with their pauses. The pauses answer to <paramref name="steps"/> as their id and end with the owner.</summary>
    public static void RunInTurn<T>(List<T> steps, SceneObject owner, Action<T> run, Action? then = null) where T : ReactionStep
    {
        RunFrom(0);

        void RunFrom(int index)
        {
            if (index >= steps.Count)
            {
                then?.Invoke();
                return;
            }

            // Set first, so that a step that fails cannot keep the room from being won.
            Tween.Delay(steps[index].timeDelay, () => RunFrom(index + 1)).WithId(steps).EndsWith(owner);
            run(steps[index]);
        }
    }
}

/// <summary>A reaction step of a solid item: it plays a clip of the item, calls an operation or opens slots.</summary>
public sealed class InteractionAction3D : ReactionStep;

/// <summary>A reaction step of a flat item or of a variant.</summary>
public sealed class InteractionAction : ReactionStep, IChecked
{
    /// <summary>For SwitchSprite: takes the place of the item's picture.</summary>
    public SceneObject? changeSprite;

    /// <summary>For OpenSprite, shown beside the item's picture; for OpenOverlay, in its place at <see cref="layerId"/>.</summary>
    public SceneObject? openSprite;

    public int layerId;
    public Skeleton? anim;
    public bool isLoop;

    /// <summary>An idle clip follows: "{number}_idle", or with <see cref="isRunExact"/> the one that is named.</summary>
    public bool isRunIdle;

    public bool isIdleLoop;
    public bool isRunExact;
    public string animIdleToRun = "";

    /// <summary>For SetActiveObject: it has the opposite state until the step runs.</summary>
    public SceneObject? objectDone;

    public bool isActiveObject = true;

    /// <summary>What the step shows, which therefore has a place in the order.</summary>
    public Renderer? Shown => type switch
    {
        OnDone.SwitchSprite => changeSprite?.Get<Renderer>(),
        OnDone.OpenSprite or OnDone.OpenOverlay => openSprite?.Get<Renderer>(),
        OnDone.RunAnim => anim,
        _ => null,
    };

    public string IdleClip(int number) => isRunExact && animIdleToRun.Length > 0 ? animIdleToRun : $"{number}_idle";

    public IEnumerable<string> Check() => type switch
    {
        OnDone.RunAnim when anim?.figure is { } figure =>
            figure.CheckClip(animToRun).Concat(isRunIdle && isRunExact ? figure.CheckClip(animIdleToRun) : []),
        OnDone.RunAnim => ["a step that plays a clip needs a figure"],
        OnDone.SwitchSprite or OnDone.OpenSprite or OnDone.OpenOverlay when Shown is null => [$"{type} needs something to show"],
        OnDone.SetActiveObject when objectDone is null => ["a step that switches an object needs objectDone"],
        _ => [],
    };
}
