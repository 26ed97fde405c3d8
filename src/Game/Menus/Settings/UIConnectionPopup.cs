namespace Nookery.Game;

/// <summary>A notice that the connection is gone.</summary>
public class UIConnectionPopup : PopupUI
{
    public Button closeBtn;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
    }
}
