/*
 * Runs the hunt as a state machine. StartHunt either sets up the tutorial or spawns a cockroach at
 * each child of spawnPos and enters Kill. KillCockroach moves the hunt on: the last death ends the
 * spraying, enters Clean and, a second later, brings out the can and makes the stunned ones
 * collectable. The tutorial goes through the same steps with a single cockroach, and WinTutStep1
 * then calls StartHunt again for the real hunt.
 */
namespace Nookery.Game;

/// <summary>The hunt: spray every cockroach, then carry each to the can. The first time, one that stands still teaches it.</summary>
public sealed class CockroachPhase : Phase, IGuided
{
    const string CockroachTemplate = "Object/Cockroach";
    const string TutorialPref = "cockroach_tutorial";
    const string HandClip = "Idle";

    /// <summary>Each of its children is the place of one cockroach.</summary>
    public SceneObject spawnPos;

    public SceneObject cockroachParent;
    public FryingSpray fryingSpray;
    public CockroachTrash cockroachTrash;
    public FlatCollider floorCol;
    public Sound? InsectWingsFly;

    public Skeleton tutHand;

    /// <summary>The hand's way from the spray to the cockroach, and where that one stands.</summary>
    public SceneObject step0_StartMove, step0_EndMoce, step0_CockroachSpawnPos;

    /// <summary>The hand's way from the cockroach to the can.</summary>
    public SceneObject step1_StartMove, step1_EndMoce;

    /// <summary>
    /// Kept because the hand's move repeats without end and has to be killed by HideHand.
    /// </summary>
    Tween? handLoop;

    public enum CockroachState { Kill, Clean, Turotial }

    public static bool IsWinTutorial
    {
        get => Prefs.GetInt(TutorialPref, 0) == 1;
        set => Prefs.SetInt(TutorialPref, value ? 1 : 0);
    }

    public List<Cockroach> cockroaches { get; } = [];

    /// <summary>
    /// Kept out of cockroaches, so it counts neither in the checks for all dead or all clean nor in
    /// NextMove.
    /// </summary>
    public Cockroach? tutCockroach { get; private set; }

    public CockroachState cockroachState { get; private set; }

    public bool IsOnTutorial => cockroachState == CockroachState.Turotial;

    /// <summary>
    /// In Kill it points from the spray to the first living cockroach, in Clean from the first
    /// collectable one to the can. It is null in the tutorial, and also in the second before
    /// SetupClean, when no cleanCol is enabled yet.
    /// </summary>
    public TaskMove? NextMove => cockroachState switch
    {
        CockroachState.Kill when cockroaches.Find(static each => !each.IsDie) is { } running =>
            new(fryingSpray.Object.Position, running.Object.Position),
        CockroachState.Clean when cockroaches.Find(static each => each.cleanCol.Enabled) is { } stunned =>
            new(stunned.Object.Position, cockroachTrash.Object.Position),
        _ => null,
    };

    protected override void OnCreated() => fryingSpray.cockroachPhase = this;

    protected override void OnStarted() => StartHunt();

    /// <summary>
    /// The phase may be destroyed in the middle of the hunt, and its handlers must not stay on
    /// GameManager's events.
    /// </summary>
    protected override void OnDestroyed() => EndWingLoop();

    public override void Declare(Needs needs)
    {
        needs.That(spawnPos.Children.Count > 0, "a hunt needs spawn points under its spawnPos");
        needs.That(needs.All<BaseDragInteractHandler>().Any(), "a hunt needs a BaseDragInteractHandler, or nothing can be picked up");
        needs.Figure(tutHand).Clips(HandClip);
    }

    /// <summary>
    /// True for an empty list as well, so it means something only once StartHunt has spawned the
    /// cockroaches.
    /// </summary>
    public bool IsAllCockroachDie() => cockroaches.TrueForAll(static each => each.IsDie);

    public bool IsAllCockroachClean() => cockroaches.TrueForAll(static each => each.IsCleaned);

