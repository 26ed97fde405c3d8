/*
 * Shows the swimming fish and hides their bag once window and bag are both placed, in either
 * order.
 */
namespace Nookery.Game;

/// <summary>The fish leave their bag and swim behind the glass.</summary>
public sealed class Level7 : TwoPlacementGate, IRoomScript
{
    const string Swimming = "3_idle";

    public Skeleton fishWindow;
    public SceneObject? fishBag;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnWindowPlace);
        needs.Reaction(OnPlaceFishBag);
        needs.Figure(fishWindow).Clips(Swimming);
    }

    public void OnWindowPlace() => PlaceFirst();

    public void OnPlaceFishBag(SceneObject fishBag)
    {
        // Stored before PlaceSecond, which calls React at once if the window is already there, and
        // React hides this bag.
        this.fishBag = fishBag;
        PlaceSecond();
    }

    protected override void React()
    {
        fishWindow.Show(Swimming, loop: true);
        fishBag?.SetActive(false);
    }
}
