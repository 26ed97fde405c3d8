/*
 * Plays the ending as a chain of timed steps from Begin: the room turns back, the overlay camera
 * takes over the picture and flies off, the dancers are triggered during the flight, and the sound
 * follows.
 */
namespace Nookery.Game;

/// <summary>The end of the rooftop party: the camera swoops down to the dance floor, and everybody joins in.</summary>
public sealed class Level5501 : Phase
{
    const string EndGame = "EndGame";
    const float FlightSeconds = 3;
    const float CueSeconds = 1.5f;
    const float WinSeconds = 7.5f;

    public Camera camOverlay;
    public SceneObject sky;
    public Vector3 posEndGame = new(-24.37787f, 17.09914f, 17.7503f);
    public Vector3 angleEndGame = new(19.8f, 119.6f, 0);
    public float sizeEndGame = 20;
    public List<ClipPlayer> animators = [];
    public PlayParallelAudio outroSFX;

    public override void Declare(Needs needs)
    {
        needs.EndingShot(camOverlay);
        needs.AtLeast(1, animators);
        animators.ForEach(animator => needs.Player(animator).Triggers(EndGame));
        needs.Value(outroSFX?.sound);
    }

    public override void Begin()
    {
        base.Begin();
        OnEndGame();
    }

    public void OnEndGame()
    {
        // Counted from the start, not from the dance: the turn takes 0.5 seconds, the dance comes
        // at 2 and the sound at 3.5, which leaves 4 seconds before the win at 7.5.
        this.Later(WinSeconds, OnWin);
        level.TurnBack().Then(() =>
        {
            camOverlay.TakeOver(level, sky);
            camOverlay.FlyTo(posEndGame, angleEndGame, sizeEndGame, FlightSeconds);
            this.Later(CueSeconds, Dance);
        });
    }

    void Dance()
    {
        animators.ForEach(static animator => animator.Trigger(EndGame));
        this.Later(CueSeconds, outroSFX.PlaySound);
    }
}
