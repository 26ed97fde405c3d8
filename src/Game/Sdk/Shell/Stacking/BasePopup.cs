/*
 * Gives popups their show, reshow and hide steps on top of StackedView and keeps PopupManager's
 * stack in line with them. Show pushes the popup at once but may delay its appearance, while Hide
 * drops it only in the callback given to BeginHide. SingletonPopup adds static access to one
 * instance.
 */
namespace Nookery.Game;

/// <summary>A popup of the <see cref="PopupManager"/>.</summary>
public abstract class BasePopup : StackedView
{
    public bool usingDefaultTransparent = true;

    internal float HideSeconds => animation is not null && hideAnimationClip is not null ? animation.LengthOf(hideAnimationClip) : 0;

    /// <param name="overlay">Without it, the open popups close first and this one waits for them.</param>
    public void Show(Action? showCompletedCallback = null, Action? hideCompletedCallback = null, bool overlay = false)
    {
        Log.Info("tesskit: popup Show " + Name);
        BeginShow(showCompletedCallback, hideCompletedCallback);

        var manager = PopupManager.Instance;
        var wait = overlay ? 0 : manager.HideAllBut(this);
        // Pushed before the wait, so the manager already holds the popup while it is still
        // inactive.
        manager.Push(this);
        Object.SetActive(wait == 0);

        After(wait, () =>
        {
            Object.SetActive(true);
            Play(showAnimationClip);
            manager.ChangeTransparentOrder();
            // Runs as the clip starts, whereas Reshow waits for the clip.
            OnShowFinish();
            LogNativeAdRefresh();
        });
    }

    public void Reshow()
    {
        Log.Info("tesskit: popup Reshow " + Name);
        Object.MakeLast();
        PopupManager.Instance.Push(this);
        PopupManager.Instance.ChangeTransparentOrder();
        After(Play(showAnimationClip), OnShowFinish);
    }

    public override void Hide()
    {
        // A call on a destroyed popup ends here, before the manager is touched.
        if (!this.Exists())
            return;

        Log.Info("tesskit: popup hide " + Name);
        BeginHide(() =>
        {
            PopupManager.Instance.Drop(this);
            LogNativeAdRefresh();
        });
    }

    static void LogNativeAdRefresh()
    {
        Note();
        Tween.Delay(0.1f, Note);

        static void Note() => Log.Info("nesskit: RefreshNaitveAds");
    }
}

/// <summary>A popup of which there is one, wherever it stands in the scene.</summary>
public abstract class SingletonPopup<T> : BasePopup where T : BasePopup
{
    public static T? Instance { get => field.OrNull(); private set; }

    /// <summary>
    /// A later popup of the same T replaces the earlier one.
    /// </summary>
    protected override void OnCreated() => Instance = Get<T>();
}
