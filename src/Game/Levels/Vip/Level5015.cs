/*
 * Runs five groups of slots, each of which turns placed items into an animated figure, and then
 * the ending. Declare ties each group to its reaction; four groups keep their progress in a
 * SlotGroup, while the dragon reads its slots directly. Dragon, bombs and cart show interim clips
 * as their pieces come, whereas coins and train wait for the full group. OnFrame adds the dragon's
 * fidget, and Show and ShowOutcome both clear the items that the ending replaces.
 */
namespace Nookery.Game;

/// <summary>The dragon's mine: the dragon, bombs, coins, a toy train and a cart, and in the end the hoard.</summary>
public sealed class Level5015 : VipEnding
{
    const int DragonOrder = 77, CoinOrder = 41, TrainOrder = 6, FullCartOrder = 30;
    /// <summary>
    /// These two items stay in the scene when their group is complete; the rest of the group
    /// vanishes.
    /// </summary>
    const int StaysByBombs = 88, StaysByCart = 18;

    /// <summary>
    /// The second number is an index into animNameDragon: item 77 loops name 1 and item 78 loops
    /// name 2, leaving 0 for the whole dragon and 3 for the fidget.
    /// </summary>
    static readonly Role[] dragon = [Role.Loops(77, 1), Role.Loops(78, 2)];
    static readonly Role bomb = Role.Loops(89, 1), cart = Role.Loops(24, 1);
    /// <summary>
    /// Items 22 and 23 share clip 2, which shows them both, so neither has a clip for itself alone.
    /// They borrow the cart's order because the same figure draws them.
    /// </summary>
    static readonly Role[] inCart = [Role.Loops(22, 2, order: cart.Order), Role.Loops(23, 2, order: cart.Order), cart];

    public List<Item> itemEndings = [];
    public PlayParallelAudio outroSFX;
    public List<Placement> placementDragon = [];
    public Skeleton animDragon;

    /// <summary>The whole dragon, the items 77 and 78 alone, and its fidget.</summary>
    public List<string> animNameDragon = [];

    public List<Placement> placementBombs = [];
    public Skeleton animBomb;

    /// <summary>The whole group, and the item 89 alone.</summary>
    public List<string> animNameBomb = [];

    public Sound boomClip;
    public List<Placement> placementPullCoin = [];
    public Skeleton animPullCoin;
    public string animNamePullCoin;
    public Sound pullClip;
    public List<Placement> placementToyTrain = [];
    public Skeleton animToyTrain;
    public string animNameToyTrain;

    /// <summary>The event of the train that switches <see cref="fxToyTrain"/> on; any other switches it off.</summary>
    public string animEventToyTrain;

    public SceneObject fxToyTrain;
    public PlayParallelAudio trainSFX;
    public List<Placement> placementPushingACart = [];
    public Skeleton animPushingACart;

    /// <summary>The whole group, the item 24 alone, the group's first two slots, and its first three.</summary>
    public List<string> animNamePushingACart = [];

    readonly SlotGroup itemBombs = new();
    readonly SlotGroup itemPullCoins = new();
    readonly SlotGroup itemToyTrains = new();
    readonly SlotGroup itemPushingACarts = new();
    /// <summary>
    /// Passed by reference to Fidget.IsDue, so the timing carries over from one frame to the next.
    /// </summary>
    float timeDragon = 5;

    protected override int EndingNames => 2;

    Act Dragon => new(animDragon, animNameDragon);

    /// <summary>
    /// Silences the one-shot sounds of bombs and coins in a preview. It looks the Level up on each
    /// read and throws if there is none among the parents.
    /// </summary>
    bool IsReplay => Object.GetInParents<Level>()!.isPreview;

