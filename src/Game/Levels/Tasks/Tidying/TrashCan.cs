namespace Nookery.Game;

/// <summary>The can for garbage, which shows what has been thrown in.</summary>
public sealed class TrashCan : BaseDroppableObject, IRoomScript
{
    const string Opening = "open", Closing = "close";

    public AnimHanderWorld animHanderWorld;

    /// <summary>The bones that show each kind of garbage in it.</summary>
    public List<string> nameItems = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        animHanderWorld.SetAnim(Opening);
        nameItems.ForEach(name => animHanderWorld.SetActiveSlot(name, false));
    }

    public void Declare(Needs needs)
    {
        needs.Figure(animHanderWorld.anim).Clips(Opening, Closing).Bones(nameItems);
        needs.AtLeast(1, nameItems);
    }

    public void SetActiveItem(int idxItem)
    {
        animHanderWorld.SetAnim(Opening);
        animHanderWorld.SetActiveSlot(nameItems[idxItem % nameItems.Count], true);
    }

    public void Close() => animHanderWorld.SetAnim(Closing);
}
