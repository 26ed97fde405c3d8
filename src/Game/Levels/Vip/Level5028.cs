/*
 * Answers placed items through the hammock's relay, lets a selfie figure and a dolphin stir at
 * intervals, and shows a row of surfers at the end. OnFrame drives the two timers, which live in
 * the public fields selfieTime and dophilTime and are passed by reference, so that the time left
 * carries over from frame to frame. Show plays the first ending name on the extra figures.
 */
namespace Nookery.Game;

/// <summary>The lagoon: a hammock, a selfie and a dolphin, and in the end the surfers.</summary>
public sealed class Level5028 : VipEnding
{
    const int SelfieOrder = 153, DolphinOrder = -5, FirstSurferOrder = 55;

    /// <summary>Each plays the first name of the ending.</summary>
    public List<Skeleton> animEndingExtras = [];

    public PlayParallelAudio outroSfx;
    public Skeleton animHammock;
    public List<string> animNameHammocks = [];
    public Skeleton animSelfie;

    /// <summary>The idle loop, and the fidget.</summary>
    public List<string> animNameSelfies = [];

    public float selfieTime = 5;
    public Skeleton animDophil;
    public string animNameDophil;
    public float dophilTime;

    readonly Relay hammock = new(13, 16);

    protected override int EndingNames => 0;

    protected override void OnFrame()
    {
        PlayAnimSelfie();
        PlayAnimDophil();
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.AtLeast(1, animEndingExtras);
        // Show reads index 0 of animNameEnding for every surfer, so each of them has to know that
        // name.
        animEndingExtras.ForEach(surfer => needs.Figure(surfer).Clips(1, animNameEnding));
        needs.Figure(animHammock).Clips(4, animNameHammocks);
        hammock.Declare(needs, PlayAnimHammock);
        needs.Figure(animSelfie).Clips(2, animNameSelfies);
        needs.Figure(animDophil).Clips(animNameDophil);
    }

    public void PlayAnimHammock(Item item) => hammock.React(item, new(animHammock, animNameHammocks));

    public void PlayAnimSelfie()
    {
        // The test for an active figure comes first, so the timer stands still while the selfie is
        // hidden.
        if (animSelfie.Object.IsActive && Fidget.IsDue(ref selfieTime, 5, 30, inWholeSeconds: true))
            new Act(animSelfie, animNameSelfies).Chain(1, 0, SelfieOrder);
    }

    public void PlayAnimDophil()
    {
        if (!Fidget.IsDue(ref dophilTime, 5, 30, inWholeSeconds: true))
            return;

        PlaySkeletonAnimation(animDophil, animNameDophil, DolphinOrder, loop: false, onComplete: () =>
        {
            animDophil.Vanish();
            animDophil.ClearTracks();
        });
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        // The place in the list sets the sorting order: three surfers get 55, 56 and 57.
        foreach (var (index, surfer) in animEndingExtras.Index())
            PlaySkeletonAnimation(surfer, animNameEnding[0], FirstSurferOrder + index, loop: false);
    }
}
