namespace Nookery.Game;

// The way back to the home screen, and the offers that wait there.
public sealed partial class GameManager
{
    /// <summary>Seconds from a popup to an offer: in them a prize flies to its place, or the next popup of a row opens.</summary>
    const float PopupGap = 1.25f;

    UIVipPromoPopup? uIVipPromoPopup;

    /// <summary>True from the first return to the home screen on.</summary>
    public bool IsBackToMenu { get; private set; }

    bool IsHomeBusy =>
        uiManager.CurrentScreen is UIMainMenuScreen home && (home.procesStarStreak.IsCounting || uiManager.HasPopupShowing());

    public void BackToMenu() => Leave(then: () => uiManager.ShowPopup<UILoadingPopup>().WhenDown(ArriveAtHome, lift: true));

    public void BackToMenuNoLoading() => Leave(then: ArriveAtHome);

    /// <summary>Shows the offer that is due on a return, and after it the promo of a VIP room.</summary>
    public void ShowPopupMainMenu(float delay = 0)
    {
        if (!IsBackToMenu)
            return;

        // A holiday's room leads home to its box and its popup, and those come first.
        if (delay <= 0 && levelController.infoLevel is not { levelType: LevelType.Event })
        {
            Show();
            return;
        }

        StopRoutines();
        Run(ShowPopupWhenFree(delay > 0 ? delay : PopupGap, Show));

        void Show() => showPopupController.AutoShowPack(PlacementShowPack.BackToMenu, () => IsShowVipLevelPromo());
    }

    /// <summary>Promotes the first VIP room that the player has come to and not been shown. False when there is none to show.</summary>
    public bool IsShowVipLevelPromo()
    {
        if (uIVipPromoPopup.Exists() || levelController.infoLevel is { levelType: LevelType.Event })
            return true;

        if (VipRooms.NextToPresent() is not { } room)
            return false;

        uIVipPromoPopup = uiManager.ShowPopup<UIVipPromoPopup>(() => uIVipPromoPopup = null);
        uIVipPromoPopup.SetUp(room, Player.CheckIsBuy(room.id), IAP_ShowPosition.ingame_popup);
        return true;
    }

    // A start may bring the week's prize, or a win that the ladder has yet to count and pay.
    void ShowStartOffer()
    {
        if (IsHomeBusy)
            Run(ShowPopupWhenFree(PopupGap, showPopupController.OnStartGame));
        else
            showPopupController.OnStartGame();
    }

    // The home screen is the player's meanwhile, who may have opened something or gone into a room.
    IEnumerator<Wait> ShowPopupWhenFree(float delay, Action show)
    {
        for (var left = delay; left > 0; left = IsHomeBusy ? Math.Max(left - Time.Delta, PopupGap) : left - Time.Delta)
            yield return Wait.Frame;

        if (uiManager.CurrentScreen is UIMainMenuScreen && !levelController.isLoad)
            show();
    }

    void Leave(Action then)
    {
        IsBackToMenu = true;
        levelController.GiveUpLoad();
        FIRhelper.logEvent($"log_level{CurrentLevel:000}_backmenu");
        ShowAdsFull("back_menu", GameRes.GetLevel(), then);
        GameEvent.NotifyBackToMenu();
    }

    void ArriveAtHome()
    {
        // While the star streak runs, its bar calls for the offers once it has counted up.
        if (!DataManager.CheckActiveRollerStreak())
            ShowPopupMainMenu();

        levelController.UnloadLevel();
        uiManager.ShowScreen<UIMainMenuScreen>();
    }
}
