/*
 * Shows one PromoGameOb and reports its impression, click and closing to PuzzleControl. The caller
 * hands over the game with setGameShow, which also holds back the close button for a while.
 * Disabling the popup cancels that delay, so each showing needs its own call to setGameShow.
 */
namespace Nookery.Game;

/// <summary>Presents another puzzle game, with a button that leads to it.</summary>
public sealed class PopupPuzzleOther : Component
{
    const float CloseAppearsAfter = 3;

    public Image gameIc;
    public Text gameName;
    public Text gameNameBottom;
    public SceneObject rewarded;
    public SceneObject btClose;

    /// <summary>Picks the layout with the name above the picture.</summary>
    public bool isRewarded = true;

    PromoGameOb? gameShow;

    /// <summary>
    /// isRewarded is read only here, so a later change does not switch the layout.
    /// </summary>
    protected override void OnCreated()
    {
        rewarded.SetActive(isRewarded);
        gameName.Object.SetActive(isRewarded);
        gameNameBottom.Object.SetActive(!isRewarded);
    }

    protected override void OnEnabled() => PuzzleControl.getInstance().onPuzzleImpression();

    protected override void OnDisabled() => Tween.Kill(this);

    public void setGameShow(PromoGameOb game)
    {
        gameShow = game;
        gameName.text = gameNameBottom.text = game.name;
        // The picture may arrive after another game has been set; the test then drops it.
        ImageLoader.ShowIn(gameIc, game.getImg(0), isWanted: () => gameShow == game);

        btClose.SetActive(false);
        Tween.Delay(CloseAppearsAfter, showClose).WithId(this);
    }

    public void showClose() => btClose.SetActive(true);

    public void onClickClose()
    {
        Object.SetActive(false);
        PuzzleControl.getInstance().onPuzzleClose();
    }

    public void onClickInstall()
    {
        PuzzleControl.getInstance().onPuzzleClick();
        FIRhelper.logEvent("click_puzzle_other");
        // The click has been reported by now even without a game; only the attribution and the
        // opening need one.
        if (gameShow is null)
            return;

        AppsFlyerHelperScript.logCrossPromotion(isClick: true, gameShow.appid);
        gameShow.Open();
    }
}
