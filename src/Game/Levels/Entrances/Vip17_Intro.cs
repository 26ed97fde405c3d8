/*
 * Chains three clips by callbacks: the flight, the roar once, then an endless idle.
 */
namespace Nookery.Game;

/// <summary>A griffin that flies in, roars and settles.</summary>
public sealed class Vip17_Intro : Entrance
{
    const float FlightSeconds = 3;

    public string idleAnim;
    public string flyAnim;
    public string gaoAnim;

    public override void Declare(Needs needs) => needs.Figure(skeletonAnimation).Clips(idleAnim, flyAnim, gaoAnim);

    /// <summary>
    /// The roar starts after FlightSeconds, whatever the length of the fly clip.
    /// </summary>
    protected override void Enter() => PlayOnce(flyAnim, () => PlayOnce(gaoAnim, () => skeletonAnimation.Loop(idleAnim)), FlightSeconds);
}
