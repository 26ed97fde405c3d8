namespace Nookery.Game;

/// <summary>The kitchen: light through the window, smoke, and a pot that boils.</summary>
public sealed class Level4 : Component
{
    public ParticleEmitter cookingPot;
    public ParticleEmitter smoke2;
    public ParticleEmitter light;

    public void OnPlaceWindow() => light.Object.SetActive(true);

    public void OnPlaceSmoke() => smoke2.Object.SetActive(true);

    public void OnPlaceCookingPot() => cookingPot.Object.SetActive(true);
}
