/*
 * Plays the opening as a routine of timed steps, about 2.85 seconds up to the idle loop: 1.5 for
 * the rattle, 0.7 for the lid and 0.65 for the flight. Nothing happens until the caller runs the
 * routine.
 */
namespace Nookery.Game;

/// <summary>How the gift box of a win popup rattles, bursts open and lets its rewards fly out.</summary>
static class GiftBoxOpening
{
    public static IEnumerator<Wait> Steps(CanvasRect box, float toY, AnimHander figure, SceneObject burst, SceneObject holder,
        List<ItemRewardFly> rewards, SceneObject start)
    {
        figure.SetAnim("Close_Full", loop: true);
        figure.SetSpeed(2);
        AudioManager.Instance.PlayOneShot("box_shake", 1);
        box.SlideTo(new(0, toY), 0.5f);
        yield return Wait.Seconds(1.5f);

        figure.SetAnim("Open");
        figure.SetSpeed(1);
        AudioManager.Instance.PlayOneShot("openbox", 1, 1, 0.1f);
        yield return Wait.Seconds(0.7f);

        burst.SetActive(true);
        holder.SetActive(true);
        // The holder is laid out once it is active and before the rewards are sent flying.
        Layout.Now(holder);
        rewards.ForEach(item => item.SetFly(start));
        yield return Wait.Seconds(0.65f);

        figure.SetAnim("OpenIdle", loop: true);
    }
}
