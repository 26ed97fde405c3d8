namespace Nookery.Game;

/// <summary>The red button on the mixing desk makes the speakers thump.</summary>
public sealed class Level1035 : Component, IRoomScript
{
    const string Thumping = "Asset_Room_35_02_Anim";

    public ClipPlayer speaker;

    public void Declare(Needs needs)
    {
        needs.Player(speaker).Clips(Thumping);
        needs.Reaction(OnClickDone);
    }

    public void OnClickDone() => speaker.Play(Thumping);
}
