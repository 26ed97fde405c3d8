namespace Nookery.Game;

/// <summary>The popup of a feature that is not in the game yet: it says so, and closes like any other.</summary>
public abstract class ComingSoonPopup : PopupUI
{
    public Button[] closeButtons = [];

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        foreach (var button in closeButtons)
            Bind(button, Hide);
    }
}
