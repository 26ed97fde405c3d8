/*
 * Turns taps into animation clips; the item itself comes out only when a clip raises its item-out
 * event.
 */
namespace Nookery.Game;

/// <summary>The box of a flat room.</summary>
public class Box : RoomBox
{
    public Skeleton anim;

    protected override void OnCreated()
    {
        base.OnCreated();
        anim.EventReached += (_, name) =>
        {
            if (isOpenBox && name == "item-out")
                SpawnItem();
        };
    }

    public override void Appear()
    {
        base.Appear();
        anim.Play("box_drop");
    }

    public override void TapOn()
    {
        home.UpdateLastAction(false);
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Medium);
        Play(isOpenBox ? "unbox_click" : "unbox_open");
        // Set after the clip is chosen, so the first tap plays unbox_open and later ones
        // unbox_click.
        isOpenBox = true;
    }

    public override void HightLight() => Play("unbox_done_loop", loop: true);

    public override void Disappear()
    {
        // Comes before the base call, because Play ignores clips once isDisappear is set.
        Play("unbox_close");
        Get<FlatCollider>()?.Enabled = false;
        base.Disappear();
    }

    // Nothing brings an emptied box back.
    void Play(string clip, bool loop = false)
    {
        if (!isDisappear)
            anim.Play(clip, loop);
    }
}
