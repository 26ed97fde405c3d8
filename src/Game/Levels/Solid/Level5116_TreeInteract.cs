/*
 * Waits with its collider off until EnableInteract turns it on, then answers a tap in TapOn: the
 * tree plays its hit clip, and the birds are handed to the level, switched on and set flying.
 */
namespace Nookery.Game;

/// <summary>A tree that shakes when it is tapped, and sends the birds that hid in it flying.</summary>
public sealed class Level5116_TreeInteract : BaseTappableObject, IRoomScript
{
    const string Hit = "asset_room_16_6_Hit";
    const string Fly = "Fly";

    public ClipPlayer animator;
    public SolidCollider coll;
    public List<ClipPlayer> birds = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        coll.Enabled = false;
    }

    public void Declare(Needs needs)
    {
        needs.That(coll?.Object == Object, "coll must be on its own object");
        needs.Player(animator).Clips(Hit);
        needs.AtLeast(1, birds);
        birds.ForEach(bird => needs.Player(bird).Clips(Fly));
        needs.Reaction(EnableInteract);
    }

    public void EnableInteract() => coll.Enabled = true;

    public override void TapOn()
    {
        // Switched off first, so the tree takes no second tap unless EnableInteract is called
        // again.
        coll.Enabled = false;
        animator.Play(Hit);

        var level = Object.GetInParents<Level>()!;
        foreach (var bird in birds)
        {
            level.SetBG(bird.Object);
            bird.Object.SetActive(true);
            bird.Play(Fly);
        }
    }
}
