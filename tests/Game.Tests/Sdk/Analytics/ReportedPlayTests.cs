/*
 * Plays the real game through its popups and compares the events it reports with an expected list.
 * A Sink is added to the event manager beside the other receivers and turns each record into one
 * short line, such as "level_end Win". Where the Sink joins decides what is heard: the first test
 * attaches it from the start, the others only once the game stands in a room or on the home
 * screen.
 */
namespace Nookery.Game.Tests;

/// <summary>What the event-collection service hears of real play.</summary>
public class ReportedPlayTests
{
    [Fact]
    public void A_new_player_is_reported_from_the_first_start_to_the_first_win()
    {
        var heard = new Sink();
        // The sink joins whenever a scene has loaded, so that start-up events are heard as well.
        // Repeated calls do no harm, since Join adds it only once.
        using var game = new GameRun(new() { Level = 1, BeforeStart = () => Scenes.Loaded += _ => heard.Join() });
        game.RunUntil(() => heard.Lines.Contains("tutorial_action start"));
        game.PlaceAll();
        game.Tap(game.WaitForPopup<UIWinPopup>().nextClaimBtn);
        game.Run(2);

        // Distinct keeps the first appearance of each line, so repeated drags do not matter. Only
        // the order of the first eleven different lines is checked.
        Assert.Equal(
        [
            "resource_earn default_coin", "resource_sink home", "level_play home", "tutorial_action start",
            "tutorial_action drag_spawn_item", "tutorial_action drag_item_done", "tutorial_action finish", "resource_earn refill",
            "resource_earn win_level", "level_end Win", "resource_earn level_win",
        ], heard.Lines.Distinct().Take(11));
    }

    [Fact]
    public void A_second_chance_a_restart_and_leaving_are_each_reported_once()
    {
        using var game = Road.InRoom(level: 4, coins: 800);
        var heard = new Sink().Join();

        // The first purchase pays coins for more time, which gives the "buy_time" and
        // second-chance lines and lets the level go on.
        game.Tap(game.RunOutOfTime().popups[0].buyCoinBtn);
        game.RunUntil(() => !game.Level.IsPaused);
        game.Run(1);
        game.Tap(game.Pause().restartBtn);
        game.Tap(game.WaitForPopup<UIWarningPopup>().btnExit);
        game.Tap(game.WaitForPopup<UIPlayLevelPopup>().playBtn);
        game.WaitForRoom();
        game.Tap(game.Pause().homeBtn);
        game.Tap(game.WaitForPopup<UIWarningPopup>().btnExit);
        game.WaitForHome();

        // No Distinct here: an event that is reported twice makes the test fail. The start of this
        // room is missing because the sink joined after it.
        Assert.Equal(
        [
            "resource_sink buy_time", "level_second_chance", "level_end retry", "resource_sink restart_ingame",
            "level_play restart_ingame", "level_end exit",
        ], heard.Lines);
    }

    [Fact]
    public void A_VIP_room_is_reported_from_its_promo_to_its_start()
    {
        // The player stands at the VIP level with exactly its price in coins, so the purchase can
        // succeed just once.
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3, coins: Street.VipPrice);
        var heard = new Sink().Join();

        game.Tap(Street.Home.playBtn);
        game.Tap(game.WaitForPopup<UIVipPromoPopup>().btnBuy);
        game.WaitForRoom();

        Assert.Equal(["vip_show", "vip_click", "vip_purchase", "resource_sink buy_level_vip", "level_play vip_promo_popup"], heard.Lines);
    }

    /// <summary>Keeps each event's name with its most telling parameter, but not the loads of ads, which come at any time.</summary>
    sealed class Sink : ILogEvent
    {
        /// <summary>
        /// Parameters worth showing. If a record has more than one of them, the first in the
        /// record's own order wins, not the first in this list.
        /// </summary>
        static readonly string[] telling = ["where", "result", "action_name", "play_type"];

        public List<string> Lines { get; } = [];

        public bool EnableLog => true;

        public Sink Join()
        {
            if (!LogEventManager.Instance.logEvents.Contains(this))
                LogEventManager.Instance.logEvents.Add(this);
            return this;
        }

        public void AddLogCache(ObjectLog record)
        {
            var data = record.log.GetValueOrDefault("eventData") as Dictionary<string, object?> ?? [];
            // The pattern drops ad loads and binds the name in one step. Without a telling
            // parameter the value is null, and TrimEnd removes the blank left over, so the line is
            // just "vip_show".
            if (record.log["eventName"] is not "ad_load" and var name)
                Lines.Add($"{name} {data.FirstOrDefault(entry => telling.Contains(entry.Key)).Value}".TrimEnd());
        }

        public void Initialized() { }

        public void LogData() { }

        public void SaveLogObjs() { }
    }
}
