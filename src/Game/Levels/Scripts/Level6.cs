namespace Nookery.Game;

/// <summary>The light goes on.</summary>
public sealed class Level6 : Component
{
    public SceneObject light;

    public void OnPlaceLight() => light.SetActive(true);
}
