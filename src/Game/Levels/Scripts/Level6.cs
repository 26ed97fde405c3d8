/*
 * Activates the light's object as soon as its one reaction reports the placement.
 */
namespace Nookery.Game;

/// <summary>The light goes on.</summary>
public sealed class Level6 : Component, IRoomScript
{
    public SceneObject light;

    public void Declare(Needs needs) => needs.Reaction(OnPlaceLight);

    public void OnPlaceLight() => light.SetActive(true);
}
