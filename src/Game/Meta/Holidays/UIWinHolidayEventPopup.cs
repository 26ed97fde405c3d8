namespace Nookery.Game;

/// <summary>The win of a holiday event's level; so far it says "Coming Soon".</summary>
public sealed class UIWinHolidayEventPopup : ComingSoonPopup
{
    // The level is over and there is no event to return to.
    public override void Show(Action? onClose) => base.Show(onClose + (() => GameManager.Instance.BackToMenu()));
}
