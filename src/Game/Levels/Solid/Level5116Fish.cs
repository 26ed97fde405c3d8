/*
 * Runs a small fishing sequence beside the order of the phases: DropBait leads to Cast,
 * ActiveReel, a tap in HandleClick, ReelIn and Land. Timers join these steps, apart from the tap.
 * isDoneFish records the catch and isStartPhase that the phase has begun; whichever comes second
 * calls OnWin. A finished or previewed room skips to ShowCatch instead.
 */
namespace Nookery.Game;

/// <summary>The cat casts once it has bait, and a tap on the fish reels it in: one step, which may be taken before its turn.</summary>
public sealed class Level5116Fish : Phase
{
    const string FisherCasting = "asset_meo_03_Tha_Moi_1";
    const string FishBiting = "Fish_Tha_Moi_1";
    const string FisherReeling = "asset_meo_03_Cau_Ca";
    const string FishCaught = "Fish_Cau_Ca_1";
    const float Fade = 0.1f;
    const float CastSeconds = 2.15f;
    const float ReelSeconds = 6.15f;

    public ClipPlayer fishAnim;
    public ClipPlayer fisherAnim;

    bool isStartPhase;
    bool isDoneFish;

    /// <summary>The fish can be tapped.</summary>
    public bool isActiveReel { get; private set; }

    public override IEnumerable<string> DoneSteps => isDoneFish ? [Name] : [];

    SolidCollider TouchShape => Get<SolidCollider>()!;

    protected override void OnCreated()
    {
        TouchShape.Enabled = false;
        Object.SetActive(false);
    }

    /// <summary>
    /// A room left between ActiveReel and ReelIn would otherwise keep its handler subscribed.
    /// </summary>
    protected override void OnDisabled() => InteractHandler.OnMouseDown -= HandleClick;

    public override void Declare(Needs needs)
    {
        needs.That(Get<SolidCollider>() is not null, "its phase needs a solid collider around the fish");
        needs.Player(fisherAnim).Clips(FisherCasting, FisherReeling);
        needs.Player(fishAnim).Clips(FishBiting, FishCaught);
        needs.Reaction(DropBait).Exactly(1);
    }

    public override int GetMaxProcess() => 1;

    /// <summary>
    /// Name is the key here and in DoneSteps, so it must stay the same for a saved catch to be
    /// found.
    /// </summary>
    public override void LoadData(List<string> itemDones) => isDoneFish = itemDones.Contains(Name);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        level.SetBG(Object);
    }

    public override void Begin()
    {
        base.Begin();
        if (isDoneFish)
            OnWin();
        else
            isStartPhase = true;
    }

    public void DropBait()
    {
        Object.SetActive(true);
        // The choice is made now, not when the 0.1 seconds are over.
        this.Later(0.1f, isDoneFish || Object.GetInParents<Level>()!.isPreview ? ShowCatch : Cast);
    }

    public void ActiveReel()
    {
        isActiveReel = TouchShape.Enabled = true;
        InteractHandler.OnMouseDown += HandleClick;
    }

    public void HandleClick()
    {
        if (isActiveReel && InteractHandler.SolidAt(Input.Pointer) == Object)
            ReelIn();
    }

    public void ReelIn()
    {
        Play(FisherReeling, FishCaught);
        InteractHandler.OnMouseDown -= HandleClick;
        // Input is shut off before the 6.15 seconds run, so that further taps cannot start a
        // second reel and count the step twice.
        isActiveReel = TouchShape.Enabled = false;
        this.Later(ReelSeconds, Land);
    }

    void Cast()
    {
        Play(FisherCasting, FishBiting);
        this.Later(CastSeconds, ActiveReel);
    }

    void Land()
    {
        isDoneFish = true;
        level.AddProcess();
        level.SetStatusItem(Name, Level.StatusPlaced);
        if (isStartPhase)
            OnWin();
    }

    /// <summary>A reopened or replayed room has its fish already.</summary>
    void ShowCatch()
    {
        Play(FisherReeling, FishCaught);
        // Moves both clips on to their end, so the catch is shown at once without its reeling.
        fisherAnim.Seek(fisherAnim.Remaining);
        fishAnim.Seek(fishAnim.Remaining);
    }

    void Play(string fisher, string fish)
    {
        fisherAnim.CrossFade(fisher, Fade);
        fishAnim.Object.SetActive(true);
        fishAnim.CrossFade(fish, Fade);
    }
}
