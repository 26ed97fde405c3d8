namespace Nookery.Game;

/// <summary>The last phase of a VIP room: the camera closes in on its show, pulls back, and the room is won.</summary>
public abstract class VipEnding : LevelVipBase
{
    /// <summary>What the ending's figure loops in a replay, which has no ending: for a show that leaves something in the room.</summary>
    public string? animNameReplay;

    /// <summary>How many of <see cref="LevelVipBase.animNameEnding"/> it plays; 0 for a show without that figure.</summary>
    protected virtual int EndingNames => 1;

    /// <summary>From the end of the zoom-out to the win.</summary>
    protected virtual float WinDelay => 0;

    /// <summary>The ending's figure, for a room that plays it before the end too.</summary>
    protected Act Ending => new(animEnding!, animNameEnding);

    /// <summary>The sound player on the script's own object.</summary>
    protected PlayParallelAudio? OwnSound => Get<PlayParallelAudio>();

    public override void Declare(Needs needs)
    {
        needs.That(needs.All<Level>().Any(level => level.phases.LastOrDefault() == this), "it must be the room's last phase");
        needs.That(viewDefault.Size != default, "its phase needs the view to close in on");
        needs.OnePlacingPhase();
        needs.CallsOfFigures();
        if (EndingNames > 0)
            needs.Figure(animEnding).Clips(EndingNames, animNameEnding);
        if (animNameReplay is not null)
            needs.Figure(animEnding).Clips(animNameReplay);
    }

    public override bool VIPMapReplay()
    {
        if (animNameReplay is null)
            return false;

        SetAnimEnding(animNameReplay, 0, loop: true);
        ShowOutcome();
        return true;
    }

    public override void Begin()
    {
        base.Begin();
        BeginEnding();
    }

    /// <summary>What happens when the camera has closed in.</summary>
    protected abstract void Show();

    /// <summary>Beside <see cref="animNameReplay"/>: what else the ending has changed for good.</summary>
    protected virtual void ShowOutcome() { }

    /// <summary>A room that has something to wait for calls the base when that is over.</summary>
    protected virtual void BeginEnding() => ZoomInOutEnding(ShowOrWin, WinInTime);

    protected void ShowOrWin()
    {
        if (EndingNames == 0 || (animEnding is not null && animNameEnding.Count >= EndingNames))
        {
            Show();
            return;
        }

        OnWin();
        StopEnding();
    }

    /// <summary>Plays the first name once.</summary>
    protected void PlayOnce() => SetAnimEnding(animNameEnding[0], 0, loop: false);

    /// <summary>Plays the first name once, and then the second over and over.</summary>
    protected void PlayThenLoop(Action? between = null) => SetAnimEnding(animNameEnding[0], 0, loop: false, () =>
    {
        SetAnimEnding(animNameEnding[1], 0, loop: true);
        between?.Invoke();
    });

    /// <summary>For a show that wins by itself, perhaps before the camera is back.</summary>
    protected void WinAndHandBack()
    {
        OnWin();
        Cam.EnableInteract();
        Cam.EnableLimit();
    }

    protected void NeedsHold(Needs needs, float seconds) =>
        needs.That(timeEnding.Z >= seconds, FormattableString.Invariant($"timeEnding needs a hold of at least {seconds:0.##} seconds"));

    void WinInTime()
    {
        if (WinDelay > 0)
            this.Later(WinDelay, OnWin);
        else
            OnWin();
    }
}
