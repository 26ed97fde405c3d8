namespace Nookery.Game;

/// <summary>Shows popups whose template a package names, and which the <see cref="UIManager"/> therefore does not list.</summary>
public static class UIManagerIAPExtensions
{
    public static T ShowPopup<T>(this UIManager uiManager, T template, Action? onClose) where T : PopupUI
    {
        var popup = uiManager.MakeAbove(template);
        popup.Initialize(uiManager);
        popup.Show(onClose);
        return popup;
    }
}
