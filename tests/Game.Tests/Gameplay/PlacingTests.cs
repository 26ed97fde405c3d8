/*
 * Tests which drops a slot accepts, how items are sized, grouped and ordered while loose, placed
 * or restored, and which faulty content the check reports. Flat cases build a room of linked items
 * and slots from a short rule string through Open and drop items at a chosen offset; others start
 * whole rooms through GameRun or parse a single object in a bare GameHost. Settings and saved
 * progress go in before the room starts, and the assertions then read the live room. Each test
 * owns and disposes its game.
 */
using static Nookery.Game.Tests.ChainRoom;

namespace Nookery.Game.Tests;

public sealed class PlacingTests
{
    /// <summary>
    /// The limit itself still counts: 1.5 is taken and 1.51 is not. The last three rows drop
    /// exactly on the slot, so only the rule string can be what refuses them.
    /// </summary>
    [Theory]
    [InlineData("1 2", 1.5f, true)]
    [InlineData("1 2", 1.51f, false)]
    [InlineData("1! 2", 0, false)]
    [InlineData("1 2>1", 0, false)]
    [InlineData("1<2 2", 0, false)]
    public void A_drop_counts_only_near_an_open_slot_whose_needs_are_met(string rules, float off, bool isTaken)
    {
        using var game = Open(rules);
        Assert.Equal(1.5f, game.Level.GetMaxSpace());

        Assert.Equal(isTaken, game.Drop(1, off: off));
        Assert.Equal(isTaken ? 1 : 0, game.Level.idxProcess);
        // Slot 1 lies at x = -4. A taken item snaps onto it, while a refused one stays where it
        // was let go, so an offset of 1.51 leaves it at -2.49.
        Assert.Equal(isTaken ? -4 : off - 4, game.Item(1).Object.Position.X, 0.001f);
        // A refused item keeps its polygon enabled and stays on the BG layer; a placed one gives
        // up both.
        Assert.Equal(!isTaken, game.Item(1).poly.Enabled);
        Assert.Equal(isTaken ? SortingLayer.Default : SortingLayer.BG, game.Item(1).spriteRenderer.sortingLayer);
    }

    /// <summary>
    /// The same maxSpace of 1.5 is stretched by the clock: with a fifth of the time used even 1.25
    /// is too far, and with nine tenths used 1.6 is near enough.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 1.25f, false)]
    [InlineData(0.9f, 1.6f, true)]
    public void In_a_hard_room_a_drop_must_be_nearer_at_first_and_may_be_farther_in_the_end(float timeUsed, float off, bool isTaken)
    {
        var tuning = $$"""{"levelInfos":[{"id":{{SmallRoom.Id}},"diff":2,"maxSpace":1.5}]}""";
        using var game = Open("1 2", new() { Prefs = { ["cf_level_info"] = tuning } });
        // Scaling the remaining time stands in for playing: 0.9 used leaves a tenth of the
        // countdown, without running any frames.
        game.Level.countdown *= 1 - timeUsed;

        Assert.Equal(isTaken, game.Drop(1, off: off));
    }

    [Fact]
    public void Filled_slots_clear_the_way_and_a_twin_takes_the_nearer_slot()
    {
        using var game = Open("1>2 2 3<2 4 5=4");

        // The order matters, since each drop can open the way for the next, and && stops at the
        // first refusal. Item 4 is let go 0.9 to the left of slot 5, its twin's slot.
        Assert.True(game.Drop(1) && game.Drop(2) && game.Drop(3) && game.Drop(4, slot: 5, off: -0.9f));
        Assert.Same(game.Slot(5), game.Item(4).placementBase);
        // The drawing order comes from the slot that was filled, so item 4 gets 5 here.
        Assert.Equal(5, game.Item(4).spriteRenderer.sortingOrder);
        Assert.False(game.Level.IsCompleted);

        Assert.True(game.Drop(5, slot: 4));
        Assert.True(game.Level.IsCompleted);
    }

