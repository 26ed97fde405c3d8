namespace Nookery.Game;

/// <summary>A figure that arrives for one item of a group without some of its bones, and gets them when the group is complete.</summary>
public sealed class Loading(Role carrier)
{
    readonly SlotGroup group = new();

    public void Declare(Needs needs, Delegate reaction, List<Placement> slots, Act act, List<string> bones)
    {
        needs.AtLeast(1, bones, $"the list of the bones of {act.Figure.Name}");
        needs.Figure(act.Figure).Clips(2, act.Names, $"the list of the clips of {act.Figure.Name}").Bones(bones);
        needs.Reaction(reaction).ByGroup(slots, carrier);
    }

    public void React(Item item, List<Placement> slots, Act act, List<string> bones)
    {
        if (group.Collect(item, slots) && (act.TakeOver(item, [carrier], after: 0) || group.IsComplete))
            bones.ForEach(bone => LevelVipBase.SetSlotAlpha(act.Figure, bone, group.IsComplete ? 1 : 0));
    }
}
