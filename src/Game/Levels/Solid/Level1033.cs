namespace Nookery.Game;

/// <summary>Stands on the key, which shrinks into the keyhole while the chest opens.</summary>
public sealed class Level1033 : Component, IRoomScript
{
    const string Opening = "Asset_Room_33_2_TuongTac";

    public ClipPlayer chest;

    public void Declare(Needs needs)
    {
        needs.Player(chest).Clips(Opening);
        needs.Reaction(OnHaveKey);
    }

    public void OnHaveKey()
    {
        chest.Play(Opening);
        Object.ScaleTo(0, 1);
    }
}