    public void KillCockroach(Cockroach cockroach)
    {
        // A second hit on a dead one would otherwise pass the check for all dead again and repeat
        // the end of the tutorial step.
        if (cockroach.IsDie)
            return;

        if (IsOnTutorial)
        {
            EndStep0(cockroach);
        }
        else if (cockroachState == CockroachState.Kill && cockroaches.Contains(cockroach))
        {
            cockroach.Die(cockroachTrash, level);
            if (!IsAllCockroachDie())
                return;

            EndKillState();
            // Set at once, not with the delayed start, so that further hits no longer count as
            // kills.
            cockroachState = CockroachState.Clean;
            this.Later(1, StartCleanState);
        }
    }

    public void WinTutStep1()
    {
        HideHand();
        // Must come before StartHunt, which reads it and would otherwise set up the tutorial
        // again.
        IsWinTutorial = true;
        fryingSpray.ReturnStart().Then(StartHunt);
    }

    void StartHunt()
    {
        if (!IsWinTutorial)
        {
            InitTutorial();
            return;
        }

        cockroaches.AddRange(spawnPos.Children.Select(Spawn));
        cockroachState = CockroachState.Kill;
        // EndKillState turned the floor off at the end of the tutorial's kill, so it is turned on
        // again here.
        floorCol.Enabled = true;
        fryingSpray.Arm();
        PlayLoopAudio();
        // The wings fall silent while the game is paused; EndWingLoop takes both handlers off
        // again.
        GameManager.OnPauseGame += StopLoopAudio;
        GameManager.OnResumeGame += PlayLoopAudio;
    }

    /// <summary>
    /// Serves both the tutorial and the hunt; the caller decides whether the new cockroach joins
    /// the list.
    /// </summary>
    Cockroach Spawn(SceneObject place)
    {
        var cockroach = Content.Require<Template>(CockroachTemplate).Spawn(place.Position, cockroachParent).Get<Cockroach>()!;
        cockroach.boid.Init(fryingSpray.sprayCenter, floorCol);
        return cockroach;
    }

    void EndKillState()
    {
        fryingSpray.EndKillPhase();
        floorCol.Enabled = false;
        EndWingLoop();
    }

    void StartCleanState()
    {
        cockroachTrash.StartAnim(this);
        cockroaches.ForEach(static each => each.SetupClean());
    }

    void InitTutorial()
    {
        tutCockroach = Spawn(step0_CockroachSpawnPos);
        tutCockroach.StandStill();
        cockroachState = CockroachState.Turotial;
        ShowHand(step0_StartMove, step0_EndMoce);
    }

    void EndStep0(Cockroach cockroach)
    {
        HideHand();
        cockroach.Die(cockroachTrash, level);
        EndKillState();
        this.Later(1, () => StartStep1(cockroach));
    }

    /// <summary>
    /// Waits for the can's entrance to finish, so the cockroach can be picked up only when there is
    /// somewhere to carry it.
    /// </summary>
    void StartStep1(Cockroach cockroach) => cockroachTrash.StartAnim(this).Then(() =>
    {
        cockroach.SetupClean();
        ShowHand(step1_StartMove, step1_EndMoce);
    });

    void ShowHand(SceneObject from, SceneObject to)
    {
        tutHand.Show(HandClip, loop: true);
        // Put at the start before the move begins, since the tween runs from where the hand is.
        tutHand.Object.Position = from.Position;
        handLoop = tutHand.MoveTo(to.Position, seconds: 1).Repeat(-1).WithId(this);
    }

    void HideHand()
    {
        handLoop?.Kill();
        tutHand.Object.SetActive(false);
    }

    void PlayLoopAudio() => AudioManager.Instance.PlayLoop(InsectWingsFly);

    void StopLoopAudio() => AudioManager.Current?.StopLoop();

    /// <summary>
    /// Also runs after the tutorial's kill, when no handler was added; removing an absent handler
    /// does nothing, so repeated calls do no harm.
    /// </summary>
    void EndWingLoop()
    {
        StopLoopAudio();
        GameManager.OnPauseGame -= StopLoopAudio;
        GameManager.OnResumeGame -= PlayLoopAudio;
    }
}
