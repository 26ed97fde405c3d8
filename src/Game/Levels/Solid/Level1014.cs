namespace Nookery.Game;

/// <summary>The can begins to water once it and the sunflowers are both there.</summary>
public sealed class Level1014 : Component, IRoomScript
{
    const string Pouring = "Asset_Room_14_17_Idle";
    const int CanAndFlowers = 2;

    public ClipPlayer watering;

    int count;

    public void Declare(Needs needs)
    {
        needs.Player(watering).Clips(Pouring);
        needs.Reaction(OnPlaceWatering, CanAndFlowers);
    }

    public void OnPlaceWatering()
    {
        if (++count == CanAndFlowers)
            watering.Play(Pouring);
    }
}
