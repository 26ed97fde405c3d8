namespace Nookery.Game;

/// <summary>Ends a search that was won: it pays a few coins, or more for an ad, and leads to the next scene or to the menu.</summary>
public sealed class UIWinMiniGamePopup : NeedlePopup
{
    const int Coins = 20;

    public Button btnBack;

    protected override string Bonus => "level_win_minigame";

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnBack, BackToMenu);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        Offer(Coins);
        AudioManager.Instance.PlayOneShot("win");
        animHeader.SetAnim("Active", onComplete: () => animHeader.SetAnim("Idle", loop: true));
    }

    public void BackToMenu()
    {
        MiniGameCtrl.Instance.BackToMenu();
        Dismiss();
    }

    protected override void MoveOn()
    {
        PopupAds.ShowInterstitial("win_popup_minigame", MiniGameCtrl.Instance.NextLevel);
        Hide();
    }
}
