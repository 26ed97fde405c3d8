/*
 * Closes a lost attempt by counting the loss when the popup shows and then sending the player home
 * or back into the level. A retry takes one of two paths: event levels spend a free play through
 * LevelRestart, while the others need a heart and, from a configured level on, pass through the
 * start popup behind the curtain. Both end in Restart, which logs the retry before loading. Hide
 * is the common way out and may bring up an interstitial.
 */
namespace Nookery.Game;

/// <summary>Ends a lost level: try again, or go home.</summary>
public class UILosePopup : PopupUI
{
    public Button btnClose;
    public Button btnRetry;
    public IAPMiniPack miniPack;
    public FadeCanvasGroupAlpha canvasGroupAlpha;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, OnClose);
        Bind(btnRetry, OnRetry);
        canvasGroupAlpha.Initialize();
    }

    public override void Show(Action? onClose)
    {
        // The pack is set up first because its isActive decides whether the panel moves up by 310
        // to leave room.
        miniPack.Initialize();
        mainPopUp?.position = new(0, miniPack.isActive ? 310 : 0);
        base.Show(onClose);
        AudioManager.Instance.PlayOneShot("Lose", 1);
        if (DataManager.Level == DataManager.curLevel)
            DataManager.TempLose++;

        if (LevelRestart.IsNormal && LevelRestart.IsNewest)
            DataManager.AddStreakWin(0);
    }

    public override void Hide()
    {
        // Asked while the popup still shows, so a repeated Hide brings no second ad.
        if (isShowing && DataManager.isShowFullToLose())
            PopupAds.ShowInterstitial("lose_popup", () => DataManager.showFullToLoseCount = 0);

        base.Hide();
    }

    public void OnClose()
    {
        TapSound.Play();
        GameManager.Instance.BackToMenu();
        Hide();
    }

    public void OnRetry()
    {
        if (LevelRestart.IsEvent)
            OnRetryLevelEvent();
        else
            OnRetryLevel();
    }

    static bool TryRestart()
    {
        if (!GameManager.Instance.CheckConnect())
            return false;

        Restart(curtain: null);
        return true;
    }

    static void Restart(UILoadingPopup? curtain)
    {
        LevelRestart.LogRetry("lose");
        GameManager.Instance.RestartLevel(LevelRestart.AfterLoss, curtain);
    }

    void OnRetryLevelEvent()
    {
        // Stays true when no free play is left: the lambda is then not run, the player is sent
        // home and the popup must close. Otherwise it takes TryRestart's result, so a failed
        // connection check keeps the popup open and uses up no play.
        var leaves = true;
        LevelRestart.WithFreePlay(() => leaves = TryRestart());
        if (leaves)
            Hide();
    }

    void OnRetryLevel()
    {
        TapSound.Play();
        if (!LevelRestart.HasHeart)
        {
            uiManager.ShowPopup<UIBuyMoreHeartPopup>();
            return;
        }

        if (DataManager.curLevel >= ConfigManager.Instance.GetLevelUnlockPlayPopup())
        {
            var level = LevelRestart.Running;
            var curtain = uiManager.ShowPopup<UILoadingPopup>();
            curtain.WhenDown(() => UIPlayLevelPopup.ShowOver(curtain, level, LevelRestart.AfterLoss, () => Restart(curtain)), lift: false);
            Hide();
        }
        else if (TryRestart())
        {
            Hide();
        }
    }
}