    protected override void OnFrame()
    {
        // The fidget belongs to the whole dragon, so it must not run while one half is still
        // missing.
        if (placementDragon.AreDone())
            HandleDragonAnimation();
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animDragon).Clips(4, animNameDragon);
        needs.Reaction(PLayAnimDragon).ByGroup(placementDragon, dragon);
        needs.Figure(animBomb).Clips(2, animNameBomb);
        needs.Reaction(PLayAnimBomb).ByGroup(placementBombs, bomb);
        needs.Figure(animPullCoin).Clips(animNamePullCoin);
        needs.Reaction(PLayAnimPullCoin).ByGroup(placementPullCoin);
        needs.Figure(animToyTrain).Event(animNameToyTrain, animEventToyTrain);
        needs.Reaction(PLayAnimToyTrain).ByGroup(placementToyTrain);
        needs.Figure(animPushingACart).Clips(4, animNamePushingACart);
        needs.Reaction(PLayAnimPushingACart).ByGroup(placementPushingACart, inCart);
    }

    public void PLayAnimDragon(Item item)
    {
        if (!placementDragon.AreDone())
        {
            Dragon.TakeOver(item, dragon);
            return;
        }

        // The second piece has come: the loop of the whole dragon replaces the single one. Just
        // this item has to vanish, as the first was handed to TakeOver when it was placed.
        Dragon.Loop(0, DragonOrder);
        item.Vanish();
    }

    public void PLayAnimBomb(Item item)
    {
        if (!itemBombs.Collect(item, placementBombs))
            return;

        var act = new Act(animBomb, animNameBomb);
        if (!itemBombs.IsComplete)
        {
            act.TakeOver(item, [bomb]);
            return;
        }

        act.Loop(0, bomb.Order);
        itemBombs.Items.Where(static each => each.id != StaysByBombs).Vanish();
        // The boom follows the start of the loop by 2.5 seconds; a change to the clip's timing
        // needs a change here too.
        if (!IsReplay)
            this.Later(2.5f, () => AudioManager.Instance.PlayOneShot(boomClip, 0.7f));
    }

    public void PLayAnimPullCoin(Item item)
    {
        if (!itemPullCoins.Completes(item, placementPullCoin))
            return;

        if (!IsReplay)
            AudioManager.Instance.PlayOneShot(pullClip);
        PlaySkeletonAnimation(animPullCoin, animNamePullCoin, CoinOrder, loop: true);
        itemPullCoins.Vanish();
    }

    public void PLayAnimToyTrain(Item item)
    {
        if (!itemToyTrains.Completes(item, placementToyTrain))
            return;

        trainSFX.PlaySound();
        PlaySkeletonAnimation(animToyTrain, animNameToyTrain, TrainOrder, loop: true);
        animToyTrain.Listen(HandleEvent);
        itemToyTrains.Vanish();
    }

    public void PLayAnimPushingACart(Item item)
    {
        // IsComplete is tested before Collect, so a call that comes after the group is full cannot
        // start the full cart again.
        if (itemPushingACarts.IsComplete || !itemPushingACarts.Collect(item, placementPushingACart))
            return;

        var act = new Act(animPushingACart, animNamePushingACart);
        if (itemPushingACarts.IsComplete)
        {
            act.Loop(0, FullCartOrder);
            itemPushingACarts.Items.Where(static each => each.id != StaysByCart).Vanish();
        }
        else if (!placementPushingACart[..2].AreDone())
        {
            act.TakeOver(item, [cart]);
        }
        else if (Role.Of(item, inCart) is not null)
        {
            // The clip follows from the slots, not from the item. With slots 0 and 1 done and slot
            // 2 empty it is clip 2; once slot 2 is done as well it is clip 3. The list therefore
            // needs at least three slots, in this order.
            act.Loop(placementPushingACart[2].isDone ? 3 : 2, cart.Order);
            item.Vanish();
        }
    }

    protected override void Show()
    {
        outroSFX.PlaySound();
        PlayThenLoop();
        itemEndings.Vanish();
    }

    /// <summary>
    /// Brings about the end state without sound or animation, so it must clear the same items as
    /// Show.
    /// </summary>
    protected override void ShowOutcome() => itemEndings.Vanish();

    void HandleDragonAnimation()
    {
        if (Fidget.IsDue(ref timeDragon, 5, 15))
            Dragon.Chain(3, 0, DragonOrder);
    }

    void HandleEvent(Playback entry, string name) => fxToyTrain.SetActive(name == animEventToyTrain);
}
