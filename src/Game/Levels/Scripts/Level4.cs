namespace Nookery.Game;

/// <summary>The kitchen: light through the window, smoke, and a pot that boils.</summary>
public sealed class Level4 : Component, IRoomScript
{
    public ParticleEmitter cookingPot;
    public ParticleEmitter smoke2;
    public ParticleEmitter light;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnPlaceWindow);
        needs.Reaction(OnPlaceSmoke);
        needs.Reaction(OnPlaceCookingPot);
    }

    public void OnPlaceWindow() => light.Object.SetActive(true);

    public void OnPlaceSmoke() => smoke2.Object.SetActive(true);

    public void OnPlaceCookingPot() => cookingPot.Object.SetActive(true);
}
