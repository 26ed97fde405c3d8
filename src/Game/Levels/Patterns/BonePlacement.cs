namespace Nookery.Game;

/// <summary>A slot whose item becomes a bone of a figure.</summary>
public sealed class BonePlacement
{
    const float GrowSeconds = 0.567f;

    public BoneLink bone;
    public PlacementBase placementBase;

    public static void Declare(Needs needs, ReactionNeeds reaction, List<BonePlacement> bones, List<PlacementBase> slots, Skeleton figure,
        Role? carrier = null)
    {
        foreach (var slot in slots.Where(slot => slot.id != carrier?.Id))
            needs.That(bones.Exists(each => each.placementBase == slot), $"the slot {slot.Name} needs a link to {figure.Name}");

        needs.AtLeast(1, bones, $"the list of the bones of {figure.Name}");
        reaction.By(bones.Select(static each => each.placementBase));

        // A link that is not there has been reported by the template.
        foreach (var each in bones.Where(static each => each.bone is not null))
        {
            needs.That(each.bone.skeleton == figure, $"the link {each.bone.Name} must be tied to {figure.Name}");
            needs.That(slots.Contains(each.placementBase), $"the slot of the link {each.bone.Name} must be in its group");
        }
    }

    /// <summary>Lets the item's bone grow in its place. When the last has, the act's first name takes all bones over.</summary>
    public static void React(Item item, List<BonePlacement> bones, List<PlacementBase> slots, Act act, int order,
        bool straightens = false, PlayParallelAudio? sound = null)
    {
        if (bones.Find(each => each.placementBase == item.placementBase)?.bone is not { } bone)
            return;

        bone.Drive();
        item.Vanish();
        if (straightens)
            bone.Object.LocalRotation = Quaternion.Identity;

        bone.Object.ScaleTo(1, GrowSeconds).Eased(Ease.InOutSine).Then(() =>
        {
            if (!slots.AreDone() || act.Figure.Current()?.Name == act.Names[0])
                return;

            sound?.PlaySound();
            act.Chain(0, 0, order, () => bones.ForEach(static each => each.bone.Follow()));
        });
    }
}
