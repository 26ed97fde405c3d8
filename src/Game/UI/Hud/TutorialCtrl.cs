namespace Nookery.Game;

/// <summary>The guide that holds the level still and points at one button until it is tapped, and that shows how to pinch.</summary>
public class TutorialCtrl : Singleton<TutorialCtrl>
{
    /// <summary>Covers the screen and takes every touch. The hand, the spotlight and the guided button lie in it.</summary>
    public SceneObject holderClick;

    public CanvasRect handRectTransform;

    /// <summary>Where the guided button is lent to, so that it alone can be tapped.</summary>
    public CanvasRect guideButtonClick;

    /// <summary>A nine-slice with a hole in its middle: as its borders grow, the hole closes in on the button.</summary>
    public Image fillImage;

    public SceneObject pinchObj;

    Button? btnCur;
    Action? actionClose;
    (SceneObject Parent, int Index, Vector2 Position)? home;
    PinchZoom? pinch;
    float openBorderScale;

    public static int TutorialHint { get => Prefs.GetInt("tut_hint"); set => Prefs.SetInt("tut_hint", value); }

    public static int TutorialFreezeTime { get => Prefs.GetInt("tut_freeze_time"); set => Prefs.SetInt("tut_freeze_time", value); }

    public static int TutorialCompass { get => Prefs.GetInt("tut_compass"); set => Prefs.SetInt("tut_compass", value); }

    public static int TutorialZoomCam { get => Prefs.GetInt("tut_zoom"); set => Prefs.SetInt("tut_zoom", value); }

    public static int TutorialBoosterStep { get => Prefs.GetInt("tut_step", 1); set => Prefs.SetInt("tut_step", value); }

    /// <summary>A lesson waits meanwhile: it pauses the level, which would knock an item out of the hand.</summary>
    public static bool IsHandBusy => Input.Touches.Count > 0;

    /// <summary>A button guide is running.</summary>
    public bool showTut => holderClick.IsActive;

    protected override void OnCreated()
    {
        base.OnCreated();
        openBorderScale = fillImage.borderScale;
    }

    protected override void OnFrame()
    {
        // After a pinch that came before the guide did, nothing listens for the next one; and a wheel is no touch.
        if (pinchObj.IsActive && (Input.Touches.Count > 0 || (pinch is null && Input.Pinch != 1)))
            HidePinch();
    }

    public static bool IsCompletedTutorial(string id) => Prefs.GetInt("completed_tutorial_" + id) != 0;

    public static void CompleteTutorial(string id) => Prefs.SetInt("completed_tutorial_" + id, 1);

    public static void PlusStepBooster() => TutorialBoosterStep++;

    /// <summary>Ends the lesson on zooming. A gift of boosters on the same level has been waiting for that.</summary>
    public static void PlusStepZoom()
    {
        TutorialZoomCam++;
        Tween.Delay(0.6f, () => GameManager.Instance.levelController.currentLevel.OrNull()?.GiftUser());
    }

    /// <summary>
    /// Pauses the level, and after <paramref name="delay"/> shows the button and points at it. The smaller <paramref name="endValue"/>,
    /// the tighter the spotlight. A request is dropped while another guide runs.
    /// </summary>
    public void GuideButtonClick(SceneObject? objTut, float delay, float endValue, Action? actionClose)
    {
        if (!objTut.Exists() || showTut)
            return;

        GameManager.Instance.levelController.Pause();
        this.actionClose = actionClose;
        btnCur = objTut.Get<Button>();

        holderClick.SetActive(true);
        handRectTransform.Object.SetActive(false);
        fillImage.Object.SetActive(false);
        LogTutorialAction(isStart: true, isFinish: false);
        Tween.Delay(delay, () => PointAt(objTut, endValue)).InGameTime().WithId(holderClick);
    }

    /// <summary>Ends the button guide and lets the level go on.</summary>
    public void Deactive()
    {
        if (btnCur.Exists() && actionClose is { } action)
        {
            action();
            LogTutorialAction(isStart: false, isFinish: false);
        }

        EndButtonGuide();
        RoomHold.ResumeAfterPopups();
        LogTutorialAction(isStart: false, isFinish: true);
    }

    public void StartPinch()
    {
        HidePinch();
        Tween.Delay(3, () => pinchObj.SetActive(true)).WithId(pinchObj);
        pinch = GameManager.Instance.camCtrl.pinchCamera;
        pinch.onPinched.Add(ChangeSize);
        LogTutorialAction(isStart: true, isFinish: false);
    }

    /// <summary>The player has pinched.</summary>
    public void ChangeSize()
    {
        HidePinch();
        LogTutorialAction(isStart: false, isFinish: true);
    }

    /// <summary>Drops every guide, for a level that is being unloaded.</summary>
    public void ClearTutorial()
    {
        EndButtonGuide();
        HidePinch();
        Tween.Kill(pinchObj);
    }

    public void LogTutorialAction(bool isStart, bool isFinish)
    {
        if ((isStart ? "start" : isFinish ? "finish" : MiddleStep()) is { } step)
            LogTracker.LogTutorialAction(step, isStart);
    }

    /// <summary>Where a point of the room is on the canvas of the stacking popups.</summary>
    public static Vector2 WorldToScreenPoint(Vector3 world) =>
        GameManager.Instance.camCtrl.mainCamera.WorldToScreen(world).XY() / PopupManager.Instance.canvas.ScaleFactor;

    /// <summary>The anchored position at which the hand stands on a part of the interface.</summary>
    public Vector2 WorldToScreenPoint(CanvasRect part)
    {
        var hand = handRectTransform.Object;
        return handRectTransform.position + (hand.Parent!.ToLocalPoint(part.Object.Position) - hand.LocalPosition).XY();
    }

    string? MiddleStep()
    {
        if (btnCur?.Get<ItemHintBtn>() is { } booster)
            return "use_booster_" + booster.GetNameBooster();

        return btnCur?.Get<BtnOnOff>() is null ? null : "click_zoom";
    }

    void PointAt(SceneObject target, float endValue)
    {
        // The target itself may be hidden until now; but where its surroundings have gone, nothing is left to tap.
        if (!target.Exists() || target.Parent is not { IsActiveInScene: true } parent)
        {
            Deactive();
            return;
        }

        target.SetActive(true);
        guideButtonClick.Object.SetActive(true);
        if (btnCur.Exists())
        {
            btnCur.onClick.Add(Deactive);
            home = (parent, target.SiblingIndex, target.Rect!.position);
            target.SetParent(guideButtonClick.Object);
        }

        handRectTransform.position = WorldToScreenPoint(target.Rect!);
        fillImage.Object.Position = target.Position;
        fillImage.borderScale = openBorderScale;
        fillImage.Object.SetActive(true);
        Tween.Number(1, endValue, 0.4f, share => fillImage.borderScale = openBorderScale / share)
            .WithId(holderClick).Then(() => handRectTransform.Object.SetActive(true));
    }

    void EndButtonGuide()
    {
        Tween.Kill(holderClick);
        if (btnCur.Exists() && home is var (parent, index, position))
        {
            btnCur.onClick.Remove(Deactive);
            if (parent.Exists())
            {
                btnCur.Object.SetParent(parent);
                btnCur.Object.SiblingIndex = index;
                btnCur.Object.Rect!.position = position;
            }
            else
            {
                btnCur.Object.Destroy();
            }
        }

        (btnCur, home, actionClose) = (null, null, null);
        holderClick.SetActive(false);
    }

    void HidePinch()
    {
        pinchObj.SetActive(false);
        pinch?.onPinched.Remove(ChangeSize);
        pinch = null;
    }
}
