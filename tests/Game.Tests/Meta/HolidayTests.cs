/*
 * Plays the holiday events from their button on the home screen through their rooms to the reward
 * boxes and the end of the holiday. Start makes a game at level 13 in which both Noel and Tet can
 * be opened, Win finishes the current room through the controller, and ClaimBox takes a box and
 * comes back to the holiday's popup. Progress is kept in prefs for each holiday, and some tests
 * write these first to begin halfway. Deadlines and countdowns are reached by moving Time.UtcNow.
 */
namespace Nookery.Game.Tests;

public sealed class HolidayTests
{
    static EventManager Events => EventManager.Instance;

    [Fact]
    public void A_holiday_is_played_through_by_free_coin_and_ad_plays_and_pays_each_box_once()
    {
        using var game = Start(coins: 100);
        Road.RewardAds();
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        game.DoubleTap(Win(game, 6031).nextLevelBtn);
        // The room just won is still there after the tap. Without this wait, Win would find 6031
        // where it expects 6032.
        game.RunUntil(() => !game.IsInRoom);
        var popup = ClaimBox(game, Win(game, 6032));
        // The second win opens the first box: 200 coins on top of the starting 100, and a hint.
        Assert.Equal((300, 1, 0, 0, 0), Gifts.Purse);

        Assert.False(popup.playFreeBtn.Object.IsActive);
        // Both free plays are used up, so this one costs 100 of the 300 coins, and only once in
        // spite of the double tap.
        game.DoubleTap(popup.playCoinBtn);
        game.WaitForRoom();
        // The paid play is lost, and the retry leads back to the popup without charging again.
        game.Tap(game.Lose().btnRetry);
        popup = game.WaitForPopup<UIHolidayEvent>();
        Assert.Equal(200, DataManager.Gold);

        game.DoubleTap(popup.playAdsBtn);
        popup = ClaimBox(game, Win(game, 6033));
        // The last box adds 500 coins, a compass and 1800 seconds of hearts. The play counter is 4
        // because it counts the coin and ad plays along with the two free ones.
        Assert.Equal(((700, 1, 0, 1, 1800), 4, 1), (Gifts.Purse, Events.currentPlayFreeEvent, Events.currentLevelEvent));
        Assert.All(popup.progressEvent.eventGifts, gift => Assert.True(gift.outlineImage.IsActive));

        game.ClosePopups();
        // An ordinary level afterwards must not be left in holiday mode or at a holiday's level.
        game.Tap(game.Press<UIPlayLevelPopup>(Gifts.Home.playBtn).playBtn);
        game.WaitForRoom();
        Assert.Equal((ModeGame.Normal, 13), (GameManager.modeGame, DataManager.curLevel));
    }

    [Fact]
    public void A_kept_popup_selects_its_own_holiday_again_and_shows_what_has_been_won()
    {
        using var game = Start();
        game.OpenHoliday(HolidayEventType.NOEL);
        game.ClosePopups();
        // Tet is opened in between so that Noel has to select itself again; otherwise the win
        // below would be stored under Tet.
        game.OpenHoliday(HolidayEventType.TET);
        game.ClosePopups();

        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        Win(game, 6031);
        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        game.ClosePopups();

        Assert.Equal(("1", ""), (Prefs.GetString("idLevelNoelEventFinished"), Prefs.GetString("idLevelTetEventFinished")));
        // One room of three is won, so the bar stands near 0.33.
        Assert.InRange(game.OpenHoliday(HolidayEventType.NOEL).progressEvent.progressBar.fill, 0.3, 0.4);
    }

