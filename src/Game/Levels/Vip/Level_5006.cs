/*
 * Answers the placing of a lamb, a rabbit, a cart and a cake, and plays the closing clips when the
 * game ends. Rabbit and cart share one reaction and may come in either order, so fields remember
 * what has come so far. Once both are there, the rabbit's figure rolls with the cart and the
 * separate cart object is hidden; a slot of that figure shows the cake.
 */
namespace Nookery.Game;

/// <summary>The spring picnic while it is laid: a lamb skips in, and a rabbit draws a cart with a cake on it.</summary>
public sealed class Level_5006 : Component, IRoomScript
{
    const string LambFalls = "84_fall", LambIdles = "84_idle", CartRolls = "80_idle2", Ends = "93_end", HasEnded = "93_endloop";
    const string CakeOnCart = "82";

    /// <summary>Shows when rabbit and cart are together.</summary>
    public SceneObject shadow;

    /// <summary>Goes when the room is won.</summary>
    public SceneObject cake;

    Skeleton? rabbitCart;
    SceneObject? cart;
    bool isPlaceCake;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnPlaceLamb).Arguments<Skeleton>().ForEach(lamb => needs.Figure(lamb).Clips(LambFalls, LambIdles));
        needs.Reaction(OnEndGame).Arguments<Skeleton>().ForEach(ending => needs.Figure(ending).Clips(Ends, HasEnded));
        needs.Reaction(OnPlaceOverCart);

        var rabbits = needs.Reaction(OnPlaceRabitCart, times: 2).Arguments<SceneObject>()
            .Select(static each => each.GetInChildren<Skeleton>()).OfType<Skeleton>().ToList();
        // OnPlaceRabitCart tells the two apart by whether they hold a figure, so exactly one of
        // them may have one.
        if (needs.That(rabbits.Count == 1, "of the two that call OnPlaceRabitCart the rabbit must be a figure, and the cart none"))
            needs.Figure(rabbits[0]).Clips(CartRolls).Bones(CakeOnCart);
    }

    public void OnPlaceLamb(Skeleton lambAnim) => lambAnim.Show(LambFalls).Then(() => lambAnim.Loop(LambIdles));

    public void OnPlaceRabitCart(SceneObject go)
    {
        if (go.GetInChildren<Skeleton>() is { } rabbit)
            rabbitCart = rabbit;
        else
            cart = go;

        // Covers a cake that was placed before the rabbit came: EnableSlot did nothing then, as
        // rabbitCart was null, and isPlaceCake now lets the slot show.
        EnableSlot(cart is not null && isPlaceCake);
        if (rabbitCart is null || cart is null)
            return;

        rabbitCart.Play(CartRolls, loop: true, mix: 0);
        shadow.SetActive(true);
        cart.SetActive(false);
    }

    public void EnableSlot(bool isEnable) => rabbitCart?.SetSlotAlpha(CakeOnCart, isEnable ? 1 : 0);

    public void OnPlaceOverCart(SceneObject go)
    {
        go.SetActive(false);
        isPlaceCake = true;
        EnableSlot(true);
    }

    public void OnEndGame(Skeleton ending)
    {
        ending.Play(Ends).Then(() => ending.Loop(HasEnded));
        cake.SetActive(false);
    }
}
