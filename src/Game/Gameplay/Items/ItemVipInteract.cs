namespace Nookery.Game;

/// <summary>Lets a tap on a placed item open the chooser of its variants.</summary>
public class ItemVipInteract : BaseTappableObject
{
    public override void TapOn() => Get<Item>()?.OpenChooser();
}
