namespace Nookery.Game;

/// <summary>The wardrobe shuts when its three dresses hang in it.</summary>
public sealed class Level1010 : Component, IRoomScript
{
    const string Closing = "Asset_Room_10_12_Anim_Close";
    const int Dresses = 3;

    public ClipPlayer anim;

    int placed;

    public void Declare(Needs needs)
    {
        needs.Player(anim).Clips(Closing);
        needs.Reaction(OnPlaceCloth, Dresses);
    }

    public void OnPlaceCloth()
    {
        if (++placed == Dresses)
            anim.Play(Closing);
    }
}
