/*
 * Tests that a Vip room keeps its progress across crashes, returns, replays, restores and
 * restarts, and how the choice of an item's look holds up the end of a phase. Most cases write a
 * record through DataManager or play a few items, start the room again and compare idxProcess,
 * currentIndex and the saved data. Starting a room with saved items puts them in place, while one
 * marked as done replays instead. In these rooms countdown holds the time played and grows from
 * zero. RoomWithLooks prepares the cases about choosing.
 */
namespace Nookery.Game.Tests;

public sealed class VipProgressTests
{
    /// <summary>
    /// Every read makes a new record, so a test that changes one has to keep it in a variable.
    /// </summary>
    static InfoLevel Room => SmallRoom.Entry(LevelType.Vip);

    /// <summary>
    /// One item leaves the first phase half done and two complete it, so the crash is tried both
    /// within a phase and at the border to the next.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_crash_loses_no_placed_item(int placed)
    {
        using var game = SmallRoom.Game(phases: 2);
        game.StartRoom(Room);
        for (var i = 0; i < placed; i++)
            game.Place();

        game.Restart(killed: true);
        Assert.Equal(placed, game.StartRoom(Room).idxProcess);
        game.PlaceAll();
        game.WaitForPopup<UIRateMapVipPopup>();
    }

    [Fact]
    public void A_crash_while_the_compass_carries_an_item_leaves_it_placed()
    {
        using var game = SmallRoom.Game(setup: new() { Level = 30 });
        GameRes.AddRes(RES_type.COMPASS, 1, "");
        var level = game.StartRoom(Room);
        game.ClosePopups();
        game.Hud.CloseBoosterPauseTime(false);
        // The stock is read just before the tap, so that nothing given or used while the room
        // opened is mistaken for the compass being spent.
        var stock = GameRes.getRes(RES_type.COMPASS);
        game.Tap(game.Hud.btnCompass);
        // The game is killed as soon as the item counts, without waiting for its flight to end.
        // The item and the spent compass must both be saved by then.
        game.RunUntil(() => level.idxProcess == 1);

        game.Restart(killed: true);
        Assert.Equal((1, stock - 1), (game.StartRoom(Room).idxProcess, GameRes.getRes(RES_type.COMPASS)));
    }

    [Fact]
    public void A_room_that_was_left_goes_on_where_it_stopped()
    {
        using var game = SmallRoom.Game(phases: 3);
        game.StartRoom(Room);
        for (var placed = 0; placed < 5; placed++)
        {
            game.Place();
            // The waits let the played time grow, so that the comparison after the return is not
            // one of near-zero values.
            game.Run(2.5f);
        }

        var played = game.Level.countdown;
        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        game.Restart();
        var level = game.StartRoom(Room);
        // A second passes in the reopened room, yet the time must match to 0.1, so the clock
        // stands still until the player acts.
        game.Run(1);

        // Five items fill the first two phases and half of the third, hence index 2; its camera
        // stop lies at 2 * 12 = 24.
        Assert.Equal((5, 2, 2), (level.idxProcess, level.currentIndex, level.camIndex));
        Assert.Equal(played, level.countdown, 0.1f);
        Assert.Same(level.phases[2], game.Hud.homeDecor);
        Assert.Equal(24, CamCtrl.Instance.mainCamera.Object.Position.X, 0.01f);

        game.Place();
        // Reporting an earlier phase as done must not turn the progress back: it stays at 3.
        DataManager.Instance.SetHomePhaseVipDone(SmallRoom.Id, 1);
        Assert.Equal(3, DataManager.Instance.GetIdxPhaseVip(SmallRoom.Id));
        game.WaitForPopup<UIRateMapVipPopup>().Hide();
        game.WaitForPopup<UIWinPopup>();
        Assert.True(DataManager.Instance.CheckDoneMapVip(SmallRoom.Id));
    }

    [Fact]
    public void A_finished_room_replays_and_keeps_its_record()
    {
        using var game = SmallRoom.Game(phases: 2);
        DataManager.Instance.SaveLevel(SmallRoom.Id, ["1", "2", "3", "4"], 42);
        DataManager.Instance.SetMapVIpDone(SmallRoom.Id);

        var level = game.StartRoom(Room);
        // Gives the replay time to put all four items back at the slots' height of 4 and at full
        // size.
        game.Run(4);
        Assert.All(level.Object.GetAllInChildren<Item>(), item => Assert.Equal((4, 1), (item.Object.Position.Y, item.Object.LocalScale.X)));
        Assert.True(game.Hud.btnReplay.Object.IsActiveInScene);

        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        // The replay places the items again, but the saved count and time must still be those
        // written above.
        Assert.Equal(4, DataManager.Instance.GetCurProcessMapVip(SmallRoom.Id));
        Assert.Equal(42, DataManager.Instance.GetTimePlayMapVip(SmallRoom.Id));
    }

