namespace Nookery.Game;

/// <summary>A tool of the farm. It takes the place of a placed item, and can be taken up while a field waits for it.</summary>
public abstract class FarmTool : BaseDraggableObject, IRoomScript
{
    protected const float Tipped = -55;

    const float ReturnSeconds = 0.2f;

    public PlantPhase plantPhase;

    SceneObject? baseItemObj;
    Vector3 startPos;
    bool isAtWork;

    public bool isActiveDrag { get; private set; }

    public bool isItemDone => baseItemObj is not null;

    public TaskMove? NextMove => Get<FlatCollider>()!.IsRunning && WaitingField is { } waiting
        ? new(Object.Position, MarkOf(waiting).Position)
        : null;

    /// <summary>The state in which a field waits for it.</summary>
    protected abstract FarmField.FarmState Serves { get; }

    FarmField? WaitingField => plantPhase.farmFields.Find(each => each.currentState == Serves);

    protected override void OnCreated()
    {
        base.OnCreated();
        startPos = Object.Position;
        ShowCarried(false);
        Object.SetActive(false);
    }

    public void Declare(Needs needs)
    {
        needs.Reaction(PlaceDone);
        needs.Value(Get<FlatCollider>(), "its touch shape");
    }

    /// <summary>Bound to the placing of its item.</summary>
    public void PlaceDone(SceneObject baseItem)
    {
        baseItemObj = baseItem;
        if (WaitingField is not null)
            ActiveDrag();
    }

    /// <summary>Offers it to the player. One that is away looks for waiting fields by itself when it has come home.</summary>
    public void ActiveDrag()
    {
        if (!isItemDone || IsBeingDragged || isAtWork)
            return;

        isActiveDrag = true;
        Object.SetActive(true);
        baseItemObj!.SetActive(false);
        base.ResetDrag();
    }

    public override void BeginDrag()
    {
        if (!isActiveDrag)
            return;

        base.BeginDrag();
        Object.KillTweens();
        AudioManager.Instance.PlayOneShot("Pick");
        ShowCarried(true);
    }

    public override void EndDrag()
    {
        if (plantPhase.farmFields.Find(IsOver) is not { } field)
        {
            ResetDrag();
            return;
        }

        base.EndDrag();
        isAtWork = true;
        AudioManager.Instance.PlayOneShot("pot");
        Work(field, Tween.Sequence(Object)).Then(() => ReturnStartPos(ReturnSeconds));
    }

    public override void ResetDrag()
    {
        base.ResetDrag();
        ReturnStartPos(ReturnSeconds);
    }

    public void ReturnStartPos(float timePlay) => Object.MoveTo(startPos, timePlay).Then(() =>
    {
        isAtWork = false;
        ShowCarried(false);
        if (WaitingField is not null)
            ActiveDrag();
    });

    protected abstract SceneObject MarkOf(FarmField field);

    protected abstract bool IsOver(FarmField field);

    protected abstract void ShowCarried(bool isCarried);

    /// <summary>Adds what it does over a field to the steps.</summary>
    protected abstract Sequence Work(FarmField field, Sequence steps);

    protected Tween FlyTo(FarmField field, Vector3 offset) => Object.MoveTo(MarkOf(field).Position + offset, 0.6f).Eased(Ease.InOutSine);

    protected void SoundSoon() => this.Later(0.4f, () => Get<PlayParallelAudio>()?.PlaySound());
}
