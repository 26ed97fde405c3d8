namespace Nookery.Game;

/// <summary>A room's script that answers when two things are both in place, and again whenever either reports once more.</summary>
public abstract class TwoPlacementGate : Component
{
    bool hasFirst;
    bool hasSecond;

    protected abstract void React();

    protected void PlaceFirst()
    {
        hasFirst = true;
        if (hasSecond)
            React();
    }

    protected void PlaceSecond()
    {
        hasSecond = true;
        if (hasFirst)
            React();
    }
}
