namespace Nookery.Game;

/// <summary>Something comes, or goes, a while after a placement.</summary>
public sealed class Level5 : Component
{
    public SceneObject? item;

    public void OnPlaceItem(float timeDelay) => CallAfter(timeDelay, () => item?.SetActive(true));

    public void OnRemoveItem(float timeDelay) => CallAfter(timeDelay, () => item?.SetActive(false));
}