    [Fact]
    public void Leafing_wraps_acts_once_in_a_drag_and_offers_no_locked_room()
    {
        using var game = Start();
        var popup = game.OpenHoliday(HolidayEventType.NOEL);
        var middle = Canvas.ScreenPointOf(popup.listLevelEvent.Object);
        // One long drag to the right goes back from room 1 to room 3. A drag that acted twice
        // would end at 2. Room 3 is still locked, so it shows a notice and no play button.
        game.Host.Drag(middle - new Vector2(200, 0), middle + new Vector2(250, 0));
        Assert.Equal((3, false, true), (Events.currentLevelEvent, popup.playFreeBtn.Object.IsActive, popup.notifText.IsActive));

        game.Tap(popup.nextLevelBtn);
        Assert.Equal((1, true), (Events.currentLevelEvent, popup.playFreeBtn.Object.IsActive));
    }

    [Fact]
    public void A_retry_uses_a_free_play_and_without_one_leads_to_the_holidays_popup()
    {
        using var game = Start();
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        game.WaitForRoom();
        game.Tap(game.Lose().btnRetry);
        // Lets the lost room give way, so that the next wait finds the new one.
        game.Run(1);
        Assert.Equal((6031, 2), (game.WaitForRoom().currentInfo.id, Events.currentPlayFreeEvent));

        // The second free play is now used, so this retry can only offer a paid one.
        game.Tap(game.Lose().btnRetry);
        Assert.True(game.WaitForPopup<UIHolidayEvent>().playCoinBtn.Object.IsActive);
    }

    [Fact]
    public void The_free_plays_return_when_their_countdown_ends()
    {
        using var game = Start();
        Prefs.SetInt("currentPlayFreeNoelEvent", 2);
        Time.UtcNow += TimeSpan.FromHours(23.5);
        var popup = game.OpenHoliday(HolidayEventType.NOEL);
        game.SavePicture(Path.Combine(game.Folder, "drawn.png"), 0.05f);
        // Half an hour of the 24 is left, less the few seconds that the game has run, so the last
        // digit is left open.
        Assert.Contains("00:29:5", popup.freeTurnText.text);

        // The popup stays open, so it has to bring the free button back by itself.
        Time.UtcNow += TimeSpan.FromMinutes(30);
        game.Run(0.1f);
        Assert.True(popup.playFreeBtn.Object.IsActive);
    }

    [Fact]
    public void A_late_ad_starts_no_second_play()
    {
        using var game = Start(coins: 100);
        Prefs.SetInt("currentPlayFreeNoelEvent", 2);
        var (popup, ads) = (game.OpenHoliday(HolidayEventType.NOEL), ShownAds.PlugIn());
        game.Tap(popup.playAdsBtn);
        // The coin play starts while the ad has not reported yet.
        game.Tap(popup.playCoinBtn);
        ads.Report!(AD_State.AD_REWARD_OK);

        // Two plays were set and the coin play makes three; a play started by the late ad would
        // make it 4.
        Assert.Equal((0, 3), (DataManager.Gold, Events.currentPlayFreeEvent));
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(12f)]
    public void A_win_and_its_box_outlive_the_game_and_are_paid_once(float seconds)
    {
        using var game = Start();
        // One room already counts as won, so the next win is the second and earns a box.
        Prefs.SetString("idLevelNoelEventFinished", "3");
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        game.WaitForRoom();
        game.AutoPlay();
        // Half a second catches the game soon after the win, twelve seconds well into what follows
        // it. In both cases the box must be paid exactly once.
        game.Run(seconds);
        game.Restart(killed: true);
        game.ClosePopups();
        game.OpenHoliday(HolidayEventType.NOEL);

        // The box was never claimed by a tap, yet its 200 coins are there and no box is left to
        // give.
        Assert.Equal((200, 2, null), (DataManager.Gold, Events.levelEventUnlock, Events.GetRewardBox()));
    }

