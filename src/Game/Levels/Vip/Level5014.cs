/*
 * Plays the ending in one pass when Show is called: the sound and the main clip start, the hidden
 * objects are switched off, and three ship figures play beside them. Declare names the clip that
 * each ship must have.
 */
namespace Nookery.Game;

/// <summary>The shipyard: a launch, which three ships greet.</summary>
public sealed class Level5014 : VipEnding
{
    const int SmallOrder = 94, MediumOrder = 98, BigOrder = 87;

    public List<SceneObject> HiddenObjects = [];
    public Skeleton animShipSmall;
    public string animNameShipSmall;
    public Skeleton animShipMedium;
    public string animNameShipMedium;
    public Skeleton animShipBig;
    public string animNameShipBig;
    public PlayParallelAudio outroSfx;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animShipSmall).Clips(animNameShipSmall);
        needs.Figure(animShipMedium).Clips(animNameShipMedium);
        needs.Figure(animShipBig).Clips(animNameShipBig);
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
        HiddenObjects.ForEach(static each => each.SetActive(false));
        PlaySkeletonAnimation(animShipSmall, animNameShipSmall, SmallOrder, loop: false);
        PlaySkeletonAnimation(animShipBig, animNameShipBig, BigOrder, loop: false);
        // The medium ship starts one second after the other two; like them it plays its clip a
        // single time.
        this.Later(1, () => PlaySkeletonAnimation(animShipMedium, animNameShipMedium, MediumOrder, loop: false));
    }
}
