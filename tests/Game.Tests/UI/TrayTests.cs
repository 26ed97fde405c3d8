/*
 * Plays through the tray of items at the bottom of a room: dragging and scrolling its buttons,
 * their size and greyness, the box that hands out items one by one, and the panel of paid
 * variants. Each test starts its own GameRun, enters a room, acts through taps or drags and
 * compares the phase's itemsSpawn with what the Hud shows. The variant tests share PlaceVipItem,
 * which places a suitable item first.
 */
namespace Nookery.Game.Tests;

public sealed class TrayTests
{
    const int FlatRoom = 1;
    const int SolidRoom = 1001;
    const int VipRoom = 5036;

    /// <summary>
    /// A tap or a clear upward drag takes an unlocked item out, but 19 upward is too little for a
    /// drag and too much for a tap. A mostly sideways drag of -300, 60 only scrolls, while -600,
    /// 400 does both. A locked button can still scroll the row but gives nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true, true, false)]
    [InlineData(0, 19, true, false, false)]
    [InlineData(10, 120, true, true, false)]
    [InlineData(-300, 60, true, false, true)]
    [InlineData(-600, 400, true, true, true)]
    [InlineData(0, 0, false, false, false)]
    [InlineData(0, 120, false, false, false)]
    [InlineData(-300, 0, false, false, true)]
    public void A_gesture_on_a_button_takes_its_item_out_or_scrolls(float x, float y, bool isUnlocked, bool takesOut, bool scrolls)
    {
        using var game = new GameRun();
        game.StartRoom(FlatRoom);
        var button = game.Hud.GetListDecorButton()[3];
        button.SetUnlock(isUnlocked, isAnim: false);

        var start = Canvas.ScreenPointOf(button.Object);
        game.Host.Drag(start, start + new Vector2(x, y));
        game.Run(1);

        Assert.Equal(takesOut, game.Phase.itemsSpawn.Contains(button.Item));
        Assert.Equal(takesOut, !button.Object.IsActive);
        Assert.Equal(scrolls, game.Hud.scrollRect.HorizontalPosition > 0.01f);
        // Whatever the gesture was, the row must accept touches again afterwards.
        Assert.True(game.Hud.rowTouches.takesTouches);
    }

    [Fact]
    public void Long_items_outgrow_their_frames_and_keep_clear_of_their_neighbours()
    {
        using var game = new GameRun();
        game.StartRoom(15);
        var buttons = game.Hud.GetListDecorButton();
        // Sorted by width over height, so the first icon is the tallest in shape and the last the
        // longest.
        var byShape = buttons.Select(each => each.picture.iconImg).OrderBy(icon => icon.sprite!.Size.X / icon.sprite.Size.Y).ToList();

        Assert.InRange(byShape[0].Rect.Extent.Y, 190, 210);
        Assert.InRange(byShape[^1].Rect.Extent.X, 280, 320);
        // Pairs each button with the next one and compares the right edge of the picture, which
        // may be wider than its frame, with the left edge of the neighbour.
        Assert.All(buttons.Zip(buttons.Skip(1)), pair =>
            Assert.True(pair.First.picture.iconImg.Rect.WorldArea.Max.X < pair.Second.Object.Rect!.WorldArea.Min.X));
    }

    [Fact]
    public void A_button_is_grey_until_its_item_has_an_open_slot()
    {
        using var game = new GameRun();
        game.StartRoom(FlatRoom);
        var button = game.Hud.GetListDecorButton().First(each => !each.Item.HasPlacementAvailble());
        Assert.Equal(0.8f, button.picture.Grey);

        // Places items until one of them opens a slot for this button, and relies on the room to
        // get there; the grey must then clear without reopening the tray.
        while (!button.Item.HasPlacementAvailble())
            game.Place();
        Assert.Equal(0, button.picture.Grey);
    }

    [Fact]
    public void The_tray_of_the_room_before_is_gone_behind_the_curtain()
    {
        using var game = new GameRun();
        var first = game.StartRoom(FlatRoom);
        game.Controller.ReloadLevel("replay");
        // Stops as soon as the old room is gone, so the tray is checked during the change and not
        // after the new room has filled it.
        game.RunUntil(() => !first.Exists());

        Assert.Empty(game.Hud.holder.Object.Children);
        Assert.False(game.Hud.scrollRect.Object.IsActive);
    }