    [Fact]
    public void Items_and_scenery_of_two_phases_keep_their_order_when_restored_and_when_replayed()
    {
        using var game = new GameRun();
        var room = Room;
        room.downloadInfo.key = "rooms/Level10/room";
        var phases = game.StartRoom(room).phases.Cast<HomeDecorBase>().ToList();
        var authored = phases.ConvertAll(OrdersBesideItems);
        var names = phases.SelectMany(phase => phase.items).Select(item => item.Name).ToList();
        GameManager.Instance.BackToMenuNoLoading();

        // All items but the last are saved, so the room is restored unfinished and does not
        // replay.
        DataManager.Instance.SaveLevel(room.id, names[..^1], 42);
        Assert.Equal(authored[0], OrdersBesideItems(game.StartRoom(room).phases[0]));

        DataManager.Instance.SetMapVIpDone(room.id);
        game.StartRoom(room);
        game.Run(10);
        Assert.Equal(authored, game.Level.phases.ConvertAll(OrdersBesideItems));

        // How far over its item each thing is drawn that belongs to it.
        static List<int> OrdersBesideItems(Phase phase) =>
        [
            .. from item in ((HomeDecorBase)phase).items.Cast<Item>()
               from renderer in item.sRs
               select renderer.sortingOrder - item.spriteRenderer.sortingOrder,
        ];
    }

    [Fact]
    public void A_room_that_is_open_during_a_restore_saves_nothing_over_it()
    {
        using var game = SmallRoom.Game(phases: 2);
        DataManager.Instance.SaveLevel(SmallRoom.Id, ["2"], 42);
        // The copy is taken while the record holds item 2 and 42 seconds; the record is then
        // cleared, so that only the restore can bring them back.
        var copy = LocalSaveManager.Instance.GetLocalDataString();
        DataManager.Instance.ClearDataMapVip(SmallRoom.Id);
        game.StartRoom(Room);
        game.Place();

        // The phase's last item is still in the air.
        var item = game.NextItem;
        // Starts the flight to the slot without waiting for it. If the landing or the closing of
        // the room still saved, the record would show other items or a finished phase.
        item.Hint(game.SlotOf(item));
        LocalSaveManager.Instance.ReplaceLocalDataWithServer(copy);
        game.WaitForHome();

        var saved = DataManager.Instance.GetDataMapVipById(SmallRoom.Id);
        Assert.Equal(("2", 42, 0), (string.Join(' ', saved.itemDones), saved.timePlay, saved.homePhaseDone));
    }

