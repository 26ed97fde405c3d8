namespace Nookery.Game;

/// <summary>Hides some slots of a skeleton whenever it appears.</summary>
public class DeactiveSlotAnim : Component
{
    public string[] nameSlotOff = [];
    public AnimHander animHander;

    protected override void OnEnabled()
    {
        foreach (var slot in nameSlotOff)
            animHander.SetActiveSlot(slot, false);
    }
}
