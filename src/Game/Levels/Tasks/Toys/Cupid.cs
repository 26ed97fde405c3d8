namespace Nookery.Game;

/// <summary>A figure that reacts to a tap once its room's script lets it, and whose reaction may set off the room's ending.</summary>
public sealed class Cupid : BaseTappableObject, IRoomScript
{
    public Skeleton anim;

    /// <summary>The reaction, and the loop in which it rests.</summary>
    public List<string> animName = [];

    /// <summary>Its still picture, hidden during the reaction.</summary>
    public SceneObject itemCupid;

    Action? tapOnCallBack;

    public bool isTapOn { get; set; }

    /// <summary>The room's ending waits for the next reaction.</summary>
    public bool isEnding { get; set; }

    public bool IsReacting => anim.Current()?.Name == animName[0];

    public void Declare(Needs needs) => needs.Figure(anim).Clips(2, animName);

    public void SetTapOnCallBack(Action? callback) => tapOnCallBack = callback;

    public override void TapOn()
    {
        if (!isTapOn)
            return;

        anim.Show(animName[0]).Then(TapOnCallBack);
        itemCupid.SetActive(false);
    }

    void TapOnCallBack()
    {
        if (isEnding && tapOnCallBack is { } ending)
        {
            tapOnCallBack = null;
            ending();
            return;
        }

        itemCupid.SetActive(true);
        anim.Show(animName[1], loop: true);
    }
}
