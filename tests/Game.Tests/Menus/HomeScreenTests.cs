/*
 * Exercises the home screen: the scrolling list of room cards, the play button, the hearts, the
 * tabs and the promos. Street.Start usually provides a game at home with a given number of rooms
 * and a reached level, and Street.Home and Street.DrawnCards give access to the live screen. The
 * tests tap, scroll or change the saved state, let a short time run for animations and loading,
 * and then read texts, popups or the controller.
 */
namespace Nookery.Game.Tests;

public class HomeScreenTests
{
    [Fact]
    public void Nine_cards_cover_the_screen_wherever_two_hundred_rooms_are_scrolled()
    {
        using var game = Street.Start(levels: 200, level: 120);
        var list = Street.Home.listPreviewLevel;
        // The list opens with the card of the reached level in the middle of the screen, within
        // two pixels.
        Assert.InRange(Canvas.ScreenPointOf(Card(120).Object).Y, Screen.Size.Y / 2 - 2, Screen.Size.Y / 2 + 2);
        Assert.True(list.boxAnim.Object.IsWithin(Card(120).Object) && list.characterIP.IsWithin(Card(120).Object));

        Assert.True(ListPreviewLevel.CheckVisiable(Card(120).Object.Position));
        // The far corner of the content gets the card's own depth, so the two calls differ only in
        // where the point lies across the screen.
        Assert.False(ListPreviewLevel.CheckVisiable(list.contentRect.WorldArea.Max.WithZ(Card(120).Object.Position.Z)));

        // Steps of 0.037 from 0.03 give 26 positions, the last near 0.955. Both ends of the list
        // are left out.
        for (var position = 0.03f; position < 0.98f; position += 0.037f)
        {
            list.scrollRect.VerticalPosition = position;
            game.Run(0.05f);

            var middles = Street.DrawnCards.ConvertAll(card => Canvas.ScreenPointOf(card.Object).Y);
            Assert.InRange(middles.Count, 6, 9);
            // The lowest middle may be at most 295 and the highest at least 170 short of the
            // screen height, or a strip would have no card.
            Assert.True(middles.Min() <= 295 && middles.Max() >= Screen.Size.Y - 170, $"a gap shows at {position}");
        }

        // These eighteen components serve all two hundred rooms. Cards are reused while scrolling,
        // so a card must not count on keeping its entry.
        Assert.Equal(18, Street.Home.Object.GetAllInChildren<PreviewLevel>().Count);
    }

    [Fact]
    public void A_card_drops_the_picture_of_the_entry_that_it_showed_before()
    {
        using var game = Street.Start(levels: 6, level: 4);
        var (list, card) = (Street.Home.listPreviewLevel, Card(2));
        // Emptying the pictures first and requesting one again leaves just that one loaded.
        list.FreeMemory();
        list.GetSpriteStatus(list.infoLevelsSort[3], isDone: false, _ => { });
        game.Run(0.1f);

        // The first picture has to be loaded, the second is there at once.
        card.SetInfoLevel(list.infoLevelsSort[2], isRight: true, 3, null);
        // The picture requested by the call before is still on its way now. When it arrives late,
        // it must not replace this one.
        card.SetInfoLevel(list.infoLevelsSort[3], isRight: true, 4, null);
        game.Run(0.1f);

        Assert.Equal("rooms/Level1/before", card.iconLevel!.sprite!.Key, ignoreCase: true);
    }

    /// <summary>
    /// At level 6 the room loads directly, from 7 on the popup opens. In the last row room 2 was
    /// played last but level 9 is reached, so curLevel has no say in it.
    /// </summary>
    [Theory]
    [InlineData(6, 6, false)]
    [InlineData(7, 7, true)]
    [InlineData(9, 2, true)]
    public void The_reached_level_decides_whether_play_opens_the_start_popup(int reached, int playedLast, bool opensPopup)
    {
        using var game = Street.Start(levels: 12, reached);
        DataManager.curLevel = playedLast;

        game.Tap(Street.Home.playBtn);

        Assert.Equal(opensPopup, game.Popup<UIPlayLevelPopup>() is not null);
        Assert.Equal(!opensPopup, game.Controller.isLoad);
    }

    [Fact]
    public void Without_hearts_play_offers_them_unless_they_are_unlimited()
    {
        using var game = Street.Start(levels: 12, level: 8);
        var hearts = Street.Home.Object.GetInChildren<UIHeartDisplay>()!;
        Assert.False(hearts.plusIcon.IsActive);

        // Subtracting the present number gives exactly zero, whatever the game started with.
        DataManager.AddHeart(-DataManager.Heart);
        game.Tap(Street.Home.playBtn);
        Assert.Equal(("0", true), (hearts.heartCountText.text, hearts.plusIcon.IsActive));
        Assert.NotNull(game.Popup<UIBuyMoreHeartPopup>());
        game.ClosePopups();

        // With isUnlimitedHeart the 600 is a time in seconds, not a number of hearts.
        DataManager.AddHeart(600, isUnlimitedHeart: true);
        game.Tap(Street.Home.playBtn);
        Assert.True(hearts.unlimitedHeartIcon!.IsActive && !hearts.plusIcon.IsActive);
        Assert.NotNull(game.Popup<UIPlayLevelPopup>());
    }

