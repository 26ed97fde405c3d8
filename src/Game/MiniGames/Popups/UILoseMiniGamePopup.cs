/*
 * Plays the losing sound when shown, then passes the player's choice to MiniGameCtrl and dismisses
 * itself.
 */
namespace Nookery.Game;

/// <summary>Ends a search that was given up: try again, or back to the menu.</summary>
public sealed class UILoseMiniGamePopup : PopupUI
{
    public Button btnClose;
    public Button btnRetry;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, OnClose);
        Bind(btnRetry, OnRetry);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        AudioManager.Instance.PlayOneShot("Lose");
    }

    public override void Hide()
    {
        // Asked ahead of base.Hide, so that a call on a popup that is not showing requests no
        // interstitial.
        if (isShowing)
            PopupAds.ShowInterstitial("lose_minigame_popup");
        base.Hide();
    }

    public void OnClose()
    {
        MiniGameCtrl.Instance.BackToMenu();
        Dismiss();
    }

    public void OnRetry()
    {
        MiniGameCtrl.Instance.OnRetry();
        Dismiss();
    }
}
