/*
 * Replaces placed statue and fountain items with figures whose clips run on separate tracks, and
 * plays the pegasus's ending when the phase begins. The item's id selects the clip and track, so
 * the id constants must match the items in the room. Two further reactions only play sounds after
 * a given delay.
 */
namespace Nookery.Game;

/// <summary>The pegasus garden: statue and fountain come alive piece by piece, and in the end the pegasus flies.</summary>
public sealed class Level5036 : LevelVipBase
{
    const int PegasusBody = 91;
    const int PegasusWings = 92;
    const int FountainBasin = 37;
    const int FountainSpout = 38;

    public PlayParallelAudio? outroSfx;
    public Skeleton? pegasusAnim;
    public List<string> pegasusNameAnims = [];
    public Skeleton? fountainAnim;
    public List<string> fountainNameAnims = [];
    public PlayParallelAudio? fireBrokeOutSFX;
    public PlayParallelAudio? portalSFX;

    public override void Declare(Needs needs)
    {
        needs.Figure(animEnding).Clips(1, animNameEnding);
        needs.Figure(pegasusAnim).Clips(2, pegasusNameAnims);
        needs.Figure(fountainAnim).Clips(3, fountainNameAnims);
        needs.Reaction(PlayPegasusAnim).By(PegasusBody, order: PegasusBody).By(PegasusWings, order: PegasusWings);
        needs.Reaction(PlayFountainAnim).By(FountainBasin, order: FountainBasin).By(FountainSpout, order: FountainSpout);
        needs.Reaction(PlayFireBrokeOutSFX);
        needs.Reaction(PlayPortalSFX);
    }

    public override void Begin()
    {
        base.Begin();
        // The win normally comes from the second callback, one second after it is called;
        // PlayOutro wins by itself only when there is no ending to play.
        ZoomInOutEnding(PlayOutro, () => this.Later(1, OnWin));
    }

    public void PlayPegasusAnim(Item? item)
    {
        if (item is not { id: PegasusBody or PegasusWings } || pegasusAnim is null || pegasusNameAnims.Count == 0)
            return;

        // The ids must be consecutive: body 91 gives step 0, so clip 0 on track 1, and wings 92
        // give step 1, so clip 1 on track 2. With a track each, the second loop does not replace
        // the first, whichever item comes first.
        var step = item.id - PegasusBody;
        PlaySkeletonAnimation(pegasusAnim, pegasusNameAnims.ElementAtOrDefault(step), item.id, loop: true, trackIndex: step + 1);
        SetActiveItem(item.Object, false, 0.1f);
    }

    public void PlayFountainAnim(Item? item)
    {
        if (item is null || fountainAnim is null || fountainNameAnims.Count == 0)
            return;

        // Binds the figure and the item's id, so that the calls below differ only in clip, loop,
        // track and what follows.
        void Play(int clip, bool loop, int track, Action? then = null) =>
            PlaySkeletonAnimation(fountainAnim, fountainNameAnims.ElementAtOrDefault(clip), item.id, loop, 0, then, track);

        if (item.id == FountainBasin)
        {
            Play(0, loop: true, track: 1);
            SetActiveItem(item.Object, false, 0.1f);
        }
        else if (item.id == FountainSpout)
        {
            SetActiveItem(item.Object, false, 0);
            // Clip 1 plays once and its callback then loops clip 2 on the same track, while the
            // basin's loop keeps track 1.
            Play(1, loop: false, track: 2, then: () => Play(2, loop: true, track: 2));
        }
    }

    public void PlayFireBrokeOutSFX(float delay) => this.Later(delay, () => fireBrokeOutSFX?.PlaySound());

    public void PlayPortalSFX(float delay) => this.Later(delay, () => portalSFX?.PlaySound());

    void PlayOutro()
    {
        if (animEnding is null || animNameEnding.Count == 0)
        {
            OnWin();
            StopEnding();
            return;
        }

        outroSfx?.PlaySound();
        SetAnimEnding(animNameEnding[0], 0, loop: false);
    }
}
