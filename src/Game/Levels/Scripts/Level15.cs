namespace Nookery.Game;

/// <summary>The lamp lights up once there is a book to read.</summary>
public sealed class Level15 : TwoPlacementGate, IRoomScript
{
    public SceneObject lightLamp;

    public void Declare(Needs needs)
    {
        needs.Reaction(PlaceBook);
        needs.Reaction(PlaceLamp);
    }

    public void PlaceBook() => PlaceFirst();

    public void PlaceLamp() => PlaceSecond();

    protected override void React() => lightLamp.SetActive(true);
}
