/*
 * Plays rooms through the screen above them: countdown, boosters, bonus time, zoom, guides and
 * praise. Most cases enter a room, set the stock of one booster and take out an item, because
 * boosters stay shut until the first item is out. They then tap and let time run before asserting.
 * Taps behave like a player's finger and throw when something covers the target, so a successful
 * tap is itself evidence that the button can be reached.
 */
namespace Nookery.Game.Tests;

public sealed class HudTests
{
    const int FlatRoom = 1;
    const int VipRoom = 5036;

    [Fact]
    public void The_countdown_rounds_halves_up()
    {
        using var game = InRoom();
        // A time below zero shows as 00:00. The 2.5 matters most, since rounding halves to even
        // would give 2. Rounding comes before splitting, so 59.5 becomes 01:00, and minutes run on
        // to 60 without an hour.
        foreach (var (time, shown) in new[] { (-3f, "00:00"), (59.49f, "00:59"), (59.5f, "01:00"), (2.5f, "00:03"), (3599.6f, "60:00") })
        {
            game.Hud.UpdateTime(time);
            Assert.Equal(shown, game.Hud.timeTxt.text);
        }
    }

    [Fact]
    public void A_booster_opens_with_the_first_item_is_spent_and_then_offers_more()
    {
        using var game = InRoom();
        var hint = Stock(game, RES_type.HINT, 1).btnHint;
        game.Tap(hint);
        // Before the first item is out, the tap must not spend the hint.
        Assert.Equal(1, GameRes.getRes(RES_type.HINT));

        TakeOutAnItem(game);
        game.Tap(hint);
        Assert.Equal((0, "hint"), (GameRes.getRes(RES_type.HINT), game.Controller.useBoosterName));
        Assert.True(hint.iconBouns.Object.IsActive);

        game.Tap(hint);
        // The hint is still at work, so a tap on the empty booster must not open the purchase yet.
        // It does so 1.6 seconds later.
        Assert.Null(game.Popup<UIBuyBoosterPopup>());

        game.Run(1.6f);
        game.Tap(hint);
        game.WaitForPopup<UIBuyBoosterPopup>();
        Assert.True(game.Level.IsPaused);
    }

    [Theory]
    [InlineData(RES_type.HINT, 500)]
    [InlineData(RES_type.COMPASS, 400)]
    [InlineData(RES_type.FREEZE_TIME, 300)]
    public void A_booster_is_bought_once_from_its_button_and_then_used(RES_type kind, int price)
    {
        using var game = InRoom();
        var button = Stock(game, kind, 0).Object.GetAllInChildren<ItemHintBtn>().Single(each => each.res_Type == kind);
        // Sets the balance to exactly twice the price, so that the double tap could afford two.
        // Ending with one price left proves that only one was sold.
        DataManager.AddCoin(2 * price - DataManager.Gold, "");
        TakeOutAnItem(game);

        game.Tap(button);
        game.DoubleTap(game.WaitForPopup<UIBuyBoosterPopup>().buyCoinBtn);
        game.Run(1.3f);
        Assert.Equal((price, "1", false), (DataManager.Gold, button.countTxt.text, game.Level.IsPaused));

        game.Tap(button);
        Assert.Equal((0, button.GetNameBooster()), (GameRes.getRes(kind), game.Controller.useBoosterName));
    }

    [Fact]
    public void The_boosters_of_a_far_player_who_takes_over_are_open()
    {
        using var game = new GameRun(new() { Level = 1, IsNovice = true });
        ItemHintBtn[] boosters = [game.Hud.btnHint, game.Hud.btnCompass, game.Hud.btnFrozen];
        Assert.DoesNotContain(boosters, booster => booster.unlock);

        DataManager.SetLevel(20);
        game.StartRoom(8);
        // Whether a booster is unlocked must be judged anew when a room starts, not kept from the
        // player's first level.
        Assert.All(boosters, booster => Assert.True(booster.unlock));
    }

    [Fact]
    public void A_booster_that_arrives_during_the_room_counts_at_once()
    {
        using var game = InRoom();
        var hint = Stock(game, RES_type.HINT, 0).btnHint;

        // No refresh of the buttons is asked for afterwards, so the count must change through the
        // receipt itself.
        DataManager.Instance.ReceiveResource(ETypeReceiveGiftt.none, "purchase", "shop", null, [new(RES_type.HINT, 2)]);

        Assert.Equal(("2", true, false), (hint.countTxt.text, hint.countTxtObj.IsActive, hint.iconBouns.Object.IsActive));
    }

