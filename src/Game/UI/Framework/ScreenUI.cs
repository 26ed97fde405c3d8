namespace Nookery.Game;

/// <summary>A whole screen of the game, of which the <see cref="UIManager"/> shows one at a time.</summary>
public abstract class ScreenUI : Component
{
    /// <summary>Kept for the next time; otherwise it is destroyed when it is switched off.</summary>
    public bool isCache;

    public static event Action<ScreenUI>? OnDestroyScreen;

    protected UIManager uiManager { get; private set; }

    public virtual void Initialize(UIManager uiManager) => this.uiManager = uiManager;

    public virtual void Active() => Object.SetActive(true);

    public virtual void Deactive()
    {
        Object.SetActive(false);
        if (isCache)
            return;

        OnDestroyScreen?.Invoke(this);
        OnScreenDestroyed();
    }

    public virtual void OnScreenDestroyed() { }
}
