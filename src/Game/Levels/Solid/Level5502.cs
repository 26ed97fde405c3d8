/*
 * Plays the ending in two halves. StartEnding turns the room back, hands the picture to the
 * overlay camera and lets the diver jump after the flight; StartBuoyAnim, called from outside this
 * class, sets the buoys and riders going and ends the phase.
 */
namespace Nookery.Game;

/// <summary>The end of the penguins' pool: the diver jumps, and his wave carries off the buoys with their two riders.</summary>
public sealed class Level5502 : Phase
{
    public const string Ending = "Start_Ending";

    const float FlightSeconds = 2;
    const float RideSeconds = 2.5f;

    public ClipPlayer jumpPenguin;
    public ClipPlayer buoy1, buoy2, buoy3, buoy4;
    public ClipPlayer penguin1, penguin2;

    /// <summary>The parts of the first two buoys that carry the riders.</summary>
    public SceneObject seat1, seat2;

    public Camera camOverlay;
    public SceneObject sky;
    public Vector3 posEndGame = new(-1.711589f, 29, 2.651265f);
    public Vector3 angleEndGame = new(25.2f, 150.4f, -0.0000061333f);
    public float sizeEndGame = 15.3f;

    /// <summary>
    /// The diver is left out, as his clip starts earlier, at about 0.5 + 2 = 2.5 seconds.
    /// </summary>
    ClipPlayer[] Afloat => [buoy1, buoy2, buoy3, buoy4, penguin1, penguin2];

    public override void Declare(Needs needs)
    {
        needs.EndingShot(camOverlay);
        foreach (var player in Afloat.Append(jumpPenguin))
            needs.Player(player).Clips(Ending);

        // OnWin is reached through StartBuoyAnim, so without that component the ending would stop
        // after the jump.
        needs.That(needs.All<Lv5502StartEnding>().Any(splash => splash.level5502 == this), "it needs a Lv5502StartEnding to end it");
    }

    public override void Begin()
    {
        base.Begin();
        StartEnding();
    }

    public void StartEnding() => level.TurnBack().Then(() =>
    {
        camOverlay.TakeOver(level, sky);
        camOverlay.FlyTo(posEndGame, angleEndGame, sizeEndGame, FlightSeconds, Ease.InOutSine);
        this.Later(FlightSeconds, () => jumpPenguin.CrossFade(Ending, 0.1f));
    });

    public void StartBuoyAnim()
    {
        // Seated before the clips start, so that the riders travel with their buoys.
        penguin1.Object.SetParent(seat1);
        penguin2.Object.SetParent(seat2);
        foreach (var player in Afloat)
            player.Play(Ending);

        this.Later(RideSeconds, OnWin);
    }
}
