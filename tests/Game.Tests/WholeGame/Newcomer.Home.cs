/*
 * Decides what the player does outside the rooms once no popup is in the way. LookAround makes one
 * choice per move on the home screen: something untried, a mini-game, a night away, or else the
 * next room. PlayMiniGame acts on screens that are neither home nor a room. CountUnasked runs
 * before each move and checks what has opened before the player's first choice. Each call does one
 * step and returns, so the fields carry what was tried from move to move.
 */
namespace Nookery.Game.Tests;

// Between two rooms: the side buttons, the tabs, the mini-games and the nights.
sealed partial class Newcomer
{
    const int LevelsADay = 4;
    const int HomeTab = UIMenuTabSystem.HomeTab, GamesTab = HomeTab + 1;

    readonly HashSet<HolidayEventType> holidaysTried = [];
    readonly HashSet<string> buttonsTried = [];
    /// <summary>
    /// Grows over several moves, so an offer that stays open counts once, while a second one that
    /// follows after the first has closed still counts.
    /// </summary>
    readonly HashSet<Component> unasked = [];
    bool hasJustArrived;
    /// <summary>
    /// Set just before the play button is tapped. Answer starts a room only if this equals the
    /// current level, and otherwise closes the start popup so that the player looks around first.
    /// </summary>
    int lookedAroundAt;
    int wokeAt = 1;
    bool hasSearched;

    public int Days { get; private set; }

    public bool HasPiecedAPuzzle { get; private set; }

    static UIMainMenuTabScreen Home => Street.Home;

    /// <summary>From a start or a return home until the player's first own tap, one offer may open, and one thing at a time.</summary>
    void CountUnasked()
    {
        if (!game.IsHome)
        {
            Arrive();
        }
        else if (hasJustArrived)
        {
            List<Component> showing =
                [.. Scenes.FindAll<PopupUI>().Where(popup => popup.isShowing), .. Scenes.FindAll<BasePack>().Where(IsPromo)];
            unasked.UnionWith(showing.Where(each => each is UIPackPopup or BasePack or UIVipPromoPopup or UIMembershipPromoPopup));
            Assert.True(showing.Count <= 1 && unasked.Count <= 1, $"At level {reached}: {string.Join(", ", showing.Union(unasked))}");
        }

        static bool IsPromo(BasePack card) => card.isShowing && card == IAPManager.Instance.CurrentPromo;
    }

    void Arrive()
    {
        unasked.Clear();
        hasJustArrived = true;
    }

    void LookAround()
    {
        // While the streak counts, nothing is tapped and hasJustArrived stays set, so CountUnasked
        // goes on checking.
        if (Home.procesStarStreak.IsCounting)
            return;

        hasJustArrived = false;
        if (OnlyWins && TryVipRoom())
            return;

        if (!OnlyWins && (TrySomethingNew() || TryMiniGame()))
            return;

        if (Home.menuTabSystem.currentIndex != HomeTab)
        {
            game.OpenTab(HomeTab);
        }
        else if (DataManager.Level >= wokeAt + LevelsADay)
        {
            // The first restart comes at level 5 or later (1 + 4). Days still holds the old count
            // here, so the third restart, with Days at 2, is the first one killed.
            game.Restart(killed: Days % 3 == 2, after: TimeSpan.FromHours(25));
            (wokeAt, Days) = (DataManager.Level, Days + 1);
            // CountUnasked notices an arrival only by seeing the game away from home, so a restart
            // has to announce itself.
            Arrive();
        }
        else
        {
            lookedAroundAt = DataManager.Level;
            TapFirst(Home.playBtn);
        }
    }

    /// <summary>Each side button once; those with gifts once a day, and a holiday's until it has opened.</summary>
    bool TrySomethingNew()
    {
        foreach (var button in Reach.All().Where(each => each.Object.Parent?.Get<SideRail>() is not null))
        {
            // The key decides how often a button counts as new: "daily0" and "daily1" are separate
            // visits, a holiday button has one key for False and one for True, and others have
            // just their name.
            var occasion = button.Name is "daily" or "gifts" ? $"{Days}" : $"{button.Get<UIButtonHolidayEvent>()?.IsUnlockEvent()}";
            if (buttonsTried.Add(button.Name + occasion))
                return TapFirst(button);
        }

        var ladder = Home.procesStarStreak.btnStarStreak;
        // Reach is asked first, so the key is not used up while the ladder is out of reach.
        return Reach.Has(ladder) && buttonsTried.Add("ladder") && TapFirst(ladder);
    }

    bool TryVipRoom()
    {
        var unlocked = Data.listLevelsGame.Take(DataManager.Level);
        if (unlocked.FirstOrDefault(room => room.IsVIP && !Data.CheckIsBuy(room.id)) is not { } next)
            return false;

        MenuRoutes.OfferVipRoom(next, IAP_ShowPosition.home_popup);
        return true;
    }

    bool TryMiniGame()
    {
        var card = hasSearched ? Home.btnMiniGamePiece! : ((UIMinigamePanel)Home.menuTabSystem.tabPanels[GamesTab]).playButton;
        if (HasPiecedAPuzzle || !card.Object.IsActive || DataManager.Level < LevelsPlayedByHand)
            return false;

        if (Home.menuTabSystem.currentIndex != GamesTab)
            game.OpenTab(GamesTab);
        return TapFirst(card);
    }

    void PlayMiniGame()
    {
        switch (UIManager.Instance.CurrentScreen, MiniGameCtrl.Instance.minigameObj.OrNull())
        {
            case (UIScreenMenuFindObj menu, _):
                TapFirst(hasSearched ? menu.btnBack : menu.previewMiniGames[0].Get<Widget>());
                break;
            // Must stand before the general search case, which would also match this scene and go
            // on searching.
            case (UIScreenPlayFindObject, LevelFindObject { isCompelte: false } scene) when hasSearched:
                TapFirst(scene.uiScreenMenuFind.btnBack);
                break;
            case (UIScreenPlayFindObject, LevelFindObject scene):
                Input.FeedWheel(1);
                Input.FeedWheel(-1);
                // One missing thing is tapped per move; PlayUntil brings the player back for the
                // next.
                if (Array.Find(scene.objFinds, thing => !thing.isComplete) is { } thing)
                    game.Host.Tap(SearchTests.PointOn(thing));
                hasSearched = Array.TrueForAll(scene.objFinds, each => each.isComplete);
                break;
            case (UIScreenPlayPiecePuzzle hud, Level_PiecePuzzle puzzle):
                game.Run(1.2f);
                foreach (var piece in puzzle.itemPieces.Where(piece => !piece.isComplete))
                    PiecePuzzleTests.Drag(game, piece, to: game.ScreenPointOf(piece));
                // If a piece is still loose the flag stays false, and TryMiniGame can open the
                // puzzle again later.
                HasPiecedAPuzzle = puzzle.itemPieces.TrueForAll(piece => piece.isComplete);
                TapFirst(hud.btnBack);
                break;
        }
    }
}
