/*
 * Plays at random from a fixed seed and checks that coins, hearts and the way forward stay in
 * order. Romp makes the moves, lets a random time pass after them and regularly asks CanGoOn
 * whether something can still be tapped. The first test romps from the home road at various
 * levels; the second restarts the game several times and has GoTo bring it to a chosen place
 * before each romp. One Random is handed through the helpers, so adding or dropping a draw changes
 * everything that follows for that seed.
 */
using System.Text.Json.Nodes;

namespace Nookery.Game.Tests;

/// <summary>A player who taps whatever can be tapped, at any moment, meets no error and never gets stuck.</summary>
public sealed class MonkeyTests
{
    const int Moves = 500;
    const int Visits = 8;

    static readonly int[] roomsWithTasks = [17, 18, 19, 20, 21, 23, 28, 5032, 5116];

    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(2, 100, 2)]
    [InlineData(4, 5000, 4)]
    [InlineData(7, 300, 7)]
    [InlineData(10, 5000, 10)]
    [InlineData(21, 500, 12)]
    [InlineData(26, 0, 13)]
    [InlineData(48, 0, 14)]
    public void Nothing_breaks_and_the_player_can_always_go_on(int level, int coins, int seed)
    {
        // Odd seeds play as novices: 1, 7 and 13 in the rows above.
        var player = new GameSetup { Level = level, Coins = coins, IsNovice = seed % 2 == 1, Seed = seed };
        using var game = new GameRun(player with { HasStarStreak = true, HasOffers = true });
        Romp(game, new(seed), Moves);
    }

    /// <summary>Left to itself the monkey would seldom get this far in, so it is put there again and again.</summary>
    [Theory]
    [InlineData("shop", 1)]
    [InlineData("offers", 2)]
    [InlineData("ads", 3)]
    [InlineData("holiday", 4)]
    [InlineData("search", 5)]
    [InlineData("puzzle", 6)]
    [InlineData("tasks", 7)]
    [InlineData("tasks", 8)]
    [InlineData("vip", 9)]
    public void Nothing_breaks_off_the_road_either(string place, int seed)
    {
        var config = new Dictionary<string, object?>();
        if (place == "ads")
            config["ads_region_android"] = JsonNode.Parse(AdViewer.Everything);

        var player = new GameSetup { Level = 52, Coins = 4000, Config = config, Seed = seed };
        using var game = new GameRun(player with { HasStarStreak = true, HasOffers = true });
        var whim = new Random(seed);
        for (var visit = 0; visit < Visits; visit++)
        {
            // Even visits begin after a kill, odd ones after an orderly end. The clock moves by
            // -20 to 49 hours, so it also goes backwards.
            game.Restart(killed: visit % 2 == 0, after: TimeSpan.FromHours(whim.Next(-20, 50)));
            GoTo(game, place, whim);
            // Whole-number division gives 62 moves a visit, 496 over the eight.
            Romp(game, whim, Moves / Visits);
        }
    }

    static void GoTo(GameRun game, string place, Random whim)
    {
        // Draws one element at random. An empty choice throws, so a place with nothing to offer
        // fails the test instead of being skipped.
        T AnyOf<T>(IEnumerable<T> all) => whim.GetItems([.. all], 1)[0];

        // An ad may still fill the screen after the restart and has to be watched before the way
        // home can be looked for.
        while (AdViewer.Placeholders.FullScreen is not null)
            game.WatchAd();

        // Closing is repeated until the play button can be reached, because another popup may
        // follow the one just closed.
        game.RunUntil(() =>
        {
            game.ClosePopups();
            return Reach.Has(Street.Home.playBtn);
        });

        switch (place)
        {
            case "shop":
                game.OpenTab(0);
                break;
            case "offers":
                game.Tap(AnyOf(Reach.All().Where(button => button.Name.EndsWith("-offer") || button.Name == "jar")));
                break;
            case "ads":
                game.StartRoom(DataManager.Instance.LastLevel());
                game.Win();
                break;
            case "holiday":
                AnyOf(Street.Home.eventButtons).button.onClick.Invoke();
                break;
            case "search":
                MiniGameCtrl.Instance.OpenFindObjectMenu();
                MiniGameCtrl.Instance.LoadMiniGame(1);
                break;
            case "puzzle":
                MenuRoutes.OpenPiecePuzzle();
                break;
            case "tasks":
                game.StartRoom(AnyOf(roomsWithTasks));
                break;
            default:
                game.StartRoom(AnyOf(DataManager.Instance.listLevelsGame.Where(room => room.IsVIP)));
                break;
        }

        game.Run(2);
    }

    static void Romp(GameRun game, Random whim, int moves)
    {
        for (var move = 0; move < moves; move++)
        {
            Move(game, whim);
            // One wait in four lasts up to two seconds, enough for things to finish. The others
            // stay below 0.15 seconds, so that the next move falls into the middle of something.
            game.Run(whim.Next(4) == 0 ? whim.NextSingle() * 2 : whim.NextSingle() * 0.15f);
            Assert.True(DataManager.Gold >= 0 && DataManager.Heart <= HeartManager.MAX_HEART);

            // Checked after moves 0, 10, 20 and so on. The 20 seconds leave room for animations
            // and loading, during which there may be nothing to tap.
            if (move % 10 == 0)
                game.RunUntil(() => CanGoOn(game), atMost: 20, $"the player can go on after move {move}");
        }
    }

    static void Move(GameRun game, Random whim)
    {
        Vector2 Anywhere() => new(whim.Next(Screen.Width), whim.Next(Screen.Height));

        var buttons = Reach.All();
        // Stays null when the room is paused or completed, which turns off the room moves below
        // and leaves their share to the buttons.
        var room = game.IsInRoom && game.Level is { IsPaused: false, IsCompleted: false } playing ? playing : null;
        // The first arm whose limit and condition both hold wins, so the order sets the odds. In a
        // running room with a phase, 0 to 44 places things, 45 and 46 shorten the clock, and 47 to
        // 84 tap a button. Outside a room, 0 to 84 all go to the buttons, if there are any.
        switch (whim.Next(100))
        {
            case < 45 when room?.CurrentHomeDecor is { } phase:
                PlaceSomething(game, phase, whim);
                break;
            case < 30 when room is not null:
                RoomHand.TakeTurns(game);
                break;
            case < 47 when room is { IsVIP: false, IsStarted: true }:
                // Brings the end of the time close without waiting for it; a clock already below
                // two seconds is left alone.
                room.countdown = MathF.Min(room.countdown, 2);
                break;
            case < 85 when buttons.Count > 0:
                // The point is fixed before the first tap. In one case of three a second tap
                // follows there, and it hits whatever the first has brought up.
                var point = Canvas.ScreenPointOf(buttons[whim.Next(buttons.Count)].Object);
                for (var taps = whim.Next(3) == 0 ? 2 : 1; taps > 0; taps--)
                    game.Host.Tap(point);
                break;
            case < 90:
                game.Host.Tap(Anywhere());
                break;
            case < 91:
                Time.UtcNow += TimeSpan.FromHours(whim.Next(-20, 50));
                break;
            case < 96:
                game.Host.Drag(Anywhere(), Anywhere());
                break;
            case < 98:
                Input.FeedWheel(whim.Next(-3, 4));
                break;
            case < 99:
                // The press is not released before the window loses focus, so the game meets a
                // touch whose end it may not see.
                game.Host.Press(Anywhere());
                game.Host.SetFocus(false);
                game.Host.Step();
                game.Host.SetFocus(true);
                break;
            default:
                game.Restart(killed: whim.Next(2) == 0, after: TimeSpan.FromMinutes(whim.Next(200)));
                break;
        }
    }

    static void PlaceSomething(GameRun game, HomeDecorBase phase, Random whim)
    {
        for (var count = whim.Next(1, 6); count > 0; count--)
        {
            // Looked up anew for each piece, since placing the last one can finish the phase and
            // take it away.
            if (!phase.Exists() || phase.items.Find(item => !item.isDone && item.HasPlacementAvailble()) is not { } item)
                return;

            var slot = phase.placements.First(slot => slot.IsFreeFor(item));
            game.PickUp(item);
            // The piece may be gone or not have been picked up. The release below happens
            // regardless, so that no touch is left down for the next move.
            if (item.Exists() && item.IsBeingDragged)
                game.Carry(item, game.ScreenPointOf(slot));
            game.Host.Release();
        }
    }

    // A room that stands still with nothing over its HUD has been left paused by mistake.
    static bool CanGoOn(GameRun game) => Reach.All() is [_, ..] buttons &&
        !(game.Controller.currentLevel is { IsPaused: true, isPreview: false } && buttons.Exists(button => button.Name == "pause"));
}
