namespace Nookery.Game;

/// <summary>The ways out of the home screen that several of its buttons and cards share.</summary>
public static class MenuRoutes
{
    static UIManager UI => UIManager.Instance;

    /// <summary>Offers hearts to a player who has none.</summary>
    public static bool CheckHearts()
    {
        if (LevelRestart.HasHeart)
            return true;

        UI.ShowPopup<UIBuyMoreHeartPopup>();
        return false;
    }

    /// <summary>What the play button does. False when nothing has come of it, for want of a connection.</summary>
    public static bool Play()
    {
        if (!CheckHearts())
            return true;

        // The reached level decides, not the one played last: after a replay of an early room the newest still gets its boosters.
        var next = DataManager.Instance.LastLevel();
        var startsAtOnce = DataManager.Level < ConfigManager.Instance.GetLevelUnlockPlayPopup();
        if (startsAtOnce && !GameManager.Instance.CheckConnect())
            return false;

        if (next.levelType != LevelType.Normal && !DataManager.Instance.CheckIsBuy(next.id))
            OfferVipRoom(next, startsAtOnce ? IAP_ShowPosition.shop_popup : IAP_ShowPosition.home_popup);
        else if (startsAtOnce)
            GameManager.Instance.StartPlay();
        else
            OpenStartPopup(next, next.index);
        return true;
    }

    public static void OpenStartPopup(InfoLevel level, int number) =>
        UI.ShowPopup<UIPlayLevelPopup>().SetInfoLevel(level, number, "home", true, null, true, null);

    /// <summary>Goes into a room without the start popup. The place and the play type tell analytics where the player came from.</summary>
    public static void Enter(InfoLevel level, string place, string playType)
    {
        DataManager.curLevel = level.index;
        GameManager.Instance.LogFirLevel(place, level);
        GameManager.Instance.LoadLevel(playType, ModeGame.Normal, null);
    }

    public static void OfferVipRoom(InfoLevel room, IAP_ShowPosition position) =>
        UI.ShowPopup<UIVipPromoPopup>().SetUp(room, isPlay: false, position);

    public static void OpenShop(IAP_ShowPosition position, OpenPopupType? section = null, Action? onClose = null)
    {
        var shop = UI.ShowPopup<UIShopPopup>(onClose);
        shop.SetUp(position);
        if (section is { } wanted)
            Tween.Delay(0.25f, () => shop.ScrollToItem(wanted, 0.5f)).EndsWith(shop.Object);
    }

    /// <summary>The first time it only introduces the search.</summary>
    public static void OpenFindObject()
    {
        if (DataManager.showPopupJoinFindObj >= 1)
        {
            MiniGameCtrl.Instance.OpenFindObjectMenu();
            return;
        }

        DataManager.showPopupJoinFindObj = 1;
        UI.ShowPopup<UIJoinMiniGame>().SetTypeMiniGame(TypeMiniGame.FindObject);
    }

    public static void OpenPiecePuzzle()
    {
        MiniGameCtrl.Instance.ChangeType(TypeMiniGame.PiecePuzzle);
        MiniGameCtrl.Instance.LoadMiniGame(1);
    }
}
