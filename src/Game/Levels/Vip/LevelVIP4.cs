namespace Nookery.Game;

/// <summary>The woodcutter of the lumber camp waits for his wood, and chops it once it is all there.</summary>
public sealed class LevelVIP4 : Component, IRoomScript
{
    const int Woodcutter = 133;
    const string Waiting = "133_idle";

    public List<Placement> manWoodPlacements = [];
    public Skeleton animManWood;
    public string animNameManWood;
    public bool isIdleLoopManWood = true;

    readonly SlotGroup itemManWoods = new();

    public void Declare(Needs needs)
    {
        needs.Figure(animManWood).Clips(Waiting, animNameManWood);
        needs.Reaction(CheckIsDone).ByGroup(manWoodPlacements, Role.Loops(Woodcutter, 0));
    }

    public void CheckIsDone(Item item) =>
        itemManWoods.CollectFor(animManWood, item, manWoodPlacements, (Woodcutter, Woodcutter, Waiting),
            animNameManWood, isIdleLoopManWood);
}
