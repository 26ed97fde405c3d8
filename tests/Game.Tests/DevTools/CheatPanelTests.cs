/*
 * Tests the automatic players and the layer fill of the cheat panel in small rooms written as
 * rules, and in one solid room. In a rule, 1>2 makes item 2 wait for item 1, 2<1 says the same
 * from the other side, and 3=2 puts 3 at the depth of 2. ItemTree turns these rules into depths,
 * and FillGroupByDepth places the items one depth at a time.
 */
using static Nookery.Game.Tests.ChainRoom;

namespace Nookery.Game.Tests;

public sealed class CheatPanelTests
{
    [Theory]
    [InlineData(666)]
    [InlineData(1)]
    public void The_automatic_player_comes_back_to_items_that_had_to_wait(int boxFromLevel)
    {
        // Here 1 waits for 2, and both 2 and 3 wait for 4, so one pass in the listed order would
        // leave items behind.
        using var game = Open("1 2>1 3<4 4>2 5=3", new() { Prefs = { ["cf_box_unpack_item"] = boxFromLevel } });
        game.AutoPlay();
    }

    [Fact]
    public void The_box_player_wins_a_room_whose_box_has_appeared()
    {
        using var game = ChainRoom.Open("1>2 2 3");
        game.Phase.box.Appear();

        game.Level.Object.Add<GameTestPro>().TestDrag();

        game.WaitForPopup<UIWinPopup>();
    }

    [Fact]
    public void The_box_player_wins_a_solid_room_too()
    {
        using var game = new GameRun();
        var level = game.StartRoom(1001);
        game.Phase.box.Appear();
        game.Run(1);

        // Without a room of this kind the test would say nothing about TestDrag3D.
        Assert.IsType<HomeDecor3DPhase>(game.Phase);
        level.Object.Add<GameTestPro>().TestDrag3D();

        game.WaitForPopup<UIWinPopup>(atMost: 60);
    }

    [Fact]
    public void The_speed_doubles_up_to_8_and_holds_only_while_something_runs()
    {
        using var game = Open("1 2 3 4 5");
        var panel = game.Cheats();
        game.Run(0.1f);
        float Press(Button button)
        {
            game.Tap(button);
            return Time.Scale;
        }

        Assert.Equal([2, 4, 8, 1, 2], Enumerable.Range(0, 5).Select(_ => Press(panel.scaleBtn)).ToArray());
        // Five presses have left the chosen speed at 2. Starting the player applies it, stopping
        // puts the scale back to 1, and the next start brings the 2 back.
        Assert.Equal((2, 1, 2), (Press(panel.autoPlayButton), Press(panel.autoPlayButton), Press(panel.autoPlayButton)));
        // The player is running at this point, so switching the panel off must both reset the
        // scale and keep any item from being placed in the next five seconds.
        panel.Object.SetActive(false);
        game.Run(5);
        Assert.Equal((1, 0), (Time.Scale, game.Level.idxProcess));
    }

    [Fact]
    public void Each_fill_places_one_layer_and_the_earlier_ones_can_be_hidden()
    {
        using var game = Open("1 2>1 3<2 4 5<1");
        var (panel, items) = (game.Cheats(), game.Phase.items);
        string Fill()
        {
            panel.FillGroupByDepth();
            game.Run(3.5f);
            return Names(items.Where(item => item.isDone));
        }

        // 2 and 4 wait for nothing, 1 and 3 wait for 2, and 5 waits for 1, which makes three
        // layers. The calls in the tuple run from left to right, so the first is the lower layer.
        Assert.Equal(("2 4", "1 2 3 4"), (Fill(), Fill()));
        panel.OnOffPlacedItem();
        // 1 and 3 are placed as well but stay visible, because the newest layer is not hidden.
        Assert.Equal("2 4", Names(items.Where(item => !item.Object.IsActive)));
        Fill();
        Assert.True(game.Level.IsCompleted);
    }

    [Fact]
    public void A_fill_stays_busy_while_it_repeats_so_that_a_second_press_stops_it()
    {
        using var game = Open("1! 2>3 3");
        var panel = game.Cheats();
        game.Run(0.1f);

        panel.FillGroupByDepth();
        game.Run(4);
        Assert.True(panel.isAutoMode);

        panel.FillGroupByDepth();
        // Item 1 may land only from now on, so a fill that had not stopped would give itself away
        // by placing it.
        game.Slot(1).canOpen = true;
        game.Run(4);
        Assert.Equal((false, false), (panel.isAutoMode, game.Item(1).isDone));
    }

    [Fact]
    public void A_fill_of_the_next_room_forgets_that_items_were_hidden()
    {
        using var game = Open("1>2 2>3 3");
        var panel = game.Cheats();
        for (var room = 0; room < 2; room++)
        {
            for (var layer = 0; layer < 2; layer++)
            {
                game.Cheats().FillGroupByDepth();
                game.Run(3.5f);
            }

            // In the second room a single press must hide again; a state kept from the first room
            // would make it show the items instead.
            panel.OnOffPlacedItem();
            Assert.False(game.Item(1).Object.IsActive);
            game.StartRoom(game.Level.currentInfo);
        }
    }

    /// <summary>
    /// In the second case 4 waits for 1 at depth 0 and for 3 at depth 2, so it lies at 3, and the
    /// height is the greatest depth plus one. A cycle anywhere gives every item -1, even one
    /// outside it, and a height of 0.
    /// </summary>
    [Theory]
    [InlineData("1 2 3", "0 0 0", 1)]
    [InlineData("1>2,4 2>3 3>4 4", "0 1 2 3", 4)]
    [InlineData("1 2<1 3=2 4<3,4", "0 1 1 2", 3)]
    [InlineData("1>2 2>3 3>2", "-1 -1 -1", 0)]
    [InlineData("1 2>3 3>2", "-1 -1 -1", 0)]
    public void An_item_lies_below_the_deepest_that_it_waits_for(string rules, string depths, int height)
    {
        using var game = Open(rules);
        game.Host.ExpectsErrors = true;

        // Marks must go by identity: items may share a name.
        game.Phase.items.ForEach(item => item.Object.Name = "same");
        ItemTree.UpdateTree(game.Phase);

        Assert.Equal(depths, string.Join(' ', game.Phase.items.Select(item => item.treeNode!.depth)));
        Assert.Equal(height, game.Phase.maxHeight);
        Assert.Equal(height == 0 ? ["Exists Cycle In Tree"] : [], Log.TakeErrors());
    }
}
