/*
 * Starts two groups of figures when their slots are full and lets two couples dance in step, each
 * through a reaction from Declare. StartWhenDone is shared by both groups and plays a start clip
 * followed by a loop. In the ending the princess is shown before the base class begins it; Show
 * then opens the gates, plays her clip, and starts the ending figure when she is through.
 * ShowOutcome leaves the gates open without any of this.
 */
namespace Nookery.Game;

/// <summary>The royal ball: two couples dance, and in the end the gate opens for the princess.</summary>
public sealed class Level5012 : VipEnding
{
    const int PrincessOrder = 100, WholeGroupOrder = 128, SecondGroupOrder = 35;

    static readonly Role early = Role.Loops(11, 2);

    public Skeleton princess;
    public string animNamePrincess;

    /// <summary>Shut, and open.</summary>
    public List<SceneObject> gates = [];

    public List<PlacementBase> placementAnim11s = [];
    public Skeleton animItem11;

    /// <summary>Start and loop of the whole group, and the item 11 alone.</summary>
    public List<string> animNameItem11 = [];

    public List<PlacementBase> placementAnim35s = [];
    public Skeleton animItem35;

    /// <summary>Start and loop.</summary>
    public List<string> animNameItem35 = [];

    public Dancing dancing1;
    public Dancing dancing2;
    public PlayParallelAudio outroSFX;

    protected override float WinDelay => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(princess).Clips(animNamePrincess);
        needs.Exactly(2, gates);
        needs.Figure(animItem11).Clips(3, animNameItem11);
        needs.Figure(animItem35).Clips(2, animNameItem35);
        needs.SoundOn(animItem11);
        needs.SoundOn(animItem35);
        needs.Reaction(PlayAnimItem11).ByGroup(placementAnim11s, early);
        needs.Reaction(PlayAnimItem35).ByGroup(placementAnim35s);
        dancing1.Declare(needs, PlayDancing1);
        dancing2.Declare(needs, PlayDancing2);
    }

    public void PlayAnimItem11(Item item)
    {
        var act = new Act(animItem11, animNameItem11);
        // Comes before StartWhenDone, so that when item 11 is the last to arrive, the chain of the
        // whole group has the final word over its own clip 2.
        act.TakeOver(item, [early]);
        StartWhenDone(placementAnim11s, act, WholeGroupOrder);
    }

    public void PlayAnimItem35() => StartWhenDone(placementAnim35s, new(animItem35, animNameItem35), SecondGroupOrder);

    public void PlayDancing1(bool isBoy) => dancing1.PlaySynchronizedAnimation(isBoy, loop: true);

    public void PlayDancing2(bool isBoy) => dancing2.PlaySynchronizedAnimation(isBoy, loop: true);

    protected override void BeginEnding()
    {
        princess.Object.SetActive(true);
        base.BeginEnding();
    }

    protected override void Show()
    {
        OpenGates();
        outroSFX.PlaySound();
        // The ending clip hangs on the end of hers, so a looping clip here would keep PlayOnce
        // from being reached.
        PlaySkeletonAnimation(princess, animNamePrincess, PrincessOrder, loop: false, onComplete: () =>
        {
            princess.Vanish();
            PlayOnce();
        });
    }

    protected override void ShowOutcome() => OpenGates();

    static void StartWhenDone(List<PlacementBase> slots, Act act, int order)
    {
        if (!slots.AreDone())
            return;

        // The missing null check relies on Declare, which demands a sound on both figures that are
        // passed in.
        act.Figure.Get<PlayParallelAudio>()!.PlaySound();
        act.Chain(0, 1, order);
    }

    void OpenGates()
    {
        // The list holds exactly two, the shut gate first; swapping them would close the gate in
        // the ending.
        gates[0].SetActive(false);
        gates[1].SetActive(true);
    }
}

/// <summary>A couple, of whom the second to be placed joins the first in step.</summary>
public sealed class Dancing
{
    public Item boy;
    public Skeleton dancingBoy;
    public string dancingBoyName;
    public Item girl;
    public Skeleton dancingGirl;
    public string dancingGirlName;

    public void Declare(Needs needs, Delegate reaction)
    {
        needs.Figure(dancingBoy).Clips(dancingBoyName);
        needs.Figure(dancingGirl).Clips(dancingGirlName);
        // With sets the argument for the items named after it, so the boy's placing calls the
        // reaction with true and the girl's with false.
        needs.Reaction(reaction).With(true).By(boy).With(false).By(girl);
    }

    public void PlaySynchronizedAnimation(bool isBoy, bool loop)
    {
        // Picks the placed dancer's own figure and the other one's as partner. If the boy is
        // placed while the girl's figure is 1.5 seconds into its track, his clip starts at 1.5
        // too, which keeps the pair in step.
        var (item, own, clip, partner) = isBoy
            ? (boy, dancingBoy, dancingBoyName, dancingGirl)
            : (girl, dancingGirl, dancingGirlName, dancingBoy);
        LevelVipBase.PlaySkeletonAnimation(own, clip, item.layerID, loop, partner.TrackTime());
        // Hides the still picture alone and leaves the item itself active.
        item.spriteRenderer.Enabled = false;
    }
}
