namespace Nookery.Game;

/// <summary>A phase that the player watches. While the level is paused it stands still, so that nothing is missed behind a popup.</summary>
/// <remarks>The room's figures and clips wait, and so do the tweens that have the phase as their id.</remarks>
public abstract class ScenePhase : Phase
{
    bool hasBegun;
    Action? goOn;

    protected override void OnFrame()
    {
        var isHeld = hasBegun && !IsWin && level.IsPaused;
        if (isHeld && goOn is null)
        {
            Hold();
        }
        else if (!isHeld && goOn is not null)
        {
            goOn();
            goOn = null;
        }
    }

    public override void Begin()
    {
        base.Begin();
        hasBegun = true;
    }

    void Hold()
    {
        Tween.Pause(this);
        goOn = () => Tween.Resume(this);
        foreach (var figure in level.Object.GetAllInChildren<Skeleton>())
        {
            (var speed, figure.speed) = (figure.speed, 0);
            goOn += () => figure.speed = speed;
        }

        foreach (var player in level.Object.GetAllInChildren<ClipPlayer>())
        {
            (var speed, player.speed) = (player.speed, 0);
            goOn += () => player.speed = speed;
        }
    }
}
