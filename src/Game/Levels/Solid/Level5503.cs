/*
 * Feeds cows and runs the closing show. Cows and grass may be placed in either order: cows wait in
 * a list until isPlaceGrass is set, and both reactions end in Feed. OnWin starts a chain in which
 * each step begins when the one before ends: turn back, camera flight, shake with the growth,
 * camera return. A replay skips the chain and goes straight to Grow.
 */
namespace Nookery.Game;

/// <summary>The cows eat once they have grass; when the farm is whole, the beanstalk shoots up to the clouds with its gardener.</summary>
public sealed class Level5503 : Component, IRoomScript
{
    const string Grass = "Grass";
    const string EndGame = "EndGame";
    const string Growing = "Take 001";
    const string Riding = "Asset_meo5_End";
    const float FlightSeconds = 1.65f;
    const float ShakeSeconds = 5.2f;
    const float ReturnSeconds = 1;
    /// <summary>
    /// Adds up the chain that OnWin starts, so a step added there must be added here too. Without
    /// the turn back it comes to 1.65 + 5.2 + 1 = 7.85 seconds.
    /// </summary>
    const float ShowSeconds = EndingShots.TurnBackSeconds + FlightSeconds + ShakeSeconds + ReturnSeconds;

    public ClipPlayer bean;
    public List<ClipPlayer> catsToEnd = [];
    public ClipPlayer catGrow;
    public Vector3 camPos;
    public Vector3 camAngle;
    public float camSize;
    public Camera camEnding;
    public SceneObject sky;
    public PlayParallelAudio outroSFX;

    /// <summary>Those that still wait for grass.</summary>
    readonly List<ClipPlayer> cows = [];

    bool isPlaceGrass;
    float saveSize;

    Level Level => Object.GetInParents<Level>()!;

    public void Declare(Needs needs)
    {
        needs.EndingShot(camEnding);
        needs.That(camSize > 0, "camSize needs a value");
        needs.Player(bean).Clips(Growing);
        needs.Player(catGrow).Clips(Riding);
        catsToEnd.ForEach(cat => needs.Player(cat).Triggers(EndGame));
        // The cows have no field of their own, so they are checked through the arguments bound to
        // OnPlaceCow.
        needs.Reaction(OnPlaceCow).Arguments<ClipPlayer>().ForEach(cow => needs.Player(cow).Triggers(Grass));
        needs.Reaction(OnPlaceGrass);
        needs.Reaction(OnWin).Exactly(1);
        needs.Reaction(GrowInReplay);
        needs.Value(outroSFX?.sound);
        needs.That(needs.All<ShowPhase>().Any(static show => show.seconds >= ShowSeconds),
            "it needs a ShowPhase that outlasts its show, or the rating would cover it");
    }

    public void OnPlaceCow(ClipPlayer cow)
    {
        cows.Add(cow);
        // A cow placed after the grass eats at once; an earlier one stays in the list until
        // OnPlaceGrass.
        if (isPlaceGrass)
            Feed();
    }

    public void OnPlaceGrass()
    {
        isPlaceGrass = true;
        Feed();
    }

    public void OnWin()
    {
        camEnding.TakeOver(Level, sky);
        Level.TurnBack().Then(() =>
        {
            // Must be read before FlyTo, which takes the size to camSize; Quake zooms back to this
            // value.
            saveSize = camEnding.size;
            camEnding.FlyTo(camPos, camAngle, camSize, FlightSeconds).Then(Quake);
        });
    }

    /// <summary>For the last item: a replay is never won, but the finished farm has its beanstalk.</summary>
    public void GrowInReplay()
    {
        // In normal play this does nothing, as Quake grows the beanstalk after the win.
        if (Level.isPreview)
            this.Later(1, Grow);
    }

    void Feed()
    {
        cows.ForEach(static cow => cow.Trigger(Grass));
        // Emptied so that a later cow does not trigger the earlier ones again.
        cows.Clear();
    }

    void Grow()
    {
        bean.Object.SetActive(true);
        bean.Play(Growing);
        catsToEnd.ForEach(static cat => cat.Trigger(EndGame));
        catGrow.Play(Riding);
    }

    void Quake()
    {
        outroSFX.PlaySound();
        Grow();
        camEnding.ShakePosition(0.3f, ShakeSeconds).Then(() =>
        {
            // The move and the zoom start together and last equally long, so ReturnSeconds counts
            // only once in ShowSeconds.
            camEnding.MoveTo(Level.viewZoom[^1].Center, ReturnSeconds);
            camEnding.ZoomTo(saveSize, ReturnSeconds);
        });
    }
}
