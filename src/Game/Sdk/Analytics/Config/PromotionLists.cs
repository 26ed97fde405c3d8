/*
 * Turns four JSON records of the configuration into stored promotions, each through its own
 * parser. RemoteKey.Apply reaches a parser through the wrapper in List, which passes on only
 * records that have members. A parser first converts what it needs and only then writes prefs or
 * touches the shared helpers, so a value that fails to convert leaves the earlier state in place.
 * The promo, puzzle and more-games parsers go through TakeNewerVersion to tell a new edition from
 * a repeated one, while the update offer is stored each time it arrives.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>Takes the lists of the makers' other games and the offer of an update from the configuration, each read whole first.</summary>
public static class PromotionLists
{
    /// <summary>
    /// Each version pref holds the highest number taken so far. It is also in its key's list of
    /// prefs, so forgetting the key lets an equal or lower number in again.
    /// </summary>
    const string PromoVersionKey = "mem_ver_gamepromo";
    const string PuzzleVersionKey = "mem_ver_puzzlegame";
    const string MoreGamesVersionKey = "my_more_game_id_mem";

    /// <summary>
    /// Serves two purposes: forgetting the promo key and making room for a newer version delete the
    /// same prefs.
    /// </summary>
    static readonly string[] promoPrefs = [FIRhelper.PromoListKey, FIRhelper.PromoNextKey, FIRhelper.NativePromoNextKey];

    public static RemoteKey[] Keys =>
    [
        List("cf_game_promo_android", parserPromo, [PromoVersionKey, .. promoPrefs]),
        List("cf_puzzle_android", parserPuzzleGame, [PuzzleVersionKey, .. PuzzleControl.ConfiguredPrefs]),
        List("cf_game_update_android", parserUpdateGame,
            ["update_status", "update_ver", "update_day_cf", "update_gameid", "update_title", "update_des", "update_link"]),
        List("cf_more_game_android", parserMoregame, [MoreGamesVersionKey, SDKManager.MoreGamesKey, SDKManager.MoreGamesButtonKey]),
    ];

    /// <summary>
    /// An empty record changes nothing, unlike a null value, which makes Apply call Forget and
    /// delete the listed prefs.
    /// </summary>
    static RemoteKey List(string name, Action<JsonElement> read, string[] prefs) => RemoteKey.Map(name, (_, record) =>
    {
        if (record.Members().Count > 0)
            read(record);
    }, prefs);

    /// <summary>
    /// Gives null when "games" is missing. The promo parser then stores no list, while the puzzle
    /// parser goes on with an empty one.
    /// </summary>
    static List<PromoGameOb>? Games(JsonElement list) => list.Member("games")?.Items().ConvertAll(PromoGameOb.newFromData);

    /// <summary>
    /// Compares and stores in one step, so call it once per record and only after everything else
    /// has been read. With 3 stored, 4 returns true and becomes the stored number; 3 or 2 returns
    /// false.
    /// </summary>
    static bool TakeNewerVersion(int version, string pref)
    {
        var isNewer = version > Prefs.GetInt(pref);
        if (isNewer)
            Prefs.SetInt(pref, version);
        return isNewer;
    }

    static void parserPromo(JsonElement list)
    {
        var games = Games(list);
        if (TakeNewerVersion(list.Member("ver")?.AsInt() ?? 0, PromoVersionKey))
        {
            // Deleting the old list also means that the comparison below finds no known game, so a
            // newer version stores its games even if they are the same ones. With no games in it,
            // a newer version just clears the list.
            Array.ForEach(promoPrefs, Prefs.Delete);
            FIRhelper.Instance.gamePromoCurr = null;
        }

        // Without a new version, only a game that is not yet known replaces the list.
        var stored = PromoGameOb.ReadList(FIRhelper.PromoListKey);
        // Games are matched by pkg alone. With a and b stored, an unversioned record of b is
        // ignored, while b and c replace the whole list. An empty list passes TrueForAll and is
        // ignored too.
        if (games is null || games.TrueForAll(game => stored.Exists(known => known.pkg == game.pkg)))
            return;

        PromoGameOb.WriteList(FIRhelper.PromoListKey, games);
        FIRhelper.Instance.nextGamePromo();
    }

    static void parserPuzzleGame(JsonElement list)
    {
        var (games, version) = (Games(list) ?? [], list.Member("ver")?.AsInt() ?? 0);
        var puzzle = PuzzleControl.getInstance();
        // Limits that the record leaves out keep their current values. All five are read before
        // the first is assigned, so one unreadable number changes none of them.
        if (list.Member("condition") is { } condition && condition.Members().Count > 0)
        {
            (puzzle.levelShow, puzzle.dayShow, puzzle.sessionShow, puzzle.deltaTimeShow, puzzle.cfNextImp) = (Or("level", puzzle.levelShow),
                Or("day", puzzle.dayShow), Or("session", puzzle.sessionShow), Or("delta_time", puzzle.deltaTimeShow),
                Or("game_show_num", puzzle.cfNextImp));
            puzzle.saveCondition();

            int Or(string name, int current) => condition.Member(name)?.AsInt() ?? current;
        }

        if (TakeNewerVersion(version, PuzzleVersionKey))
            puzzle.resetShow();

        // Count runs the check on each game, where Any would stop at the first newcomer and leave
        // the rest unchecked.
        var newcomers = games.Count(puzzle.checkNewGameAndRemoveExist);
        puzzle.updateListGames(games);
        if (newcomers == 0)
            return;

        puzzle.saveListGame();
        puzzle.load4Show();
    }

    static void parserUpdateGame(JsonElement offer)
    {
        (string Pref, int Value)[] numbers =
        [
            ("update_status", offer.Required("status").AsInt()), ("update_ver", offer.Required("version").AsInt()),
            ("update_day_cf", offer.Member("day")?.AsInt() ?? 0),
        ];
        // These names with their prefix must match the prefs listed in Keys, or forgetting the key
        // would leave some behind. Without a "gameid" the offer points to AppConfig.appid.
        var texts = Array.ConvertAll(["gameid", "title", "des", "link"], name =>
            (Pref: "update_" + name, Value: offer.Member(name)?.AsText() ?? (name == "gameid" ? AppConfig.appid : "")));

        Array.ForEach(numbers, number => Prefs.SetInt(number.Pref, number.Value));
        Array.ForEach(texts, text => Prefs.SetString(text.Pref, text.Value));
        FIRhelper.Instance.checkUpdate();
    }

    static void parserMoregame(JsonElement list)
    {
        var button = list.Member("btMore")?.AsText();
        var games = list.Member("games")?.Items().ConvertAll(game => new MoreGameOb
        {
            gameName = game.Required("name").AsText(),
            icon = game.Required("icon").AsText(),
            gameId = game.Required("gameId").AsText(),
            playAbleAds = game.Required("playAbleAds").AsText(),
            linkStore = game.Required("linkStore").AsText(),
            isStatic = game.Required("isStatic").AsInt(),
        });
        // The shell is tested first, so while there is none the version is not marked as taken and
        // the same record can still be used later.
        if (SDKManager.Current is not { } shell || !TakeNewerVersion(list.Required("id").AsInt(), MoreGamesVersionKey))
            return;

        shell.listMoreGame.Clear();
        if (button is not null)
            Prefs.SetString(SDKManager.MoreGamesButtonKey, button);
        if (games is null)
            return;

        shell.listMoreGame.AddRange(games);
        shell.saveMoreGame();
        shell.downMoreGame();
    }
}
