namespace Nookery.Game;

/// <summary>The box in which a phase's items wait. It stays hidden until <see cref="Appear"/>; then taps bring the items out.</summary>
public abstract class RoomBox : BaseTappableObject
{
    public HomeDecorBase home { get; private set; }

    public bool isOpenBox { get; protected set; }

    /// <summary>The phase has no more items for it.</summary>
    public bool isDisappear { get; private set; }

    /// <summary>A second call changes nothing.</summary>
    public void SetUp(HomeDecorBase home)
    {
        if (this.home is not null)
            return;

        this.home = home;
        Object.SetActive(false);
    }

    public virtual void Appear()
    {
        Object.SetActive(true);
        AudioManager.Instance.PlayOneShot("BoxAppear", 0.7f, 1, 0);
    }

    public virtual void Disappear() => isDisappear = true;

    /// <summary>Asks an idle player for a tap.</summary>
    public abstract void HightLight();

    /// <summary>Called by the box's clips at the moment when an item leaves.</summary>
    public void SpawnItem()
    {
        AudioManager.Instance.PlayOneShot("Spawn", 0.9f, 0.8f, 0);
        home.SpawnItem();
        home.UpdateLastAction(true);
    }
}
