/*
 * Opens the testers' windows from the console and comes back when they close. StepAsideFor hides
 * the panel and hands the window an action that shows it again. That action calls SetActive rather
 * than Show, so the onClose of the last Show is kept until the console itself closes.
 */
namespace Nookery.Game;

/// <summary>The console of debug mode: the way to the testers' windows, and out of that mode.</summary>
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

    public void OnOpenConfigWindowButtonClicked() => StepAsideFor(configWindow.Show);

    public void OnOpenAdsPanelButtonClicked() => StepAsideFor(SDKToolManager.Instance.ShowConfigAdsPanel);

    public void OnOpenTimePanelButtonClicked() => StepAsideFor(SDKToolManager.Instance.ShowConfigSystemPanel);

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
