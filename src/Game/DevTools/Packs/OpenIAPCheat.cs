namespace Nookery.Game;

/// <summary>The testers' popup that activates any package with a popup, and opens it.</summary>
public sealed class OpenIAPCheat : PopupUI
{
    public Button closeButton;
    public Template packButton;
    public SceneObject holder;

    /// <summary>Does nothing outside debug mode.</summary>
    public static void Open()
    {
        if (DebugSystem.EnableCheat != 0)
            UIManager.Instance.ShowPopup<OpenIAPCheat>();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeButton, Dismiss);
        PackageList.Fill(holder, packButton, info => info.HasPopup, info => ShowPopupController.TestShowPopup(info.packType));
    }
}
