/*
 * Starts the shower's effect and sound once both tub and shower have reported, in either order.
 * The base class keeps the two flags and calls React.
 */
namespace Nookery.Game;

/// <summary>The shower runs into the tub.</summary>
public sealed class Level12 : TwoPlacementGate, IRoomScript
{
    public SceneObject fx_Shower;
    public SoundSource showerAudio;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnPlaceBathtub);
        needs.Reaction(OnPlaceShower);
    }

    public void OnPlaceBathtub() => PlaceFirst();

    public void OnPlaceShower() => PlaceSecond();

    protected override void React()
    {
        fx_Shower.SetActive(true);
        showerAudio.ShowIfAudible();
    }
}