    /// <summary>
    /// Removing 1 takes 2 and 3 along through the chain, leaving 4 and 5. An unknown name is
    /// ignored, and ' 1' with its leading space does not match item 1. In the last row group
    /// "3,5,4" shrinks to 4, because 3 is removed and 5 already stands in the first group; 1, which
    /// no group names, follows in a group of its own.
    /// </summary>
    [Theory]
    [InlineData("'1'", "", "4 | 5")]
    [InlineData("'3', 'nothing', ' 1'", "", "1 | 2 | 4 | 5")]
    [InlineData("'3'", "5,2;3,5,4", "5 2 | 4 | 1")]
    public void The_item_configuration_removes_what_hangs_on_an_item_and_regroups_the_rest(string removed, string groups, string expected)
    {
        // Single quotes keep the rows readable and become the double quotes that JSON needs, in
        // the inserted values too.
        var config = $"{{'items':[{{'itemsRemoved':[{removed}],'spawnConfigs':'{groups}'}}]}}".Replace('\'', '"');
        using var game = Open("1>2 2>3 3 4<3 5", new() { Prefs = { [$"cf_level_item_{SmallRoom.Id}"] = config } });

        Assert.Equal(expected, string.Join(" | ", game.Phase.spawnOrders.Select(group => Names(group.items))));
        Assert.False(game.Slot(3).Object.IsActive || game.Item(3).Object.IsActive);
        // Item 4 is tied to slot 3 by its rule, so this drop shows that a removed slot no longer
        // holds it back.
        Assert.True(game.Drop(4));
    }

    /// <summary>
    /// The rows fit the smaller of 1.4 / short side and 3 / long side, but at least 1. For 0.5 by 2
    /// that is min(2.8, 1.5) = 1.5, for 0.5 by 1 it is min(2.8, 3) = 2.8, and for 0.2 by 4 the 0.75
    /// is raised to 1.
    /// </summary>
    [Theory]
    [InlineData("0.5 2", 1.5f)]
    [InlineData("0.5 1", 2.8f)]
    [InlineData("0.2 4", 1)]
    [InlineData("1.4 5", 1)]
    public void A_small_item_is_enlarged_while_it_is_loose(string size, float scale)
    {
        using var host = new GameHost(new() { Assemblies = [typeof(Item).Assembly] });
        var item = Template.Parse($"<object><SpriteRenderer /><FlatBox size='{size}' /><Item spriteRenderer='.' poly='.' /></object>");
        Assert.Equal(scale, item.Spawn<Item>().LooseScale, 0.001f);
    }

    /// <summary>
    /// In each row {0} takes the item's own references and {1} a complete idle step. The expected
    /// text is the clip name the step works out to, such as 7_idle for layerID 7, or nap when
    /// isRunExact uses the given name unchanged.
    /// </summary>
    [Theory]
    [InlineData("<Item {0}><actions><step type='RunAnim' anim='.' animToRun='fly' /></actions></Item>", "fly")]
    [InlineData("<Item {0}><actionsEnd type='RunAnim' anim='.' animToRun='fly' /></Item>", "fly")]
    [InlineData("<Item {0} layerID='7'><actions><step {1} /></actions></Item>", "7_idle")]
    [InlineData("<Item {0}><actions><step {1} isRunExact='true' animIdleToRun='nap' /></actions></Item>", "nap")]
    [InlineData("<Item {0}><actions><step type='RunAnim' animToRun='idle' /></actions></Item>", "needs a figure")]
    [InlineData("<Item3D meshRenderer='.' meshCollider='.' animator='.'><actionsEnd type='RunAnim' animToRun='Spin' /></Item3D>", "Spin")]
    public void A_step_that_names_a_missing_clip_fails_the_content_check(string item, string expected)
    {
        using var host = new GameHost(new() { Assemblies = [typeof(Item).Assembly], Content = new Bundles() });
        // The object carries the parts for both flat and solid items, so that one template serves
        // every row and the clip stays the only thing to report; Assert.Single fails on any second
        // message.
        var template = Template.Parse($"""
            <object>
              <SpriteRenderer /><FlatBox /><MeshRenderer /><SolidBox /><ClipPlayer /><Skeleton figure="figures/box" />
              {string.Format(item, "spriteRenderer='.' poly='.'", "type='RunAnim' anim='.' animToRun='idle' isRunIdle='true'")}
            </object>
            """);

        Assert.Contains(expected, Assert.Single(template.Check()).Message);
    }

    [Fact]
    public void A_solid_item_that_needs_another_fails_the_content_check()
    {
        using var game = new GameRun();
        game.StartRoom(1001);
        var item = (Item3D)game.NextItem;
        // The fault is added to a live item of a shipped room, so the single message below must
        // come from this dependent placement.
        item.dependentPlacements.Add(game.Phase.placements[^1]);

        Assert.Contains("holds nothing back", Assert.Single(item.Check()));
    }

