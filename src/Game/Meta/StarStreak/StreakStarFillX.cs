namespace Nookery.Game;

/// <summary>The multiplier of the star streak inside a popup: a step up after a win, or back to the first as a warning.</summary>
public sealed class StreakStarFillX : Component
{
    public MultiplierTrack XBonus;

    /// <summary>Whether the marker moves after it has been placed.</summary>
    public bool isRun = true;

    /// <summary>With <paramref name="fillUp"/> the win has been counted already: that happens before its celebration.</summary>
    public void Show(bool fillUp, float timeDelay1, float timeDelay2)
    {
        Object.SetActive(StarStreak.CountsFor(LevelRestart.Running));
        if (!IsRunning)
            return;

        var idx = Math.Clamp(DataManager.countStreak - (fillUp ? 1 : 0), 0, XBonus.StepCount - 1);
        XBonus.Mark(idx);
        StopRoutines();
        if (isRun)
            CallAfter(timeDelay1 + timeDelay2, () => ClaimRoller(idx, fillUp));
    }

    void ClaimRoller(int idx, bool fillUp)
    {
        if (fillUp)
            XBonus.Slide(idx + 1, 0.35f);
        else
            XBonus.Slide(0, Math.Clamp(idx * 0.5f, 0.5f, 1.5f));
    }
}
