/*
 * Tells a tap from a drag by time alone: TapOn starts the count, OnFrame adds to it, and TapOut
 * calls OnTapped if it stayed within LongestTap.
 */
namespace Nookery.Game;

/// <summary>A part of a search scene that answers a quick tap. A finger that stays longer is dragging the camera.</summary>
public abstract class QuickTap : BaseTappableObject
{
    public bool active { get; private set; }
    public bool IsBeingDragged { get; private set; }
    public float holdingTime { get; private set; }

    protected LevelFindObject levelFindObject { get; private set; }

    protected abstract float LongestTap { get; }

    protected override void OnFrame()
    {
        if (IsBeingDragged)
            holdingTime += Time.Delta;
    }

    /// <summary>
    /// Until this is called, active is false and no press counts.
    /// </summary>
    public void Initialize(LevelFindObject level) => (levelFindObject, active) = (level, true);

    public void SetActive(bool state) => active = state;

    public override void TapOn() => (IsBeingDragged, holdingTime) = (active && !isComplete, 0);

    public override void TapOut()
    {
        // Asks active again, so that switching it off during a press cancels the tap.
        var wasTap = active && IsBeingDragged && holdingTime <= LongestTap;
        IsBeingDragged = false;
        if (wasTap && levelFindObject is { isCompelte: false, paused: false })
            OnTapped();
    }

    protected abstract void OnTapped();
}
