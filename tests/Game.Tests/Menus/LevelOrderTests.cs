/*
 * Checks how the configured order and removals rearrange the level list and where the player
 * stands afterwards. Reorder writes both settings and has the list sorted again. DataManager.Level
 * is a place in that list while LastLevel gives the entry there, so the tests compare both to tell
 * a moved room from a moved player. Two tests leave the configuration alone and check that a start
 * and a return home skip VIP rooms.
 */
namespace Nookery.Game.Tests;

public class LevelOrderTests
{
    /// <summary>
    /// In the second row 5 and 3 come first, the repeated 5, the unknown 999 and the x are ignored,
    /// and the other rooms follow in their usual order. The VIP room 5036 keeps fourth place even
    /// when room 2 is removed before it.
    /// </summary>
    [Theory]
    [InlineData("""["0"]""", "[]", new[] { 1, 2, 3, 5036, 4, 5, 6 })]
    [InlineData("""["5","3","5","999","x"]""", "[]", new[] { 5, 3, 1, 5036, 2, 4, 6 })]
    [InlineData("[]", "[2,77]", new[] { 1, 3, 4, 5036, 5, 6 })]
    [InlineData("[]", "[5036]", new[] { 1, 2, 3, 4, 5, 6 })]
    public void Configuration_orders_the_levels(string order, string removed, int[] ids)
    {
        using var game = Street.Start(levels: 6, level: 2, vipAt: 4);

        Reorder(order, removed);

        Assert.Equal(ids, Street.Ids);
        Assert.Equal(Enumerable.Range(1, ids.Length), DataManager.Instance.listLevelsGame.Select(level => level.index));
        // The displayed number leaves VIP rooms out: with six rooms and one VIP room the last
        // entry has index 7 but shows 6.
        Assert.Equal(ids.Count(id => id != Street.VipId), DataManager.Instance.listLevelsGame[^1].indexDisplay);
    }

    [Fact]
    public void The_player_keeps_the_next_room_when_earlier_ones_go_and_come_back()
    {
        using var game = Street.Start(levels: 9, level: 6);

        Reorder("""["0"]""", "[2,3,8]");
        // Without 2 and 3 the list begins 1, 4, 5, 6, so room 6 is now fourth. Removing 8 changes
        // nothing before it.
        Assert.Equal((4, 6), (DataManager.Level, DataManager.Instance.LastLevel().id));

        // Applying the same configuration twice must not shift the player a second time.
        Reorder("""["0"]""", "[2,3,8]");
        Assert.Equal(4, DataManager.Level);

        Reorder("""["0"]""", "[]");
        Assert.Equal((6, 6), (DataManager.Level, DataManager.Instance.LastLevel().id));
    }

    [Fact]
    public void When_the_next_room_is_moved_the_player_goes_to_the_first_unfinished_one()
    {
        using var game = Street.Start(levels: 8, level: 4);

        Reorder("""["4","5","6","1","2","7"]""", "[]");

        // The list is now 4, 5, 6, 1, 2, 7, 3, 8, so index 6 is room 7, right behind rooms 1 and
        // 2.
        Assert.Equal((6, 7), (DataManager.Level, DataManager.Instance.LastLevel().id));
    }

    [Fact]
    public void A_start_moves_the_player_off_a_VIP_room()
    {
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3);

        game.Restart();

        Assert.Equal(4, DataManager.Level);
    }

    [Fact]
    public void Coming_home_moves_the_player_past_finished_levels_and_VIP_rooms()
    {
        using var game = Street.Start(levels: 8, level: 3, vipAt: 5);
        DataManager.Instance.FinishLevel(3);
        DataManager.Instance.FinishLevel(4);

        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        game.Run(0.2f);

        // Levels 3 and 4 are finished and 5 is the VIP room, which leaves 6.
        Assert.Equal(6, DataManager.Level);
        Assert.Equal("Level 6", Street.Home.playLevelText.text);
    }

    static void Reorder(string order, string removed)
    {
        ABTestConfig.CF_ABTestLevel = $$"""{"configOrders":{{order}}}""";
        ABTestConfig.CF_ABTestRemoveLv = $$"""{"levelRemoves":{{removed}}}""";
        // Both settings have to be in place before this call, since it applies them together.
        Street.Home.listPreviewLevel.SortLevelByConfig();
    }
}
