namespace Nookery.Game;

/// <summary>The fish leave their bag and swim behind the glass.</summary>
public sealed class Level7 : TwoPlacementGate
{
    public Skeleton fishWindow;
    public SceneObject? fishBag;

    public void OnWindowPlace() => PlaceFirst();

    public void OnPlaceFishBag(SceneObject fishBag)
    {
        this.fishBag = fishBag;
        PlaceSecond();
    }

    protected override void React()
    {
        fishWindow.Show("3_idle", loop: true);
        fishBag?.SetActive(false);
    }
}
