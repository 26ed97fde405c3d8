/*
 * Ties a search scene to its play screen: Initialize numbers the things, readies them and the
 * blank space for taps, and shows the screen. SpawnHint marks the first thing in the array that is
 * neither found nor marked, and moves the camera to it. Running out of time opens the offer of
 * more, while a win or a loss leads to its own popup after a delay.
 */
namespace Nookery.Game;

/// <summary>A crowded picture in which the player finds things against the clock.</summary>
public sealed class LevelFindObject : LevelMiniGameBase
{
    const float CameraSeconds = 0.75f;

    /// <summary>In the order of the strip and of the hints.</summary>
    public ObjFind[] objFinds = [];

    public BlankSpace blankSpace;

    public UIScreenPlayFindObject uiScreenMenuFind { get; private set; }

    /// <summary>What the next hint would mark.</summary>
    public ObjFind? NextToMark => isCompelte ? null : Array.Find(objFinds, static thing => !thing.CheckHint());

    public override void Initialize(InfoLevelMiniGame info)
    {
        base.Initialize(info);
        // The index becomes the thing's idx, by which BtnObjFind matches it to its entry.
        foreach (var (index, thing) in objFinds.Index())
            thing.Initialize(this, index);
        blankSpace.Initialize(this);

        // Must be set before a tap counts, because ObjFind and BlankSpace reach the screen through
        // this property.
        uiScreenMenuFind = UIManager.Instance.ShowScreen<UIScreenPlayFindObject>();
        uiScreenMenuFind.SetInfoLevel(this);
        SetInfo(objFinds.Length);
        if (TutHand.tutFindObj <= 0)
            uiScreenMenuFind.ActiveTutHand();
    }

    public override void TimeOut()
    {
        base.TimeOut();
        UIManager.Instance.ShowPopup<UiPopupTimeOutMiniGame>().SetLevel(this);
    }

    public override void SpawnHint()
    {
        if (NextToMark is not { } thing)
        {
            uiScreenMenuFind.LockBtnHint();
            return;
        }

        thing.SpawnHint();
        camMiniGameInteract.ViewPointTarget(thing.Object.Position, CameraSeconds);
        if (TutHand.tutFindObj <= 0)
            uiScreenMenuFind.SetPosTutItem(thing);
    }

    protected override void OnWon() => Run(Celebrate());

    protected override void OnLost() => CallAfter(0.25f, static () => UIManager.Instance.ShowPopup<UILoseMiniGamePopup>());

    IEnumerator<Wait> Celebrate()
    {
        camMiniGameInteract.ZoomCamWin(0, CameraSeconds);
        yield return Wait.Seconds(CameraSeconds);
        uiScreenMenuFind.FireWork();
        // Together with the camera's 0.75 seconds, this brings the popup 2 seconds after the win.
        yield return Wait.Seconds(1.25f);
        uiScreenMenuFind.SetActiveScrollView(false);
        UIManager.Instance.ShowPopup<UIWinMiniGamePopup>();
    }
}
