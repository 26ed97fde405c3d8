namespace Nookery.Game;

/// <summary>The console of debug mode. So far all that it offers is to leave that mode.</summary>
public sealed class UIDeveloperConsolePanel : Component
{
    public UIConfigWindow configWindow;

    Action? onClose;

    public void Show(Action? onClose)
    {
        this.onClose = onClose;
        Object.SetActive(true);
    }

    public void OnEnableLogButtonClicked() => DebugSystem.Instance?.ChangeStatusSystem(DebugSystem.EnableCheat == 0);

    public void OnCloseButtonClicked()
    {
        onClose?.Invoke();
        Object.SetActive(false);
    }
}
