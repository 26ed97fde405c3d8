namespace Nookery.Game;

/// <summary>The SDK's own stack of popups, with one backdrop under the topmost that wants it.</summary>
public sealed class PopupManager : StackManager
{
    static PopupManager? mInstance;

    /// <summary>The backdrop, a sibling of the popups.</summary>
    public SceneObject transparent;

    public Image fade;
    public bool usingDefaultTransparent = true;

    // The last one is on top.
    readonly List<BasePopup> refStacks = [];

    public static PopupManager Instance => mInstance.OrNull() ?? Create<PopupManager>("Popup/PopupManager");

    protected override void OnCreated()
    {
        base.OnCreated();
        mInstance = this;
    }

    /// <param name="overlay">Leaves the open popups open.</param>
    public T ShowPopup<T>(Action? showCompletedCallback = null, Action? hideCompletedCallback = null, bool overlay = false)
        where T : BasePopup
    {
        var popup = SingletonPopup<T>.Instance ?? Obtain<T>();
        popup.Show(showCompletedCallback, hideCompletedCallback, overlay);
        return popup;
    }

    public bool HasPopup() => refStacks.Count > 0;

    public bool HasPopup<T>() where T : BasePopup => refStacks.Exists(popup => popup is T);

    public BasePopup? GetCurrentPopup() => refStacks.LastOrDefault();

    /// <summary>Closes the topmost popup. True while others remain.</summary>
    public bool SequenceHidePopup()
    {
        if (GetCurrentPopup() is { } top)
        {
            refStacks.Remove(top);
            top.Hide();
        }

        ChangeTransparentOrder();
        return HasPopup();
    }

    /// <summary>Goes to black, acts, and comes back.</summary>
    public void OnFade(Action action)
    {
        Tween.Kill(fade);
        fade.color = Color.FromBytes(0, 0, 0, 0);
        fade.FadeTo(1, 0.25f).Then(() =>
        {
            fade.FadeTo(0, 0.35f).After(0.05f);
            action();
        });
    }

    /// <summary>Closes all popups but one, and returns the sum of their hide clips' lengths.</summary>
    internal float HideAllBut(BasePopup kept)
    {
        Log.Info("tesskit: popup ForceHideAllCurrent " + kept.Name);
        var others = refStacks.FindAll(popup => popup != kept);
        refStacks.Clear();

        var seconds = others.Sum(popup => popup.HideSeconds);
        others.Reverse();
        others.ForEach(popup => popup.Hide());
        return seconds;
    }

    internal void Push(BasePopup popup)
    {
        TakeFromCache(popup);
        refStacks.Remove(popup);
        refStacks.Add(popup);
    }

    internal void Drop(BasePopup popup)
    {
        Log.Info("tesskit: popup Destroy " + popup.Name);
        refStacks.Remove(popup);
        PutAway(popup);
        ChangeTransparentOrder();
    }

    internal void ChangeTransparentOrder()
    {
        var top = refStacks.FindLast(popup => popup.usingDefaultTransparent && popup.Exists());
        transparent.SetActive(usingDefaultTransparent && top is not null);
        if (top is null)
            return;

        transparent.MakeLast();
        transparent.SiblingIndex = top.Object.SiblingIndex;
    }
}
