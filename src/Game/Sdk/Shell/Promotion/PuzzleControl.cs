/*
 * Keeps a stored list of games and works out whether the popup may show and with which game.
 * showGame checks the conditions and needs a picture that is already cached; otherwise it starts
 * the load and refuses, so that a later call can succeed. Impressions and clicks only change
 * countImp, and onPuzzleClose then moves the turn on through nextShow, which loads the next
 * picture. The callback of showGame is kept until that close.
 */
namespace Nookery.Game;

/// <summary>Decides when the popup for another puzzle game may show, and whose turn it is.</summary>
public sealed class PuzzleControl
{
    const string ListKey = "mem_list_puzzle";
    const string IndexKey = "mem_puzzle_will_show";
    const string PlacementPrefix = "otherpz_";

    static PuzzleControl? instance;

    readonly List<PromoGameOb> listGames = PromoGameOb.ReadList(ListKey);
    /// <summary>
    /// Below zero while no turn has been drawn, as with an empty list.
    /// </summary>
    int idxNextShow = -1;
    int countImp;
    long tShow;
    bool isLoading;
    bool isLoaded;
    Action<int>? cbShow;

    /// <summary>
    /// Field initializers run before this body, so listGames is already filled when the turn is
    /// looked up.
    /// </summary>
    PuzzleControl() => getIdxShow();

    public int levelShow { get; set; } = Prefs.GetInt("mem_puzzle_level", 25);
    public int dayShow { get; set; } = Prefs.GetInt("mem_puzzle_day", 2);
    public int sessionShow { get; set; } = Prefs.GetInt("mem_puzzle_session", 2);

    /// <summary>The seconds since the popup was last shown or closed.</summary>
    public int deltaTimeShow { get; set; } = Prefs.GetInt("mem_puzzle_deltaTime", 90);

    /// <summary>How often one game shows before the next has its turn.</summary>
    public int cfNextImp { get; set; } = Prefs.GetInt("mem_puzzle_nextImp", 2);

    /// <summary>The game whose picture is loaded or loading.</summary>
    public PromoGameOb? currGame { get; private set; }

    /// <summary>Where the list and its conditions are stored.</summary>
    public static string[] ConfiguredPrefs =>
        [ListKey, IndexKey, "mem_puzzle_level", "mem_puzzle_day", "mem_puzzle_session", "mem_puzzle_deltaTime", "mem_puzzle_nextImp"];

    /// <summary>
    /// The list and the conditions are read from the prefs when the first call creates the
    /// instance; later changes to those prefs do not reach it.
    /// </summary>
    public static PuzzleControl getInstance() => instance ??= new();

    /// <summary>True when the popup shows; <paramref name="cbShow"/> then hears 1 when it closes.</summary>
    public bool showGame(string placement, Action<int>? cbShow)
    {
        if (!placement.StartsWith(PlacementPrefix, StringComparison.Ordinal))
            placement = PlacementPrefix + placement;
        // A placement without a configuration passes, because comparing null with 1 gives false.
        if (!isShowOtherPuzzle() || AdsHelper.Instance.getCfAdsPlacement(placement, 1)?.flagShow < 1)
            return false;

        if (!isGameLoaded())
        {
            load4Show();
            return false;
        }

        if (!SDKManager.Instance.showOtherPuzzle(currGame!))
            return false;

        // Set only after the shell has accepted the popup, so a refused call neither restarts the
        // pause nor replaces a waiting callback.
        this.cbShow = cbShow;
        tShow = GameHelper.CurrentTimeMilisReal();
        return true;
    }

    /// <summary>
    /// All the conditions must hold together. tShow begins at 0, so the pause never delays the
    /// first popup; afterwards a deltaTimeShow of 90 means 90,000 milliseconds.
    /// </summary>
    public bool isShowOtherPuzzle() => SDKManager.Current is { } shell
        && GameRes.LevelCommon() >= levelShow && shell.sessionNumber >= sessionShow && shell.dayRR >= dayShow
        && GameHelper.CurrentTimeMilisReal() - tShow >= deltaTimeShow * 1000L;

