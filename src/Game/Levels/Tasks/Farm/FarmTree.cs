/*
 * Builds clip names from a field's number and plays them as a chain: sprouting then waiting after
 * watering, growing then standing after fertilising, and in a replay sprouting, growing and
 * standing without the wait.
 */
namespace Nookery.Game;

/// <summary>The figure that grows over a planted sapling. Its clips are named after the number of its field.</summary>
public sealed class FarmTree : Component
{
    public Skeleton skeletonAnimation;

    public static string[] ClipsOf(int id) => [Sprouts(id), Waits(id), Grows(id), Stands(id)];

    public void WateringAnim(int id) => Play(Sprouts(id), Waits(id));

    public void FertilizingAnim(int id) => Play(Grows(id), Stands(id));

    public void ReplayAnim(int id) => Play(Sprouts(id), Grows(id), Stands(id));

    static string Sprouts(int id) => $"tree_small_{id}_fall";

    static string Waits(int id) => $"tree_small_{id}_idle";

    static string Grows(int id) => $"tree_{id}_fall";

    static string Stands(int id) => $"tree_{id}_idle";

    /// <summary>
    /// Shows the first clip without blending, queues the rest and loops only the last:
    /// ReplayAnim(2) plays tree_small_2_fall and tree_2_fall once, then loops tree_2_idle.
    /// </summary>
    void Play(params string[] clips)
    {
        skeletonAnimation.Show(clips[0], mix: 0);
        for (var i = 1; i < clips.Length; i++)
            skeletonAnimation.Queue(clips[i], loop: i == clips.Length - 1);
    }
}
