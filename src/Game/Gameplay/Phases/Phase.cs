namespace Nookery.Game;

/// <summary>An opening interaction stands at the head of a level's phases, and configuration can switch it off.</summary>
public enum PhaseType { HomePhase, FistInteractPhase }

/// <summary>One task of a level. It is set up with the level, begun in its turn, and hands back by calling <see cref="OnWin"/>.</summary>
public class Phase : Component, IRoomScript
{
    public PhaseType phaseType;

    /// <summary>Absent until <see cref="SetUp"/>, which a finished VIP room never calls.</summary>
    public Level level { get; protected set; }

    public UIScreenGameplay uiGameplay { get; protected set; }

    public bool IsWin { get; protected set; }

    /// <summary>True for a phase that uncovers the next one in place, so that the camera and the drawing order stay as they are.</summary>
    public virtual bool KeepsView => false;

    /// <summary>The steps that are done, by the names under which a VIP room saves them.</summary>
    public virtual IEnumerable<string> DoneSteps => [];

    public virtual void Declare(Needs needs) { }

    public virtual void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        (this.level, this.uiGameplay) = (level, uiGameplay);
        IsWin = false;
    }

    public virtual void Begin() => IsWin = false;

    public virtual void OnWin()
    {
        level.OnPhaseDone();
        IsWin = true;
    }

    public virtual void OnLevelDone() { }

    /// <summary>Gets the names of the items that a VIP room had in place when it was left.</summary>
    public virtual void LoadData(List<string> itemDones) { }

    /// <summary>The steps that the phase adds to the level's progress bar.</summary>
    public virtual int GetMaxProcess() => 0;

    public virtual string GetData() => IsWin ? "Done" : "[]";

    /// <summary>A task with a replay of its own in a finished VIP room plays it and gives true, which ends the room's replay.</summary>
    public virtual bool VIPMapReplay() => false;
}