    [Fact]
    public void A_restored_solid_room_keeps_its_slots_filled_and_those_behind_them_open()
    {
        using var game = new GameRun();
        var room = SmallRoom.Entry(LevelType.Vip);
        // Only the content key changes. The id stays that of the small room, and the progress
        // below is saved under it.
        room.downloadInfo.key = "rooms/Level1001/room";
        // "gone" names no item of the room; the restore has to pass over it and still place "2".
        DataManager.Instance.SaveLevel(room.id, ["2", "gone"], 5);
        game.StartRoom(room);

        var (sofa, slot) = (game.Phase.items.Single(item => item.Name == "2"), game.Phase.GetParentPlacement("2")!);
        Assert.True(slot.isDone && sofa.Object.IsWithin(game.Level.baseObj!));
        Assert.Equal(0, Vector3.Distance(sofa.Object.Position, slot.Object.Position), 0.001f);
        Assert.All(sofa.OpenedSlots, opened => Assert.True(opened.canOpen));
        // A restored item counts as placed, so the phase refuses to hand it out again.
        Assert.False(game.Phase.SpawnItem(sofa, move: false));
    }

    [Fact]
    public void The_effects_among_the_items_of_a_phase_go_to_the_back_with_them()
    {
        using var game = new GameRun();
        var effects = game.StartRoom(4).Object.GetAllInChildren<BranchSorting>().FindAll(effect => effect.sortingOrder > 0)
            .ConvertAll(effect => effect.Object.GetInChildren<Renderer>()!);
        // ConvertAll copies the numbers now. A lazy query would read them only after ChangeOrder
        // and compare the new values with themselves.
        var before = effects.ConvertAll(effect => effect.sortingOrder);

        ((HomeDecorController)game.Phase).ChangeOrder(50);

        // Without this check a room with no such effects would pass, as two empty lists are equal.
        Assert.NotEmpty(effects);
        // ChangeOrder(50) lowers the orders by 50, so adding 50 must give back the earlier ones.
        Assert.Equal(before, effects.Select(effect => effect.sortingOrder + 50));
    }

    [Fact]
    public void A_chosen_variant_and_the_reactions_of_placed_items_come_back_with_the_room()
    {
        using var game = new GameRun();
        game.StartRoom(5036);
        game.Drop(5);
        // The first call settles on variant 2, and the second only previews variant 1. After the
        // return variant 2 must show, so a preview is not what gets saved.
        game.Item(5).OnChooseSprite(2, isPreview: false, isTween: true);
        game.Item(5).OnChooseSprite(1, isPreview: true, isTween: true);
        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        game.StartRoom(5036);

        var lantern = game.Item(5);
        Assert.Equal([false, false, true], lantern.itemVips.Select(variant => variant.Object.IsActive));
        Assert.Equal(game.Slot(5).layerID, lantern.itemVips[2].spriteRenderer.sortingOrder);
        Assert.True(game.Level.Object.Find("scenery/lantern-light")!.IsActive);

        game.Host.Tap(game.ScreenPointOf(lantern));
        game.Run(0.5f);
        Assert.True(game.Hud.itemVipController.Object.IsActiveInScene);
    }

    /// <summary>
    /// Room 1 has flat items and room 1001 solid ones; both must go through the same box behaviour.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1001)]
    public void A_box_that_appears_gives_every_item_for_taps_and_then_leaves(int room)
    {
        using var game = new GameRun();
        game.StartRoom(room);
        var phase = game.Phase;
        phase.box.Appear();
        game.Run(1);
        Assert.Empty(phase.itemsSpawn);

        // The expected order is read from the spawn groups, since itemsSpawn is still empty and
        // fills only as the box is tapped.
        var authored = Names(phase.spawnOrders.SelectMany(group => group.items));
        // The <= makes one tap more than there are items, so the box is also tapped after its last
        // item. The 0.8 seconds after each tap let the item come out before the next.
        for (var taps = 0; taps <= phase.items.Count; taps++)
        {
            phase.box.TapOn();
            game.Run(0.8f);
        }

        game.Run(1);
        Assert.Equal(authored, Names(phase.itemsSpawn));
        Assert.Null(game.Hud.GetTargetHint());
        Assert.False(phase.box.Get<Collider>()!.Enabled);
    }
}