    /// <summary>
    /// Also writes the answer back: once the picture has left the cache, isLoaded falls and
    /// load4Show can fetch it again.
    /// </summary>
    public bool isGameLoaded() => isLoaded = isLoaded && currGame is not null && ImageLoader.IsCached(currGame.getImg(0));

    public void load4Show()
    {
        if (isLoading || isLoaded || listGames.Count == 0)
            return;

        if (idxNextShow < 0)
            getIdxShow();
        // The stored turn may lie beyond the end of a list that has become shorter.
        if (idxNextShow >= listGames.Count)
            idxNextShow = 0;

        var game = currGame = listGames[idxNextShow];
        isLoading = true;
        ImageLoader.loadImageTexture(game.getImg(0), picture =>
        {
            // An answer for a game that is no longer current is ignored. A null picture clears
            // both flags, which leaves the way open for another try.
            if (currGame == game)
                (isLoading, isLoaded) = (false, picture is not null);
        });
    }

    public void nextShow()
    {
        // With cfNextImp at 2, one impression keeps the game and the second lets the turn move.
        if (countImp < cfNextImp)
            return;

        // Wraps at the end: of three games, index 2 is followed by 0.
        idxNextShow = idxNextShow + 1 < listGames.Count ? idxNextShow + 1 : 0;
        countImp = 0;
        isLoading = isLoaded = false;
        load4Show();
    }

    /// <summary>Takes the stored turn, or draws one.</summary>
    public void getIdxShow()
    {
        idxNextShow = Prefs.GetInt(IndexKey, -1);
        if (idxNextShow < 0 && listGames.Count > 0)
            DrawTurn();
    }

    /// <summary>A new configuration starts at another game.</summary>
    public void resetShow()
    {
        DrawTurn();
        // Lifts the count over the limit, so that nextShow surely goes one past the drawn game and
        // starts its load.
        countImp = cfNextImp + 1;
        nextShow();
    }

    public void onPuzzleImpression() => countImp++;

    /// <summary>
    /// A click uses up the game's remaining impressions, so the next close moves on.
    /// </summary>
    public void onPuzzleClick() => countImp = cfNextImp;

    public void onPuzzleClose()
    {
        tShow = GameHelper.CurrentTimeMilisReal();
        nextShow();

        // The field is emptied before the call, so a callback that opens the popup again does not
        // lose its new one.
        var waiting = cbShow;
        cbShow = null;
        waiting?.Invoke(1);
    }

    /// <summary>Takes the listed game of the same package out. True when there was none.</summary>
    public bool checkNewGameAndRemoveExist(PromoGameOb newGame) =>
        listGames.Find(game => game.pkg == newGame.pkg) is not { } listed || !listGames.Remove(listed);

    /// <summary>
    /// Puts the new games in front without moving idxNextShow or storing anything; saveListGame
    /// writes the list.
    /// </summary>
    public void updateListGames(IEnumerable<PromoGameOb> listnewgame) => listGames.InsertRange(0, listnewgame);

    public void saveListGame() => PromoGameOb.WriteList(ListKey, listGames);

    public void saveCondition()
    {
        Prefs.SetInt("mem_puzzle_level", levelShow);
        Prefs.SetInt("mem_puzzle_day", dayShow);
        Prefs.SetInt("mem_puzzle_session", sessionShow);
        Prefs.SetInt("mem_puzzle_deltaTime", deltaTimeShow);
        Prefs.SetInt("mem_puzzle_nextImp", cfNextImp);
    }

    void DrawTurn()
    {
        isLoading = isLoaded = false;
        idxNextShow = listGames.Count == 0 ? -1 : Dice.Range(0, listGames.Count);
        Prefs.SetInt(IndexKey, idxNextShow);
    }
}
