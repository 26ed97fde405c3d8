/*
 * Chooses promoted games from a stored list and remembers in Prefs whose turn is next and which
 * were clicked. The single promotion and the native slot each hold a current game and have their
 * own turn and click records; the list keeps a numeric turn but shares the single promotion's
 * clicks. A click goes through FollowPromo, which records it, replaces the held game if that was
 * the one clicked, and then opens the game. Choosing for the button or the list also fetches the
 * icons that come next.
 */
namespace Nookery.Game;

// Which of the promoted games the buttons, lists and native slots show. They take turns, and one that was clicked steps back.
public sealed partial class FIRhelper
{
    public const string PromoListKey = "cf_game_promo";
    public const string PromoNextKey = "mem_game_will_promo";
    public const string NativePromoNextKey = "mem_game_will_ntpromo";

    const string PromoClicksKey = "mem_game_promo_click";
    const string NativePromoClicksKey = "mem_game_ntpromo_click";
    const string PromoTurnKey = "mem_idx_promo_ed";
    const int IconsAhead = 5;
    const int NativePromoStaysMilliseconds = 10_000;

    PromoGameOb? gameNtPromoCurr;
    /// <summary>
    /// Set by the first request for a native game and not reset, so the ten seconds run once.
    /// </summary>
    long tMemPromo4Native = -1;

    public PromoGameOb? gamePromoCurr { get; set; }

    static List<PromoGameOb> PromoGames => PromoGameOb.ReadList(PromoListKey);

    public PromoGameOb? getGamePromo()
    {
        if (gamePromoCurr is not null)
            return gamePromoCurr;

        // With A, B and C unclicked and B stored as next, this picks B and stores C; after C it
        // wraps round to A. If none is due the first unclicked game is taken, and if all were
        // clicked the result is null.
        var games = PromoGames;
        var fresh = games.FindAll(game => !WasClicked(game, PromoClicksKey));
        var due = fresh.FindIndex(game => IsDue(game, PromoNextKey));
        if (due >= 0 && games.Count >= 2)
            Prefs.SetString(PromoNextKey, fresh[(due + 1) % fresh.Count].pkg);

        if ((gamePromoCurr = fresh.ElementAtOrDefault(Math.Max(due, 0))) is not null)
            downLoadIconPromoGame(games, gamePromoCurr.pkg);
        return gamePromoCurr;
    }

    public PromoGameOb? nextGamePromo()
    {
        gamePromoCurr = null;
        return getGamePromo();
    }

    /// <summary>
    /// False sorts before true, so an unclicked game wins and a clicked one is only the fallback;
    /// null if no icon is cached.
    /// </summary>
    public PromoGameOb? getGameHasIcon() =>
        PromoGames.Where(game => ImageLoader.IsCached(game.getImg(0))).MinBy(game => WasClicked(game, PromoClicksKey));

    /// <summary>Goes on from where the last list stopped. Games that were clicked only fill it up.</summary>
    public List<PromoGameOb> getListGamePromo(int num)
    {
        var games = PromoGames;
        // The list may have shrunk since the turn was stored, so an index outside it starts again
        // at 0.
        var turn = Prefs.GetInt(PromoTurnKey) is var stored && stored >= 0 && stored < games.Count ? stored : 0;
        List<PromoGameOb> fresh = [], clicked = [];
        // Visits each game at most once. With five games, turn 3 and num 3, and none clicked, it
        // takes 3, 4 and 0 and stores 1. An empty list never reaches the modulo.
        for (var visited = 0; visited < games.Count && fresh.Count < num; visited++, turn = (turn + 1) % games.Count)
            (WasClicked(games[turn], PromoClicksKey) ? clicked : fresh).Add(games[turn]);

        Prefs.SetInt(PromoTurnKey, turn);
        List<PromoGameOb> shown = [.. fresh.Concat(clicked).Take(num)];
        if (shown is [.., var last])
            downLoadIconPromoGame(games, last.pkg);
        return shown;
    }

    /// <summary>A game that has a picture of this shape. Slots that open together at the start get the same one.</summary>
    public PromoGameOb? getGame4Native(MyAdNativeOrient orient)
    {
        if (tMemPromo4Native < 0)
            tMemPromo4Native = Now;

        var games = PromoGames;
        // Returning on an empty list also keeps the modulo below from dividing by zero.
        if (games.Count == 0 || (gameNtPromoCurr is not null && Now - tMemPromo4Native < NativePromoStaysMilliseconds))
            return gameNtPromoCurr;

        var fitting = games.FindAll(game => game.PictureFor(orient) is not null);
        var fresh = fitting.FindAll(game => !WasClicked(game, NativePromoClicksKey));
        // Falls back from the game that is due to the first unclicked one that fits, then to a
        // clicked one.
        gameNtPromoCurr = fresh.Find(game => IsDue(game, NativePromoNextKey)) ?? fresh.Concat(fitting).FirstOrDefault();
        // Once no unclicked game fits, the record is wiped and every game counts as unclicked
        // again.
        if (fresh.Count == 0)
            Prefs.SetString(NativePromoClicksKey, "");

        Prefs.SetString(NativePromoNextKey, gameNtPromoCurr is null ? "" : games[(games.IndexOf(gameNtPromoCurr) + 1) % games.Count].pkg);
        return gameNtPromoCurr;
    }

    public void onClickPromoGame(PromoGameOb? game) =>
        FollowPromo(game, PromoClicksKey, "click_promo", gamePromoCurr, () => nextGamePromo());

    public void onclickNativePromo(PromoGameOb? game) => FollowPromo(game, NativePromoClicksKey, "click_promont", gameNtPromoCurr, () =>
    {
        // Without a held game, getGame4Native chooses anew even within the first ten seconds.
        gameNtPromoCurr = null;
        getGame4Native(MyAdNativeOrient.Horizontal);
    });

    public static void downLoadIconPromoGame(List<PromoGameOb> games, string startPkg)
    {
        // An unknown package starts at the top. From F in a list of A to G, the icons are those of
        // F, G, A, B and C.
        var start = Math.Max(0, games.FindIndex(game => game.pkg == startPkg));
        var icons = games.Skip(start).Concat(games.Take(start)).Take(IconsAhead).Select(game => game.getImg(0));
        foreach (var icon in icons.Where(icon => !ImageLoader.IsCached(icon)))
            ImageLoader.loadImageTexture(icon);
    }

    static bool WasClicked(PromoGameOb game, string clicksKey) => Prefs.GetString(clicksKey).Contains(game.pkg);

    /// <summary>
    /// A stored name under five characters counts as none, which makes every game due.
    /// </summary>
    static bool IsDue(PromoGameOb game, string nextKey) => Prefs.GetString(nextKey) is var next && (next.Length < 5 || next == game.pkg);

    static void FollowPromo(PromoGameOb? game, string clicksKey, string eventName, PromoGameOb? current, Action chooseAgain)
    {
        if (game is null)
            return;

        // Must precede chooseAgain, which reads this record to pass over the game just clicked.
        Prefs.SetString(clicksKey, $"{Prefs.GetString(clicksKey)};{game.pkg},{Now}");
        logEvent(eventName);
        AppsFlyerHelperScript.logCrossPromotion(isClick: true, game.appid);
        // A click on some other game, such as one from the list, leaves the held game in place.
        if (current is null || current.name == game.name)
            chooseAgain();
        game.Open();
    }
}
