namespace Nookery.Game;

/// <summary>Something comes, or goes, a while after a placement.</summary>
public sealed class Level5 : Component, IRoomScript
{
    public SceneObject? item;

    public void Declare(Needs needs) => needs.Reaction(OnPlaceItem);

    public void OnPlaceItem(float timeDelay) => CallAfter(timeDelay, () => item?.SetActive(true));

    public void OnRemoveItem(float timeDelay) => CallAfter(timeDelay, () => item?.SetActive(false));
}
