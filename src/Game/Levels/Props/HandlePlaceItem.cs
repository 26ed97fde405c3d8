namespace Nookery.Game;

/// <summary>Counts the placements that are bound to it, and tells when the last one has come.</summary>
public sealed class HandlePlaceItem : Component
{
    public int numberOfPlace;
    public Signal OnPlaceDone = new();

    public void OnPlaceItem()
    {
        if (numberOfPlace-- == 1)
            OnPlaceDone.Invoke();
    }
}
