namespace Nookery.Game;

/// <summary>How a popup's panel comes and goes.</summary>
public enum AnimShowPopUp { None, MoveMent, ScalePunch }

/// <summary>A panel over the screen that holds the level paused and the room's touch off for as long as it shows.</summary>
public abstract class PopupUI : Component
{
    const float MoveSeconds = 0.3f;
    const float OffScreenX = -2000;

    /// <summary>Kept for the next time; otherwise it is destroyed once it has closed.</summary>
    public bool isCache;

    public bool isAniClose = true;
    public AnimShowPopUp animType;
    public CanvasRect? mainPopUp;
    public Image? fadeBG;

    float currentAlpha;
    Tween? closeStep;
    Tween? panelMotion;
    Tween? shadeMotion;

    public static event Action<PopupUI>? OnShow;

    public static event Action<PopupUI>? OnHide;

    public static event Action<PopupUI>? OnDestroyPopup;

    /// <summary>True from <see cref="Show"/> until <see cref="Hide"/> begins.</summary>
    public bool isShowing { get; set; }

    /// <summary>Whether hiding gives the level and the touch back. Showing sets it; clear it to leave the level paused.</summary>
    public bool resume { get; set; }

    /// <summary>The opener's action, run once when the popup has gone.</summary>
    public Action? onClose { get; set; }

    /// <summary>Runs after <see cref="onClose"/> at every close.</summary>
    public Action? onHide { get; set; }

    protected UIManager uiManager { get; private set; }

    public virtual void Initialize(UIManager manager)
    {
        uiManager = manager;
        Object.SetActive(false);
        isShowing = false;
        currentAlpha = fadeBG?.Opacity ?? 0;
    }

    public virtual void Show(Action? onClose)
    {
        FinishClosing();
        this.onClose = onClose;
        resume = isShowing = true;

        AnimateShow();
        Object.SetActive(true);
        SetLevelRunning(false);
        OnShow?.Invoke(this);
    }

    /// <summary>Gives the level back, unless another popup still lies over it: then that one does when it closes.</summary>
    public virtual void Hide()
    {
        var wasShowing = isShowing;
        isShowing = false;
        if (resume)
            RoomHold.ResumeAfterPopups();

        if (!wasShowing)
            return;

        var delay = isAniClose ? AnimateHide() : MoveSeconds;
        closeStep = Tween.Delay(delay, () => Close(mayDestroy: true)).WithId(this).EndsWith(Object);
    }

    public virtual void OnPopupDestroyed() { }

    /// <summary>Ends a close that is under way at once, so that its last step cannot switch off a popup that shows again.</summary>
    internal void FinishClosing()
    {
        if (closeStep is null)
            return;

        closeStep.Kill();
        Close(mayDestroy: false);
    }

    /// <summary>Wires a button that is deaf while the popup closes, so that a second tap cannot buy or leave twice.</summary>
    protected void Bind(Button button, Action action) => button.onClick.Add(() =>
    {
        if (isShowing)
            action();
    });

    /// <summary>What a close button does.</summary>
    protected void Dismiss()
    {
        TapSound.Play();
        Hide();
    }

    internal static void SetLevelRunning(bool runs)
    {
        // A lesson under the popups lets the level go by itself.
        if (GameManager.Current is not { } game || (runs && (RoomHold.PutsOffResume() || TutorialCtrl.Current is { showTut: true })))
            return;

        if (runs)
        {
            game.interactHandler.OrNull()?.Activate();
            game.levelController.Resume();
        }
        else
        {
            game.interactHandler.OrNull()?.Deactivate();
            game.levelController.Pause();
        }
    }

    void AnimateShow()
    {
        StopMotion();
        if (mainPopUp is { } panel && animType == AnimShowPopUp.MoveMent)
        {
            panel.position = panel.position with { X = OffScreenX };
            panelMotion = panel.SlideXTo(0, MoveSeconds);
        }

        if (animType != AnimShowPopUp.ScalePunch)
            return;

        if (mainPopUp is not null)
        {
            mainPopUp.Object.LocalScale = Vector3.Zero;
            panelMotion = Tween.Sequence().Append(mainPopUp.ScaleTo(1.1f, MoveSeconds)).Append(mainPopUp.ScaleTo(1, 0.1f)).EndsWith(Object);
        }

        if (fadeBG is not null)
        {
            fadeBG.Opacity = 0;
            shadeMotion = fadeBG.FadeTo(currentAlpha, MoveSeconds);
        }
    }

    /// <summary>Gives the seconds after which nothing of the popup is left to see.</summary>
    float AnimateHide()
    {
        StopMotion();
        if (animType == AnimShowPopUp.ScalePunch)
            shadeMotion = fadeBG?.FadeTo(0, MoveSeconds).WithId(this);

        if (mainPopUp is null || animType == AnimShowPopUp.None)
            return MoveSeconds;

        if (animType == AnimShowPopUp.MoveMent)
        {
            panelMotion = mainPopUp.SlideXTo(OffScreenX, MoveSeconds).Eased(Ease.Linear).WithId(this);
            return 0.32f;
        }

        panelMotion = Tween.Sequence()
            .Append(mainPopUp.ScaleTo(1.1f, 0.1f))
            .Append(mainPopUp.ScaleTo(0, MoveSeconds).Eased(Ease.OutQuart))
            .WithId(this).EndsWith(Object);
        return 0.42f;
    }

    void StopMotion()
    {
        panelMotion?.Kill();
        shadeMotion?.Kill();
    }

    void Close(bool mayDestroy)
    {
        // Taken first, because the action may show this very popup again and bring an action of its own.
        var openersAction = onClose;
        (onClose, closeStep) = (null, null);

        Object.SetActive(false);
        Log.Guard(openersAction, this);
        Log.Guard(onHide, this);
        OnHide?.Invoke(this);

        if (isCache || isShowing || !mayDestroy)
            return;

        OnDestroyPopup?.Invoke(this);
        OnPopupDestroyed();
    }
}
