namespace Nookery.Game;

/// <summary>The first search's lesson: the hand shows how to zoom, and the first zoom marks a thing for free.</summary>
public sealed class TutHand : HintHand
{
    public AnimHander animHander;

    /// <summary>Says in words what the hand shows, for a player with a wheel.</summary>
    public SceneObject words;

    LevelFindObject? waiting;

    /// <summary>Above 0 once the hand has pointed at a thing.</summary>
    public static int tutFindObj
    {
        get => DataManager.Instance.GetInt("tut_findobj");
        set => DataManager.Instance.SetInt("tut_findobj", value);
    }

    protected override void OnDisabled() => StopWaiting();

    public void Active(LevelFindObject level)
    {
        Object.SetActive(true);
        animHander.SetAnim("zoom", loop: true);
        waiting = level;
        CamCtrl.Instance.pinchCamera.onPinched.Add(MarkForFree);
    }

    public override void SetTarget(ObjFind? target = null)
    {
        base.SetTarget(target);
        StopWaiting();
        tutFindObj = 1;
        words.SetActive(false);
        animHander.SetAnim("click", loop: true);
    }

    void MarkForFree()
    {
        var level = waiting;
        StopWaiting();
        level.OrNull()?.SpawnHint();
    }

    void StopWaiting()
    {
        waiting = null;
        CamCtrl.Current?.pinchCamera.onPinched.Remove(MarkForFree);
    }
}
