/*
 * Runs four separate scenes, each started by a reaction from Declare or by a timer in OnFrame, and
 * an ending in which the penguins join. The cable car waits for its whole group, the wheel changes
 * its loop with each piece, and the sculptor needs two items in either order. The angler has no
 * reaction here: OnFrame looks at his two slots and lets him make a catch from time to time.
 * OnCreated makes three of the figures vanish until they are needed.
 */
namespace Nookery.Game;

/// <summary>The ice resort: a cable car, a wheel, an angler and a sculptor, and in the end the penguins.</summary>
public sealed class Level5005 : VipEnding
{
    /// <summary>
    /// The id of the item whose looks are the skins of the cable car, which is why
    /// CheckCableCarPlacement treats it apart.
    /// </summary>
    const int CabinWithLooks = 4;
    const string PenguinsEnd = "end";
    const float FishingMix = 0.5f;

    public List<Skeleton> animPenguin = [];
    public Skeleton animCableCar;
    public string animNameCableCar;
    public List<Placement> cableCarplacements = [];
    public Skeleton animFerrisWheel;
    public string animNameFerrisWheel;
    public List<FerrisWheelPlacement> ferrisWheelPlacements = [];
    public Skeleton animGoFishing;

    /// <summary>Waiting, and a catch.</summary>
    public List<string> animNameGoFishing = [];

    public Placement goFishingPlacements;
    public Placement lake;
    public string fishingAudio = "Spash-01";
    public Item iceSculpter;
    public Item bearIce;
    public Skeleton IceSculptingAnim;

    readonly SlotGroup items = new();
    /// <summary>
    /// Both timers must be fields, since OnFrame passes them by reference to Fidget.IsDue and they
    /// have to last from frame to frame.
    /// </summary>
    float timeGoFishing = 5;
    float timePlayWindSFS = 10;

    protected override void OnCreated() => new[] { animCableCar, animFerrisWheel, animGoFishing }.Vanish();

    protected override void OnFrame()
    {
        // The timer stands last on purpose: while the figure is inactive or a slot is empty, the
        // earlier tests fail and timeGoFishing is left as it was.
        if (animGoFishing.Object.IsActive && goFishingPlacements.isDone && lake.isDone && Fidget.IsDue(ref timeGoFishing, 10, 30))
            PlayGoFishingAnim();

        if (Fidget.IsDue(ref timePlayWindSFS, 15, 30, inWholeSeconds: true))
            level?.Get<PlayParallelAudio>()?.PlaySound();
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        // The handlers fetch the sound from these components without a null check, so a missing
        // one has to show up here.
        foreach (var sounding in (Component[])[this, animCableCar, animFerrisWheel, IceSculptingAnim])
            needs.SoundOn(sounding);

        needs.AtLeast(1, animPenguin);
        animPenguin.ForEach(penguin => needs.Figure(penguin).Clips(PenguinsEnd));

        var cabin = needs.Item(CabinWithLooks);
        needs.Figure(animCableCar).Clips(animNameCableCar).Skins(cabin?.itemVips.Count ?? 0);
        needs.Reaction(CheckCableCarPlacement).ByGroup(cableCarplacements).By(cabin);
        needs.Reaction(OnChooseItem).ByLooksOf(cabin);

        needs.Figure(animFerrisWheel).Clips(ferrisWheelPlacements.Select(step => step.animNameFerrisWheel).Append(animNameFerrisWheel));
        needs.Reaction(CheckFerrisWheelPlacement).ByGroup(ferrisWheelPlacements.ConvertAll(step => step.ferrisWheelPlacement));

        needs.Figure(animGoFishing).Clips(2, animNameGoFishing);
        needs.Value(animGoFishing.Get<PlayParallelAudio>());
        needs.Figure(IceSculptingAnim).Clips(IceSculptingAnim.clip);
        needs.Reaction(PlayIceSculptingAnim).By(iceSculpter).By(bearIce);
    }

    public void CheckCableCarPlacement(Item item)
    {
        if (!items.Completes(item, cableCarplacements))
            return;

        PlaySkeletonAnimation(animCableCar, animNameCableCar, item.layerID, loop: true);
        animCableCar.Get<PlayParallelAudio>()!.PlaySound();
        foreach (var each in items.Items)
        {
            // The cabin hides its looks but does not vanish with the rest; OnChooseItem still
            // answers its looks and dresses the running figure.
            if (each.id == CabinWithLooks)
                each.HideLooks();
            else
                each.Vanish();
        }
    }

    public void CheckFerrisWheelPlacement(Item item)
    {
        if (ferrisWheelPlacements.Find(each => each.CheckItem(item)) is not { } step)
            return;

        // The loop follows the piece just placed, not the number of pieces. With three steps,
        // placing the second one first plays the second step's loop, and whichever piece comes
        // last plays animNameFerrisWheel with the sound.
        var isWhole = ferrisWheelPlacements.TrueForAll(static each => each.isDone);
        animFerrisWheel.Play(isWhole ? animNameFerrisWheel : step.animNameFerrisWheel, loop: true, mix: 0);
        if (isWhole)
            animFerrisWheel.Get<PlayParallelAudio>()!.PlaySound();
        item.Vanish();
    }

    public void PlayIceSculptingAnim()
    {
        // Wired to both items, so the first to be placed stops here and the second starts the
        // figure.
        if (!iceSculpter.isDone || !bearIce.isDone)
            return;

        // The figure takes over the sculptor's place and sorting layer, so his still picture must
        // go; the picture of bearIce is not touched here.
        iceSculpter.spriteRenderer.Enabled = false;
        IceSculptingAnim.Object.SetActive(true);
        IceSculptingAnim.SetSorting(SortingLayer.Default, iceSculpter.layerID);
        IceSculptingAnim.Get<PlayParallelAudio>()!.PlaySound();
    }

    public void OnChooseItem(ItemVip itemVip) => animCableCar.Wear(itemVip.stt);

    protected override void Show()
    {
        this.Later(0.05f, OwnSound!.PlaySound);
        PlayOnce();
        animPenguin.ForEach(static penguin => penguin.Play(PenguinsEnd));
    }

    void PlayGoFishingAnim()
    {
        // The clip is looked up at once, but the splash sounds 0.2 seconds into the catch.
        var splash = ItemAudioManager.Instance.GetVIPSound(SoundType.Other, fishingAudio);
        this.Later(0.2f, () => animGoFishing.Get<PlayParallelAudio>()!.PlaySound(splash));
        // The catch runs once and then falls back to the waiting loop, which goes on until the
        // timer is due again.
        animGoFishing.Play(animNameGoFishing[1], mix: FishingMix)
            .Then(() => animGoFishing.Play(animNameGoFishing[0], loop: true, mix: FishingMix));
    }
}

/// <summary>One piece of the wheel, and the loop that shows the wheel as far as that piece.</summary>
public sealed class FerrisWheelPlacement
{
    public string animNameFerrisWheel;
    public Placement ferrisWheelPlacement;

    public bool isDone => ferrisWheelPlacement.isDone;

    public bool CheckItem(Item item) => item.LiesIn(ferrisWheelPlacement);
}
