namespace Nookery.Game;

/// <summary>A placement of a full-screen format.</summary>
public sealed class AdPlacementFull : AdPlacementBase
{
    const long LongestShow = 11_000;

    public bool isShowing;
    public long tShow;

    public void setShowing(bool isShow)
    {
        isShowing = isShow;
        if (isShow)
            tShow = GameHelper.CurrentTimeMilisReal();
    }

    /// <summary>The mark lapses, so that a show whose close never arrives does not block the placement for good.</summary>
    public bool getShowing() => isShowing &= !GameHelper.HasPassed(LongestShow, since: tShow);
}
