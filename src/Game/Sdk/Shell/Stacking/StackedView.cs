namespace Nookery.Game;

/// <summary>What the popups and the screens of the SDK's own interface have in common: clips, callbacks and a life in a cache.</summary>
public abstract class StackedView : Component
{
    public ClipPlayer? animation;
    public string? showAnimationClip;
    public string? hideAnimationClip;

    /// <summary>Kept for the next time when it closes.</summary>
    public bool isCache;

    /// <summary>Kept even when the cache is released.</summary>
    public bool isFixedCache;

    public Button? backBtn;

    Action? showCompletedCallback;
    Action? hideCompletedCallback;

    public bool isShowed { get; private set; }

    protected override void OnStarted() => SetupUI();

    public virtual void SetupUI() => backBtn?.onClick.Add(OnCloseClick);

    public virtual void Refresh()
    {
    }

    public virtual void OnShowFinish() => showCompletedCallback?.Invoke();

    public virtual void OnCloseClick() => Hide();

    public abstract void Hide();

    protected void BeginShow(Action? onShown, Action? onHidden)
    {
        // A view that is called back while it leaves must not be taken away when its old clip ends.
        Tween.Kill(this);
        (showCompletedCallback, hideCompletedCallback) = (onShown, onHidden);
        isShowed = true;
        Object.MakeLast();
    }

    /// <summary>Plays the hide clip, then runs <paramref name="leave"/> and tells the caller.</summary>
    protected void BeginHide(Action leave)
    {
        if (!isShowed)
            return;

        isShowed = false;
        Tween.Kill(this);
        After(Play(hideAnimationClip), () =>
        {
            leave();
            hideCompletedCallback?.Invoke();
        });
    }

    /// <summary>Returns the clip's length; 0 without one, or while game time stands still.</summary>
    protected float Play(string? clip)
    {
        if (animation is null || clip is null || Time.Scale <= 0 || !Object.IsActiveInScene)
            return 0;

        animation.Play(clip);
        return animation.LengthOf(clip);
    }

    protected void After(float seconds, Action action)
    {
        if (seconds > 0)
            Tween.Delay(seconds, action).WithId(this).EndsWith(Object);
        else
            action();
    }
}