    [Fact]
    public void A_finished_room_is_played_again_from_its_card()
    {
        using var game = Street.Start(levels: 6, level: 3);
        Street.Home.listPreviewLevel.AutoScroll(2);
        game.Run(0.1f);

        game.Tap(Card(2));
        game.WaitForRoom();

        // Replaying moves curLevel to the chosen room and leaves Level, the reached one, as it
        // was.
        Assert.Equal((2, 3), (DataManager.curLevel, DataManager.Level));
    }

    [Fact]
    public void After_the_last_room_the_play_button_offers_a_replay()
    {
        // Road makes 14 ordinary rooms, and the VIP room at 3 is the fifteenth entry, so level 15
        // is the last of the list.
        using var game = Road.InRoom(level: 15, vipAt: 3);
        Assert.Equal("Play", Street.Home.playText.text);
        DataManager.Instance.FinishLevel(game.Controller.infoLevel.id);

        game.Tap(game.Win().nextClaimBtn);
        game.WaitForHome();

        Assert.Equal(("Replay", "Level 15"), (Street.Home.playText.text, Street.Home.playLevelText.text));
    }

    [Theory]
    [InlineData(14, "Reach level 14 to unlock")]
    [InlineData(999, "Coming Soon")]
    public void Without_the_search_the_games_tab_tells_a_newcomer_when_the_puzzle_comes(int puzzleLevel, string expected)
    {
        // With two dollar signs only double braces insert a value, so the single braces stay part
        // of the JSON.
        var rules = $$"""{"levelUnlockFindObj":0,"levelUnlockPiecePuzzle":{{puzzleLevel}}}""";
        using var game = new GameRun(new() { Config = { ["cf_game_params"] = rules } });
        game.OpenTab(3);

        Assert.Equal(expected, Scenes.Find<UIMinigamePanel>()!.Object.Find("body")!.GetInChildren<Text>(includeInactive: false)?.text);
    }

    [Fact]
    public void Quick_taps_leave_one_panel_and_every_return_shows_the_rooms()
    {
        using var game = Street.Start(levels: 6, level: 3);
        var tabs = Street.Home.menuTabSystem;

        // No frame runs between the clicks, so each one interrupts the move started by the one
        // before. The last index, 0, has to win.
        foreach (var index in (int[])[4, 1, 3, 0])
            tabs.tabButtons[index].ButtonClick();
        game.Run(0.6f);

        Assert.Same(tabs.tabPanels[0], Assert.Single(tabs.tabPanels, panel => panel.Object.IsActive));
        Assert.Equal(Canvas.ScreenPointOf(tabs.tabButtons[0].Object).X, Canvas.ScreenPointOf(tabs.enableRect.Object).X, tolerance: 1);
        Assert.True(game.Popup<UIShopPopup>()!.Object.IsWithin(tabs.tabPanels[0].Object));

        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        game.Run(0.6f);

        // Showing the home screen again selects tab 2, the rooms, and removes the shop popup that
        // lived in panel 0.
        Assert.Same(tabs.tabPanels[2], Assert.Single(tabs.tabPanels, panel => panel.Object.IsActive));
        Assert.Null(UIManager.Instance.GetPopupExist<UIShopPopup>());
    }

    [Fact]
    public void A_look_into_the_shop_does_not_keep_the_promos_away()
    {
        using var game = Street.Start(levels: 6, level: 2, vipAt: 3);
        GameManager.Instance.BackToMenu();
        game.Run(3);
        // Going from level 2 to 4 passes the VIP room at 3, whose promo is expected below.
        DataManager.SetLevel(4);
        game.OpenTab(0);
        game.OpenTab(2);

        GameManager.Instance.ShowPopupMainMenu(delay: 0.1f);

        game.WaitForPopup<UIVipPromoPopup>(atMost: 2);
    }

    [Fact]
    public void The_home_without_tabs_plays_too()
    {
        using var game = Street.Start(levels: 6, level: 2, prefs: new() { ["cf_tab_system"] = 0 });
        // IsType accepts only this exact class, so a derived screen would fail the test.
        var home = Assert.IsType<UIMainMenuScreen>(UIManager.Instance.CurrentScreen);

        game.Tap(home.playBtn);

        Assert.NotNull(game.WaitForRoom());
    }

    /// <summary>
    /// The index is the level's place in the list, not a room id. A card that is not drawn makes
    /// Single throw, so the list has to be scrolled there first.
    /// </summary>
    static PreviewLevel Card(int index) => Street.DrawnCards.Single(card => card.idx == index);
}
