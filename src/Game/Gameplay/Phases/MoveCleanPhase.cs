namespace Nookery.Game;

/// <summary>The player sweeps a tool over pieces of dirt until all are gone.</summary>
public class MoveCleanPhase : Phase, IGuided
{
    public List<MoveCleanTrash> trashes = [];
    public MoveCleaner cleaner;

    /// <summary>Heard for each piece of dirt, and when the last has gone.</summary>
    public Sound? cleanSound, doneSound;

    public TaskMove? NextMove => trashes.Find(static trash => !trash.IsClean) is { } dirt
        ? new(cleaner.Object.Position, dirt.Object.Position)
        : null;

    public override void Declare(Needs needs) => needs.AtLeast(1, trashes);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        cleaner.Init(this);
    }

    public void CheckClean(Vector3 position)
    {
        var camera = CamCtrl.Instance.mainCamera;
        if (Query.Along(camera.ScreenRay(camera.WorldToScreen(position).XY()))?.Object.Get<MoveCleanTrash>() is not { } trash)
            return;

        trash.Clean();
        AudioManager.Instance.PlayOneShot(cleanSound);
        CheckWin();
    }

    public void CheckWin()
    {
        if (IsWin || !trashes.TrueForAll(static trash => trash.IsClean))
            return;

        AudioManager.Instance.PlayOneShot(doneSound);
        OnWin();
    }
}