    [Fact]
    public void The_box_gives_one_item_for_each_tap_once_open_and_leaves_when_empty()
    {
        using var game = new GameRun(new() { Prefs = { ["cf_box_unpack_item"] = 2 } });
        game.Controller.LoadLevel(DataManager.Instance.GetInfoLevelById(FlatRoom)!, "home");
        game.RunUntil(() => game.IsInRoom && game.Hud.boxItemBtn.Object.IsActive);
        var (box, phase) = (game.Hud.boxItemBtn, game.Phase);

        // The click is invoked directly and only starts the opening, so isOpenBox is still false
        // here, and no item comes out with it.
        box.btn.onClick.Invoke();
        Assert.False(box.isOpenBox);
        game.RunUntil(() => box.isOpenBox);
        game.Run(1);
        Assert.Empty(phase.itemsSpawn);

        // What the compass has fetched must not come out of the box again.
        Assert.True(phase.Hint());
        game.Run(2);
        // Counting starts at 2 because the compass has already fetched one item. Distinct makes a
        // repeated item fail the count.
        for (var expected = 2; expected <= phase.items.Count; expected++)
        {
            game.Tap(box);
            game.Run(0.3f);
            Assert.Equal(expected, phase.itemsSpawn.Distinct().Count());
        }

        // Everything is out by now, so this extra tap only sends the empty box away.
        game.Tap(box);
        game.Run(0.6f);
        Assert.False(box.Object.IsActive);
    }

    [Fact]
    public void The_box_in_icon_form_shows_one_model_at_a_time()
    {
        using var game = new GameRun(new() { Prefs = { ["cf_box_unpack_item"] = 2 } });
        var box = game.Hud.boxItemBtn;
        box.IsShowBox = false;
        game.StartRoom(SolidRoom);

        game.Tap(box);
        game.Tap(box);

        Assert.Equal(2, game.Phase.itemsSpawn.Count);
        // Two items are out, but the model of the first must have been removed when the second
        // appeared.
        Assert.Single(box.picture.Object.Children, child => child.GetInChildren<MeshRenderer>() is not null);
    }

    [Fact]
    public void A_variant_is_tried_on_for_free_but_kept_only_once_bought()
    {
        using var game = new GameRun();
        var (item, slots) = PlaceVipItem(game);
        // Brings the purse to exactly 45, the price of the first paid variant, whatever it held
        // before.
        DataManager.AddCoin(45 - DataManager.Gold, "");

        game.Tap(slots[1].previewBtn);
        Assert.Equal(1, item.currentChoose);
        // Closing the panel without buying puts the item back to variant 0.
        game.Tap(game.Hud.closeItemVipBtn);
        game.Run(0.5f);
        Assert.Equal(0, item.currentChoose);

        game.Hud.GetListDecorButton().Single(each => each.Item == item).OpenVipItem();
        game.Run(0.5f);
        // This variant costs 55, more than the purse holds, so the shop opens and nothing is
        // spent.
        game.Tap(slots[2].buyBtn);
        game.WaitForPopup<UIShopPopup>();
        game.ClosePopups();

        game.Tap(slots[1].buyBtn);
        // Buying took all 45 coins; choosing then keeps variant 1 and closes the panel.
        game.Tap(slots[1].chooseBtn);
        game.Run(0.5f);
        Assert.Equal((0, 1), (DataManager.Gold, item.currentChoose));
        Assert.False(game.Hud.itemVipController.Object.IsActive);
    }

    [Fact]
    public void A_bad_price_list_leaves_the_last_good_one_and_a_short_one_repeats_its_last_price()
    {
        using var game = new GameRun();
        var (item, slots) = PlaceVipItem(game);

        // The cases build on each other, so their order matters. The first two lists are unusable
        // and leave 45 and 55. The list with 0 and 30 prices slot 1 at 30, and slot 2, beyond its
        // end, repeats 30. The last two are unusable again and keep that.
        foreach (var (list, prices) in new[] { ("oops", "45 55"), ("[]", "45 55"), ("[0, 30]", "30 30"), ("", "30 30"), ("null", "30 30") })
        {
            Prefs.SetString("cf_items_vip_cost", list);
            // The stored list is read again at each opening, so the new price shows without
            // restarting the room.
            game.Hud.OpenChooseVip(item, isReturn: false);
            Assert.Equal(prices, $"{slots[1].coinText.text} {slots[2].coinText.text}");
        }
    }

    /// <summary>
    /// Needs an item with exactly three variants and an open slot; First throws if the room has
    /// none. Slot 0 is the variant the item starts with, so tests buy from slots 1 and 2.
    /// </summary>
    static (Item, List<UIItemChange>) PlaceVipItem(GameRun game)
    {
        game.StartRoom(VipRoom);
        var item = game.Phase.items.OfType<Item>().First(each => each.itemVips.Count == 3 && each.HasPlacementAvailble());
        game.Place(item);
        return (item, game.Hud.itemVipController.uiItem);
    }
}
