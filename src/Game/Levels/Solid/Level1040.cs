/*
 * Links four animated players to three reactions. Two counters wait for their own pairs of calls:
 * one opens the cabinet, the other makes the cat jump. The event on the jump then closes the house
 * and starts the mouse, while OnIdle2 plays the mouse's clip again with the rattling house.
 */
namespace Nookery.Game;

/// <summary>The cabinet swings open, the cat pounces on the mouse's house, and the mouse teases it from then on.</summary>
public sealed class Level1040 : Component, IRoomScript
{
    const string CabinetOpening = "Asset_Room_40_43_TuongTac";
    const string HouseClosing = "Asset_Room_40_01_Close";
    const string HouseRattling = "Asset_Room_40_01_TuongTac";
    const string MouseTeasing = "Asset_Room_40_30_TuongTac";
    const string Jump = "Jump";
    const int Pair = 2;

    public ClipPlayer cabinet;
    public ClipPlayer cat;
    public ClipPlayer mouse;
    public ClipPlayer house;

    int count;
    int countCat;

    public void Declare(Needs needs)
    {
        needs.Player(cabinet).Clips(CabinetOpening);
        needs.Player(cat).Triggers(Jump).Event(Jump, OnCatJumpDone);
        needs.Player(mouse).Clips(MouseTeasing);
        needs.Player(house).Clips(HouseClosing, HouseRattling);
        needs.Reaction(OnPlaceItem, Pair);
        needs.Reaction(OnPlaceMouseCat, Pair);
        needs.Reaction(OnIdle2);
    }

    public void OnPlaceItem()
    {
        // Equality makes this happen once: a third call takes the count to 3 and passes by.
        if (++count == Pair)
            cabinet.Play(CabinetOpening);
    }

    public void OnPlaceMouseCat()
    {
        if (++countCat == Pair)
            cat.Trigger(Jump);
    }

    public void OnCatJumpDone()
    {
        house.Play(HouseClosing);
        mouse.Play(MouseTeasing);
    }

    public void OnIdle2()
    {
        house.Play(HouseRattling);
        mouse.Play(MouseTeasing);
    }
}