    [Fact]
    public void Saved_items_that_the_room_no_longer_has_do_not_count()
    {
        using var game = SmallRoom.Game();
        // Item 9 does not exist in a room of two items and the second "1" is a repeat, so just one
        // of the three entries counts.
        DataManager.Instance.SaveLevel(SmallRoom.Id, ["9", "1", "1"], 42);

        Assert.Equal(1, game.StartRoom(Room).idxProcess);
        game.Place();
        Assert.Equal((2, 2), (game.Level.idxProcess, DataManager.Instance.GetCurProcessMapVip(SmallRoom.Id)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_overlay_of_each_look_is_drawn_where_it_was_authored(bool isRestored)
    {
        static string Look(string name) => $"""
            <object name="{name}">
              <SpriteRenderer sprite="ui/icons/star" />
              <ItemVip spriteRenderer="{name}">
                <actions><step type="OpenOverlay" openSprite="{name}/over" layerId="40" /></actions>
              </ItemVip>
              <object name="over"><SpriteRenderer sprite="ui/icons/star" /></object>
            </object>
            """;
        using var game = SmallRoom.Game(looks: Look("plain") + Look("fancy"));
        // A restored item gets into its slot from the record and the other is placed by hand; both
        // ways must end with the same drawing orders.
        DataManager.Instance.SaveLevel(SmallRoom.Id, isRestored ? ["1"] : [], 0);
        game.StartRoom(Room);
        var item = (Item)game.Phase.items[0];
        if (!isRestored)
            game.Place(item);

        foreach (var (index, look) in item.itemVips.Index())
        {
            item.OnChooseSprite(index, isPreview: true, isTween: false);
            game.Run(0.5f);
            // The look takes order 1 from item 1 and its slot, while the overlay keeps its own
            // layerId of 40. Checking each look in turn also shows that switching does not shift
            // the numbers.
            Assert.Equal((1, 40), (look.spriteRenderer.sortingOrder, look.Object.Find("over")!.Get<SpriteRenderer>()!.sortingOrder));
        }
    }

    [Fact]
    public void The_ending_waits_for_the_last_items_look_and_takes_neither_taps_nor_time()
    {
        using var game = RoomWithLooks();
        var level = game.Level;
        // Item 2 goes first, so that item 1, the one with looks, completes the phase and its
        // chooser holds up the ending.
        game.Place(game.Item(2));
        var item = (Item)game.Place(game.Item(1));
        var played = level.countdown;

        game.Run(3);
        Assert.Equal((true, 0), (game.Hud.IsChoosing, level.currentIndex));
        game.Tap(game.Hud.itemVipController.uiItem[1].previewBtn);
        game.Tap(game.Hud.closeItemVipBtn);
        game.Run(1);
        // The second look was only previewed, so closing the chooser goes back to look 0 and lets
        // the ending begin.
        Assert.Equal((0, 1), (item.currentChoose, level.currentIndex));

        game.Host.Tap(game.ScreenPointOf(item));
        game.Run(1);
        // The time is exactly what it was after the last item, although several seconds were spent
        // choosing and in the ending.
        Assert.Equal((false, played), (game.Hud.IsChoosing, level.countdown));
    }

    [Theory]
    [InlineData(666)]
    [InlineData(1)]
    public void The_automatic_player_chooses_the_last_look_by_itself(int firstLevelWithBox)
    {
        using var game = RoomWithLooks();
        DataManager.CF_BOX_UNPACK_ITEM = firstLevelWithBox;
        game.Drop(2);
        // Item 1 comes last and leaves its chooser open, so the automatic player can reach the
        // ending only by dealing with it.
        game.Drop(1);

        game.AutoPlay(until: () => game.Level.currentIndex == 1);
    }

    [Fact]
    public void The_chooser_of_an_earlier_item_closes_for_the_ending()
    {
        using var game = RoomWithLooks();
        game.Drop(1);
        game.Item(1).OnChooseSprite(1, isPreview: true, isTween: false);
        Assert.True(game.Hud.IsChoosing);

        game.Drop(2);

        // The unconfirmed preview is dropped along with the chooser, which puts the item back on
        // look 0.
        Assert.Equal((false, 0, 1), (game.Hud.IsChoosing, game.Item(1).currentChoose, game.Level.currentIndex));
    }

    [Fact]
    public void A_solid_room_can_be_turned_while_it_replays()
    {
        using var game = new GameRun();
        // No item is listed, but the room is marked as done, and that mark is enough to make it
        // replay.
        DataManager.Instance.SaveLevel(5501, [], 42);
        DataManager.Instance.SetMapVIpDone(5501);
        var level = game.StartRoom(5501);

        // The drag comes while items are still arriving, so they have to follow slots that turn
        // with the room.
        game.Host.Drag(new(50, 1500), new(1000, 1500));
        game.Run(6);

        Assert.Equal(45, MathF.Abs(Maths.TurnBetween(0, level.baseObj!.LocalAngles.Y)), 0.1f);
        Assert.All(level.Object.GetAllInChildren<Item3D>(), item =>
        {
            Assert.Equal(0, Vector3.Distance(item.Object.Position, item.placementBase!.Object.Position), 0.01f);
            // A dot product of 1 means that two rotations are equal, so each item has turned with
            // the room and not merely moved.
            Assert.Equal(1, Quaternion.Dot(item.Object.Rotation, level.baseObj.Rotation), 0.001f);
        });
    }

    [Fact]
    public void A_restarted_room_is_empty_again()
    {
        using var game = SmallRoom.Game();
        game.StartRoom(Room);
        game.Place();

        // The running room is cleared before the saved record, and both before the reload, so that
        // the new room finds no items and no time to take over.
        game.Level.ClearLevelVip();
        DataManager.Instance.ClearDataMapVip(SmallRoom.Id);
        game.Controller.ReloadLevel("restart");
        var level = game.WaitForRoom();

        Assert.Equal((0, 0), (level.idxProcess, level.countdown));
    }

    /// <summary>
    /// Starts a Vip room with one unpack phase, in which item 1 has two looks and item 2 none. The
    /// plain ending phase gives currentIndex a place to go, to 1, once the items are done. The
    /// caller owns the returned game and must dispose it.
    /// </summary>
    static GameRun RoomWithLooks()
    {
        static string Look(string name) =>
            $"""<object name="{name}"><SpriteRenderer sprite="ui/icons/star" /><ItemVip spriteRenderer="{name}" /></object>""";

        var looks = Look("plain") + Look("fancy");
        var game = SmallRoom.Game(ending: """<object name="ending"><Phase /></object>""", looks: looks);
        game.StartRoom(Room);
        return game;
    }
}
