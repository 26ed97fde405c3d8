namespace Nookery.Game;

// The way back to the home screen, and the offers that wait there.
public sealed partial class GameManager
{
    const float PrizeFlightSeconds = 1.25f;

    UIVipPromoPopup? uIVipPromoPopup;

    /// <summary>True from the first return to the home screen on.</summary>
    public bool IsBackToMenu { get; private set; }

    public void BackToMenu() => Leave(then: () => uiManager.ShowPopup<UILoadingPopup>().WhenDown(ArriveAtHome, lift: true));

    public void BackToMenuNoLoading() => Leave(then: ArriveAtHome);

    /// <summary>Shows the offer that is due on a return, and after it the promo of a VIP room.</summary>
    public void ShowPopupMainMenu(float delay = 0)
    {
        if (!IsBackToMenu)
            return;

        if (delay <= 0)
        {
            showPopupController.AutoShowPack(PlacementShowPack.BackToMenu, () => IsShowVipLevelPromo());
            return;
        }

        StopRoutines();
        Run(ShowPopupWhenFree(delay, () => ShowPopupMainMenu()));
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

    // The ladder may have a win to count and a prize to hand over, if the game was closed before the way home.
    IEnumerator<Wait> ShowStartOffer()
    {
        if (uiManager.CurrentScreen is not UIMainMenuScreen { procesStarStreak: { IsCounting: true } bar })
        {
            showPopupController.OnStartGame();
            yield break;
        }

        yield return Wait.Until(() => !bar.IsCounting);
        Run(ShowPopupWhenFree(PrizeFlightSeconds, showPopupController.OnStartGame));
    }

    // The home screen is the player's meanwhile, who may have opened something or gone into a room.
    IEnumerator<Wait> ShowPopupWhenFree(float delay, Action show)
    {
        yield return Wait.Seconds(delay);
        yield return Wait.Until(() => uiManager.CurrentScreen is not UIMainMenuScreen || !uiManager.HasPopupShowing());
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