    [Fact]
    public void A_holiday_lasts_through_its_last_day_and_then_its_button_goes()
    {
        using var game = Start();
        var button = Gifts.Home.eventButtons.Single(each => each.holidayEventType == HolidayEventType.NOEL);
        (string, string)[] moments = [("12-24 18:59", "1d05h"), ("12-25 20:52:30", "03h07m"), ("12-25 23:59:17", "42s")];
        foreach (var (now, shown) in moments)
        {
            // The holiday ends at the midnight after its last day. At 23:59:17 there are 43
            // seconds left, and the short run below brings the text to 42s.
            Time.UtcNow = DateTime.SpecifyKind(DateTime.Parse("2027-" + now), DateTimeKind.Utc);
            game.Run(0.1f);
            Assert.Equal(shown, button.timerText.text);
        }

        Time.UtcNow += TimeSpan.FromMinutes(1);
        game.Run(0.1f);
        // Asking for the popup directly, without its button, must show nothing either.
        Events.ShowPopupEvent(HolidayEventType.NOEL, null);
        Assert.False(button.Object.IsActive || UIManager.Instance.HasPopupShowing());
    }

    [Fact]
    public void The_end_closes_an_open_popup_sells_no_last_play_and_takes_a_locked_button_too()
    {
        using var game = Start(coins: 100);
        Prefs.SetInt("currentPlayFreeNoelEvent", 2);
        var popup = game.OpenHoliday(HolidayEventType.NOEL);
        Time.UtcNow += Events.GetRemainingTime(HolidayEventType.NOEL);
        // No frame has run since the clock passed the end, so the popup is still open and the
        // handler itself has to refuse the play.
        popup.playCoinBtn.onClick.Invoke();
        game.Run(2);

        Assert.Equal((100, true, null), (DataManager.Gold, game.IsHome, game.Popup<UIHolidayEvent>()));
        Assert.All(Gifts.Home.eventButtons, button => Assert.False(button.Object.IsActive));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_room_that_outlasts_its_holiday_leads_home_although_a_play_is_free(bool isWon)
    {
        using var game = Start();
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        game.WaitForRoom();
        // One free play is left at this point, so only the end of the holiday can send the player
        // home.
        Time.UtcNow += Events.GetRemainingTime(HolidayEventType.NOEL);
        game.Tap(isWon ? Win(game, 6031).nextLevelBtn : game.Lose().btnRetry);
        game.WaitForHome();
        game.Run(2);

        // A room won after the end still counts as finished.
        Assert.Equal((isWon ? 1 : 0, null), (Events.idLevelEventFinished.Length, game.Popup<UIHolidayEvent>()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_claimed_box_is_paid_once_if_the_game_ends_at_its_list_or_in_its_flight(bool isInFlight)
    {
        using var game = Start();
        Prefs.SetString("idLevelNoelEventFinished", "3");
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        var win = Win(game, 6031);
        game.RunUntil(() => win.claimBtn.Object.IsActive);
        game.Run(0.1f);
        game.Tap(win.claimBtn);
        // The kill comes either while the list is open or while the rewards fly to their counters,
        // and the box must be paid and marked as claimed in both cases.
        game.KillWhileCollecting(isInFlight);

        Assert.Equal(((200, 1, 0, 0, 0), "2"), (Gifts.Purse, Prefs.GetString("claimedGiftBoxNoelEvents")));
    }

    /// <summary>
    /// The end and the rules are judged apart. A text without its list of events still sets the end
    /// but leaves the record's price of 100, while one without an end keeps its price of 7 and
    /// counts as over. An end too large to be a date also counts as over.
    /// </summary>
    [Theory]
    [InlineData("""{"timeEndEvent":1900000000,"coinPlayEventCount":7,"holidayEvents":[{"winLength":1}]}""", false, 7)]
    [InlineData("""{"timeEndEvent":1900000000,"coinPlayEventCount":7}""", false, 100)]
    [InlineData("""{"timeEndEvent":1900000000,"coinPlayEventCount":-7,"holidayEvents":[]}""", false, 100)]
    [InlineData("""{"timeEndEvent":1900000000,"coinPlayEventCount":7,"holidayEvents":[{"rewards":[[0]]}]}""", false, 100)]
    [InlineData("""{"timeEndEvent":900000000000000,"coinPlayEventCount":7,"holidayEvents":[]}""", true, 7)]
    [InlineData("""{"coinPlayEventCount":7,"holidayEvents":[]}""", true, 7)]
    [InlineData(null, true, 100)]
    public void A_configured_text_gives_the_end_and_if_it_is_sound_the_rules(string? text, bool isOver, int price)
    {
        using var game = new GameRun(new() { Config = { ["cf_noel_event"] = text } });
        var rules = Content.Require<HolidayEventSO>("records/holidays/Noel").GetHolidayEvents();

        Assert.Equal((isOver, price), (EventManager.IsEventFinished(HolidayEventType.NOEL), rules.coinPlayEventCount));
    }

    [Fact]
    public void The_shipped_texts_say_what_the_records_say()
    {
        using var game = new GameRun();
        foreach (var holiday in Holiday.All)
        {
            var record = Content.Require<HolidayEventSO>("records/holidays/" + EventManager.NormalizeName($"{holiday.Type}"));
            var shipped = record.GetHolidayEvents();
            Assert.True(shipped.timeEndEvent > record.holidayEventData.timeEndEvent);

            // The end is the one value allowed to differ, so it is made equal before the whole
            // texts are compared.
            shipped.timeEndEvent = record.holidayEventData.timeEndEvent;
            Assert.Equal(Json.Write(record.holidayEventData), Json.Write(shipped));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_offer_of_a_return_waits_for_the_box_and_for_the_holidays_popup(bool isWon)
    {
        using var game = Gifts.Start(new() { Level = 13, HasOffers = true });
        // The offers are allowed at each return, up to nine a day, so only the holiday's own
        // popups can hold them back.
        ShowPopupController.Instance.showInfos.ForEach(rule => (rule.showOnBackToMenu, rule.limitShowInDay) = (true, 9));
        Prefs.SetString("idLevelNoelEventFinished", "3");
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playFreeBtn);
        if (isWon)
        {
            ClaimBox(game, Win(game, 6031));
        }
        else
        {
            game.WaitForRoom();
            // Marks both free plays as used, so the retry opens the holiday's popup and not the
            // room again.
            Events.currentPlayFreeEvent = 2;
            game.Tap(game.Lose().btnRetry);
        }

        var holiday = game.WaitForPopup<UIHolidayEvent>();
        // Three seconds without an offer show that it waits; after the popup is closed it has to
        // come within three.
        game.Run(3);
        Assert.Null(Shopping.Packs.CurrentPromo);

        game.Tap(holiday.closeBtn);
        game.RunUntil(() => Shopping.Packs.CurrentPromo is not null, atMost: 3);
    }

    static GameRun Start(int coins = 0)
    {
        var game = Gifts.Start(new() { Level = 13, Coins = coins });
        // A display level below the player's 13 opens Tet beside Noel, and the menu is shown again
        // after the change.
        Holiday.Of(HolidayEventType.TET)!.DisplayLevel = 2;
        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        game.Run(0.2f);
        return game;
    }

    /// <summary>
    /// The id is checked before the win, so a wrong room fails here. In 6032, the 3 stands for the
    /// holiday and the 2 for the room's place in it.
    /// </summary>
    static UIWinHolidayEventPopup Win(GameRun game, int id)
    {
        Assert.Equal(id, game.WaitForRoom().currentInfo.id);
        game.Controller.OnLevelEventWin();
        return game.WaitForPopup<UIWinHolidayEventPopup>();
    }

    /// <summary>
    /// The claim button appears only some time after the win, so it is waited for. The double tap
    /// lets each caller's totals show a box that was paid twice.
    /// </summary>
    static UIHolidayEvent ClaimBox(GameRun game, UIWinHolidayEventPopup win)
    {
        game.RunUntil(() => win.claimBtn.Object.IsActive);
        game.Run(0.1f);
        game.DoubleTap(win.claimBtn);
        game.Collect();
        return game.WaitForPopup<UIHolidayEvent>();
    }
}
