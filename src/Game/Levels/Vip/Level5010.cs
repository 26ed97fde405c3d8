/*
 * Starts the figures of each finished group and gathers items that must disappear when the roof is
 * lifted. AddHiddenObjects fills HiddenItems during play, and the ending empties the scene of
 * them. Show dresses the figure in the chosen roof, plays it, and calls SetRoofDown after
 * timeChangeLayer; ShowOutcome reaches the same state at once.
 */
namespace Nookery.Game;

/// <summary>The building site: its machines start group by group, and the crane lifts the chosen roof.</summary>
public sealed class Level5010 : VipEnding
{
    const int LiftedOrder = -10, GroupWithLooks = 1;
    const string ItemWithLooks = "80";

    static readonly string[] liftedSlots = ["130", "122"];

    /// <summary>From the start of the lift until the crane's picture is back and the figure goes behind the things.</summary>
    public float timeChangeLayer;

    public Item crane;
    public List<Item> HiddenItems = [];
    public List<AnimationElements> animationElements = [];
    public Sound sound_machine;

    /// <summary>The roof, whose look the ending shows.</summary>
    public Item item;

    /// <summary>
    /// Shared by all groups: the first finished one plays the machine sound, and later ones stay
    /// silent.
    /// </summary>
    bool playSoundMachine;

    protected override float WinDelay => 1;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.AtLeast(2, item.itemVips);
        needs.Figure(animEnding).Skins(item.itemVips.Count);
        needs.AtLeast(GroupWithLooks + 1, animationElements);
        AnimationElements.Declare(needs, CheckFullItem, animationElements);
        foreach (var slot in liftedSlots)
            needs.Reaction(AddHiddenObjects).By(int.Parse(slot));
    }

    public void AddHiddenObjects(Item item)
    {
        // The parameter hides the field of the same name, so this is the placed item and not the
        // roof. It is kept when its slot is named 130 or 122.
        if (liftedSlots.Contains(item.placementBase?.Name))
            HiddenItems.Add(item);
    }

    public void CheckFullItem(int index)
    {
        if (animationElements[index] is not { isDone: true } group)
            return;

        if (!playSoundMachine)
            AudioManager.Instance.PlayOneShot(sound_machine);
        playSoundMachine = true;

        // Taken out of the list before PlayAnim, so that the group no longer handles this item;
        // its looks are hidden here instead. On a later call Find returns null and the block is
        // skipped.
        if (index == GroupWithLooks && group.items.Find(static each => each.Name == ItemWithLooks) is { } staying)
        {
            group.items.Remove(staying);
            staying.HideLooks();
        }

        group.PlayAnim();
    }

    protected override void Show()
    {
        animEnding!.Wear(item.currentChoose);
        PlayOnce();
        HiddenItems.Vanish();
        this.Later(timeChangeLayer, SetRoofDown);
    }

    protected override void ShowOutcome()
    {
        animEnding!.Wear(item.currentChoose);
        HiddenItems.Vanish();
        SetRoofDown();
    }

    void SetRoofDown()
    {
        // The crane comes back together with the drop to order -10, or the figure would stay in
        // front of it.
        crane.Object.SetActive(true);
        animEnding!.sortingOrder = LiftedOrder;
    }
}
