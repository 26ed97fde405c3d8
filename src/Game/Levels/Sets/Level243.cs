/*
 * Counts placements and, at the second, swaps the two single dancers for a joint object and loops
 * its dance.
 */
namespace Nookery.Game;

/// <summary>The two dancers of the ballet studio join for their dance.</summary>
public sealed class Level243 : FigureRoom
{
    const int Dancers = 2, Order = 90;

    public SceneObject index89;
    public SceneObject index90;
    public SceneObject index89_90;
    public Skeleton dance;
    public string toDance;

    int count;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(dance).Clips(toDance);
        needs.Reaction(IncreaseCounter, Dancers);
    }

    public void IncreaseCounter()
    {
        // The test is for exactly two: the first call only counts, and a third would not start the
        // dance again.
        if (++count != Dancers)
            return;

        index89.SetActive(false);
        index90.SetActive(false);
        index89_90.SetActive(true);
        PlaySkeletonAnimation(dance, toDance, Order, loop: true);
    }
}
