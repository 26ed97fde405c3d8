namespace Nookery.Game;

/// <summary>The console of debug mode: the way to the testers' windows, and out of that mode.</summary>
public sealed class UIDeveloperConsolePanel : Component
{
    public UIConfigWindow configWindow;
    public SDKToolConfigSystem timePanel;

    Action? onClose;

    public void Show(Action? onClose)
    {
        this.onClose = onClose;
        Object.SetActive(true);
    }

    public void OnEnableLogButtonClicked() => DebugSystem.Instance?.ChangeStatusSystem(DebugSystem.EnableCheat == 0);

    public void OnOpenConfigWindowButtonClicked() => StepAsideFor(configWindow.Show);

    public void OnOpenTimePanelButtonClicked() => StepAsideFor(timePanel.Show);

    public void OnCloseButtonClicked()
    {
        onClose?.Invoke();
        Object.SetActive(false);
    }

    void StepAsideFor(Action<Action> show)
    {
        Object.SetActive(false);
        show(() => Object.SetActive(true));
    }
}
