namespace Nookery.Game;

/// <summary>
/// Keeps the room still under an offer, a promo card, the store's sheet or a prompt of the shell. These open and close between other
/// popups in any order, so they are counted, and the wish to let the room run waits for the last of them.
/// </summary>
public static class RoomHold
{
    static readonly HashSet<object> holders = [];
    static bool isResumeOwed;

    public static bool IsHeld => holders.Count > 0;

    public static void Take(object holder)
    {
        if (!IsHeld && GameManager.Current is { } game)
        {
            isResumeOwed = game.levelController.currentLevel.OrNull() is { } room ? !room.IsPaused : !game.uiManager.HasPopupShowing();
            PopupUI.SetLevelRunning(false);
        }

        holders.Add(holder);
    }

    public static void Release(object holder)
    {
        if (holders.Remove(holder) && !IsHeld && isResumeOwed)
            ResumeAfterPopups();
    }

    /// <summary>Lets the room run, now or when what lies over it has closed: a late order's rewards may come at any moment.</summary>
    public static void ResumeAfterPopups()
    {
        if (UIManager.Current?.LowestShowing is { } popup)
            popup.resume = true;
        else
            PopupUI.SetLevelRunning(true);
    }

    /// <summary>True when the room is held; it then runs once it is let go.</summary>
    internal static bool PutsOffResume()
    {
        isResumeOwed |= IsHeld;
        return IsHeld;
    }
}
