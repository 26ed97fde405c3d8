/*
 * Lets placed items wake the parts of two figures, a pegasus and a fountain, and plays two sounds
 * after a given delay. Each part is a Role that ties an item id to a clip and a track, and
 * TakeOver gets the item together with the roles it may have. Show plays the ending once with its
 * sound.
 */
namespace Nookery.Game;

/// <summary>The pegasus garden: statue and fountain come alive piece by piece, and in the end the pegasus flies.</summary>
public sealed class Level5036 : VipEnding
{
    /// <summary>
    /// Separate tracks let both loops run side by side, so the second item does not replace the
    /// first one's loop.
    /// </summary>
    static readonly Role[] pegasus = [Role.Loops(91, 0, track: 1), Role.Loops(92, 1, track: 2)];
    static readonly Role basin = Role.Loops(37, 0, track: 1), spout = Role.Arrives(38, 1, track: 2);

    public PlayParallelAudio outroSfx;
    public Skeleton pegasusAnim;
    public List<string> pegasusNameAnims = [];
    public Skeleton fountainAnim;
    public List<string> fountainNameAnims = [];
    public PlayParallelAudio fireBrokeOutSFX;
    public PlayParallelAudio portalSFX;

    protected override float WinDelay => 1;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(pegasusAnim).Clips(2, pegasusNameAnims);
        needs.Figure(fountainAnim).Clips(3, fountainNameAnims);
        needs.Reaction(PlayPegasusAnim).By(pegasus);
        needs.Reaction(PlayFountainAnim).By(basin, spout);
        needs.Reaction(PlayFireBrokeOutSFX);
        needs.Reaction(PlayPortalSFX);
    }

    public void PlayPegasusAnim(Item item) => new Act(pegasusAnim, pegasusNameAnims).TakeOver(item, pegasus, after: 0.1f);

    /// <summary>
    /// Item 37 passes 0.1 as after, and item 38 passes 0.
    /// </summary>
    public void PlayFountainAnim(Item item) =>
        new Act(fountainAnim, fountainNameAnims).TakeOver(item, [basin, spout], after: item.id == basin.Id ? 0.1f : 0);

    public void PlayFireBrokeOutSFX(float delay) => this.Later(delay, fireBrokeOutSFX.PlaySound);

    public void PlayPortalSFX(float delay) => this.Later(delay, portalSFX.PlaySound);

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
    }
}
