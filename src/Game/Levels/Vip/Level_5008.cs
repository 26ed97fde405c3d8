namespace Nookery.Game;

/// <summary>The harbour carnival: a girl and a clown start the parade, and the ship sails in the looks that were chosen for it.</summary>
public sealed class Level_5008 : TwoPlacementGate, IRoomScript
{
    const string GirlIdles = "8_idle", ClownIdles = "6_idle", Parade = "end", ShipSails = "100_ending";
    const int ParadeOrder = -10, ShipOrder = 92, LooksOfAPart = 3;

    public Skeleton girlAnim;
    public Skeleton clownAnim;

    /// <summary>Go with <see cref="ship"/> when the room is won.</summary>
    public List<SceneObject> onBoards = [];

    public SceneObject ship;
    public PlayParallelAudio car;

    /// <summary>The two items whose looks pick the ship's skin.</summary>
    public List<Item> shipItems = [];

    public Skeleton shipAnim;

    public void Declare(Needs needs)
    {
        needs.Figure(girlAnim).Clips(GirlIdles, Parade);
        needs.Figure(clownAnim).Clips(ClownIdles, Parade);
        needs.Figure(shipAnim).Skins(LooksOfAPart * LooksOfAPart);
        needs.Reaction(OnPlaceGirl);
        needs.Reaction(OnPlaceClown);
        needs.Reaction(OnEndGame).Arguments<Skeleton>().ForEach(sailing => needs.Figure(sailing).Clips(ShipSails));
        needs.Exactly(2, shipItems);
        foreach (var part in shipItems)
        {
            needs.Exactly(LooksOfAPart, part.itemVips);
            needs.Reaction(OnPlaceItemVip).ByLooksOf(part);
        }
    }

    public void OnPlaceGirl(SpriteRenderer girl)
    {
        girlAnim.Show(GirlIdles, loop: true);
        girl.Enabled = false;
        PlaceFirst();
    }

    public void OnPlaceClown(SpriteRenderer clown)
    {
        clownAnim.Show(ClownIdles, loop: true);
        clown.Enabled = false;
        PlaceSecond();
    }

    public void OnEndGame(Skeleton shipAnim)
    {
        shipAnim.sortingOrder = ShipOrder;
        shipAnim.Show(ShipSails, loop: true);
        ship.SetActive(false);
        onBoards.ForEach(static each => each.SetActive(false));
    }

    /// <summary>Also while the ship is hidden, so that it comes out in the chosen looks.</summary>
    public void OnPlaceItemVip() => shipAnim.Wear(shipItems[0].currentChoose * LooksOfAPart + shipItems[1].currentChoose);

    protected override void React()
    {
        foreach (var figure in (Skeleton[])[girlAnim, clownAnim])
        {
            figure.sortingOrder = ParadeOrder;
            figure.Loop(Parade);
        }

        car.PlaySound();
    }
}