    [Fact]
    public void A_gift_of_boosters_can_only_be_claimed_and_costs_nothing()
    {
        using var game = InRoom();
        var (hud, coins) = (Stock(game, RES_type.HINT, 0), DataManager.Gold);
        var gift = game.Open<UIBuyBoosterPopup>();
        gift.SetUpInfo(hud, DataManager.Instance.GetInfoResource(RES_type.HINT), count: 3, type: 0, price: 0);
        Assert.Same(gift.claimBtn, Assert.Single([gift.closeBtn, gift.buyCoinBtn, gift.buyFreeBtn, gift.claimBtn], b => b.Object.IsActive));

        // Two taps must give the three boosters once, not six.
        game.DoubleTap(gift.claimBtn);

        Assert.Equal((3, coins), (GameRes.getRes(RES_type.HINT), DataManager.Gold));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Stacked_popups_close_in_either_order_and_leave_the_room_playable(bool upperFirst)
    {
        using var game = InRoom();
        PopupUI[] stack = [game.Open<UIBuyBoosterPopup>(), game.Open<UIShopPopup>()];
        // The shop lies on top, so the lower popup's button cannot be reached by a tap. The popups
        // are therefore hidden directly below.
        Assert.Throws<InvalidOperationException>(() => game.Tap(((UIBuyBoosterPopup)stack[0]).closeBtn));

        foreach (var popup in upperFirst ? stack.Reverse() : stack)
        {
            // Closing one popup must not stop the other, whichever goes first.
            Assert.True(popup.IsRunning);
            popup.Hide();
            game.Run(0.5f);
        }

        // Placing an item proves that no leftover of the popups still blocks the room.
        Assert.True(game.Place().isDone);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pinch_guide_goes_with_the_next_turn_of_the_wheel(bool hasZoomedBefore)
    {
        using var game = InRoom();
        var guide = TutorialCtrl.Instance;
        game.Host.Tap(Screen.Size / 2);
        guide.StartPinch();
        // A turn made before the guide is visible must not count: the guide still shows 3.1
        // seconds later and leaves only with a new turn.
        Input.FeedWheel(hasZoomedBefore ? 1 : 0);
        game.Run(3.1f);
        Assert.True(guide.pinchObj.IsActive);

        Input.FeedWheel(1);
        game.Run(0.1f);

        Assert.False(guide.pinchObj.IsActive);
    }

    [Fact]
    public void A_booster_that_finds_nothing_to_do_is_not_spent()
    {
        using var game = InRoom();
        var hud = Stock(game, RES_type.COMPASS, 2);
        hud.CloseBoosterPauseTime(false);
        // With every slot done, the compass has nothing to fetch.
        game.Phase.placements.ForEach(slot => slot.isDone = true);

        game.Tap(hud.btnCompass);

        Assert.Equal((2, "default"), (GameRes.getRes(RES_type.COMPASS), game.Controller.useBoosterName));
    }

    /// <summary>
    /// After 0.3 seconds the item is still on its way, so the kill loses neither compass nor
    /// progress. After 0.7 both are saved together: one compass fewer, one item placed.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 2, 0)]
    [InlineData(0.7f, 1, 1)]
    public void A_compass_is_spent_with_the_placing_of_the_item_that_it_has_fetched(float seconds, int left, int placed)
    {
        using var game = InRoom(VipRoom);
        var hud = Stock(game, RES_type.COMPASS, 2);
        // Opens the boosters without taking out an item, so that the room's progress still starts
        // at 0.
        hud.CloseBoosterPauseTime(false);

        game.Tap(hud.btnCompass);
        game.Run(seconds);
        game.Restart(killed: true);

        Assert.Equal((left, placed), (GameRes.getRes(RES_type.COMPASS), DataManager.Instance.GetCurProcessMapVip(VipRoom)));
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(FlatRoom, true)]
    public void The_zoom_button_shows_where_there_is_something_to_zoom(int room, bool shows)
    {
        using var game = InRoom(room);
        var before = CamCtrl.Instance.mainCamera.size;
        Assert.Equal(shows, game.Hud.btnZoom.Object.IsActiveInScene);

        // Called directly because the hidden button of room 100 cannot be tapped. Even then the
        // camera must keep its size.
        game.Hud.btnZoom.SwitchStatus();
        game.Run(1.5f);
        Assert.Equal(shows, CamCtrl.Instance.mainCamera.size != before);
    }

    [Fact]
    public void A_freeze_lasts_twenty_seconds_of_unpaused_play()
    {
        using var game = InRoom();
        var hud = Stock(game, RES_type.FREEZE_TIME, 1);
        TakeOutAnItem(game);
        game.Tap(hud.btnFrozen);
        game.Run(1);
        var frozenAt = hud.timeTxt.text;

        game.Tap(hud.btnPause);
        // These five seconds are spent paused and must not count. Unpaused play comes to about 1 +
        // 18 = 19 seconds, so the freeze still holds, and the three seconds further down carry it
        // past twenty.
        game.Run(5);
        game.ClosePopups();
        game.Run(18);
        Assert.Equal((frozenAt, true), (hud.timeTxt.text, hud.freezeObj.IsActive));

        game.Run(3);
        Assert.NotEqual(frozenAt, hud.timeTxt.text);
        Assert.False(hud.freezeObj.IsActive);
    }

    [Fact]
    public void A_VIP_room_never_opens_the_freeze()
    {
        using var game = InRoom(VipRoom);
        var hud = Stock(game, RES_type.FREEZE_TIME, 1);
        TakeOutAnItem(game);

        // Stock and a first item are both there, which opens the hint, so the freeze stays shut
        // because of the room.
        Assert.Equal((true, false), (hud.btnHint.button.interactable, hud.btnFrozen.button.interactable));
    }

    [Fact]
    public void Bonus_seconds_count_when_they_land_and_never_in_the_next_room()
    {
        using var game = InRoom();
        var hud = game.Hud;
        hud.AddTimeStartLV(30);
        hud.AddStarX2();
        hud.AddMagicWand();
        hud.AddStreakWin(20, 0);
        hud.CheckFade();
        game.Run(1);
        // The bonuses are still on their way, so the clock shows the room's plain four minutes.
        // Once landed, 30 and 20 seconds make it 04:50.
        Assert.Equal("04:00", hud.timeTxt.text);

        game.Run(3);
        Assert.Equal(("04:50", Color.White), (hud.timeTxt.text, hud.timeTxt.color));
        Assert.Equal(hud.iconStars[1], hud.starObj.sprite);
        Assert.False(hud.fadeObj.Object.IsActive);

        // Sixty seconds are sent off and the room is left at once. They must not land on the next
        // room's clock.
        hud.AddBuffTime(hud.btnPause.Object, 60);
        game.StartRoom(FlatRoom);
        Assert.Equal(("04:00", hud.iconStars[0]), (hud.timeTxt.text, hud.starObj.sprite));
    }

    [Fact]
    public void The_hint_is_taught_once_and_only_its_button_can_be_tapped()
    {
        using var game = InRoom();
        var (hud, guide) = (Stock(game, RES_type.HINT, 3), TutorialCtrl.Instance);
        // Noted before the guide starts, because it takes the button out of its place while
        // teaching and must return it to the same parent and position.
        var (parent, place) = (hud.btnHint.Object.Parent, Canvas.ScreenPointOf(hud.btnHint.Object));
        TutorialCtrl.TutorialHint = 0;
        TakeOutAnItem(game);

        game.RunUntil(() => guide.handRectTransform.Object.IsActiveInScene);
        Assert.True(Vector3.Distance(hud.btnHint.Object.Position, guide.handRectTransform.Object.Position) < 0.01f);
        Assert.True(game.Level.IsPaused);
        // The guide blocks the other buttons, so even the pause cannot be tapped.
        Assert.Throws<InvalidOperationException>(() => game.Tap(hud.btnPause));

        game.Tap(hud.btnHint);
        game.Run(12);
        Assert.False(guide.showTut || game.Level.IsPaused);
        Assert.Equal((2, parent), (GameRes.getRes(RES_type.HINT), hud.btnHint.Object.Parent));
        Assert.True(Vector2.Distance(place, Canvas.ScreenPointOf(hud.btnHint.Object)) < 1);
    }

    [Fact]
    public void The_freeze_is_taught_on_its_level_when_time_runs_short()
    {
        using var game = InRoom();
        var hud = Stock(game, RES_type.FREEZE_TIME, 1);
        (DataManager.curLevel, TutorialCtrl.TutorialFreezeTime) = (ConfigManager.Instance.GetLevelUnlockFreeze(), 0);
        TakeOutAnItem(game);
        // Leaves 240 - 225 = 15 seconds. The guide comes when the clock shows 00:10, and five
        // seconds after the freeze is used it still shows that.
        game.Controller.AddTimeToCurrentLevel(-225);

        game.RunUntil(() => TutorialCtrl.Instance.handRectTransform.Object.IsActiveInScene);
        game.Tap(hud.btnFrozen);
        game.Run(5);

        Assert.Equal(("00:10", true, false), (hud.timeTxt.text, hud.freezeObj.IsActive, TutorialCtrl.Instance.showTut));
    }

    [Fact]
    public void A_guide_whose_target_goes_lets_the_level_go_on()
    {
        using var game = InRoom();
        // A copy, so that destroying the target leaves the real zoom button alone.
        var target = game.Hud.btnZoom.Object.Copy(game.Hud.Object);
        TutorialCtrl.Instance.GuideButtonClick(target, 1, 0.51f, null);
        target.Destroy();
        game.Run(1.1f);

        // With its target gone, the guide has nothing that could be tapped, so it must end by
        // itself and lift the pause.
        Assert.False(TutorialCtrl.Instance.showTut || game.Level.IsPaused);
    }

    [Fact]
    public void A_guide_that_is_cleared_gives_its_button_back()
    {
        using var game = InRoom();
        game.Hud.btnHint.TutBooster(0.1f);
        game.Run(1);
        // A new room starts while the guide still holds the button. Clearing the guide must hand
        // the button back, not destroy it along with the guide.
        game.StartRoom(FlatRoom);

        Assert.True(game.Hud.btnHint.Object.IsWithin(game.Hud.Object) && game.Hud.btnHint.IsRunning);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using var game = InRoom();
        game.Place();
        // Lets the effects of the placing die away and one-time allocations happen before anything
        // is measured.
        game.Run(12);

        Assert.Equal(0, Garbage.Of(() => game.Host.Run(2)));
    }

    /// <summary>
    /// The caller owns the returned game and must dispose of it.
    /// </summary>
    static GameRun InRoom(int id = FlatRoom)
    {
        var game = new GameRun();
        game.StartRoom(id);
        return game;
    }

    static UIIngameScreenIOS Stock(GameRun game, RES_type booster, int count)
    {
        // Adds the difference, which may be negative, so the stock ends at exactly the given count
        // whatever the player had.
        GameRes.AddRes(booster, count - GameRes.getRes(booster), "");
        game.Hud.UpdateCheckBooster();
        return game.Hud;
    }

    static void TakeOutAnItem(GameRun game)
    {
        // Taps the object that the hint would point to, which is known to be takeable. It is null
        // when nothing is left, so call this only while items remain.
        game.Tap(game.Hud.GetTargetHint()!);
        game.Run(0.7f);
    }

    /// <summary>
    /// The side gives the direction in which the praise must lie: 1 for a greater y than the placed
    /// item, -1 for a smaller one.
    /// </summary>
    [Theory]
    [InlineData(900, 1)]
    [InlineData(1650, -1)]
    public void Praise_is_small_and_keeps_clear_of_what_was_placed(float y, int side)
    {
        using var game = SmallRoom.Game();
        game.StartRoom(SmallRoom.Entry());

        game.Hud.UpdateCombo(4, CamCtrl.Instance.mainCamera.ScreenToWorld(new Vector2(540, y)));

        // The newest praise is the last child beside its template.
        var praise = game.Hud.comboTextGraph.Object.Parent!.Children[^1];
        var size = praise.Rect!.Extent * praise.LocalScale.X;
        Assert.InRange(size.X, 0, Screen.Width / 3);
        // Multiplying by the side makes the distance positive either way, and taking off half the
        // height leaves the gap to the near edge. For instance, praise 100 high, centred at 1100
        // for an item at 900, gives 200 - 50 = 150, which is within range.
        Assert.InRange((Canvas.ScreenPointOf(praise).Y - y) * side - size.Y / 2, 80, 200);
    }
}
