/*
 * Checks the tables and settings that arrange the rooms and tune their rules: places and prices of
 * vip rooms, drop distances, and stars for combos. Most tests feed a small table or a setting
 * string straight to the class that reads it and compare the result, so no room is opened. The vip
 * tests need a running host first, because the remote override is read from Prefs.
 */
namespace Nookery.Game.Tests;

public sealed class CatalogueTests
{
    /// <summary>
    /// An order is a place counted from 1: 90 at 2 and 91 at 4 give "1 90 2 91 3". Unreadable
    /// overrides change nothing, the later of two entries for 91 wins, the unknown 7 is ignored,
    /// and an order of 40 ends up last.
    /// </summary>
    [Theory]
    [InlineData("", "1 90 2 91 3")]
    [InlineData("not json", "1 90 2 91 3")]
    [InlineData("""[{"id":91,"order":3},{"id":91,"order":1},{"id":7,"order":1}]""", "91 90 1 2 3")]
    [InlineData("""[{"id":90,"order":40}]""", "1 2 3 91 90")]
    public void Vip_rooms_take_their_configured_places(string remote, string expected)
    {
        using var game = new GameRun();
        Prefs.SetString(VipLevelConfig.OverrideKey, remote);
        // Room 92 asks for the first place but is passed as one to remove, so it must come back in
        // removed and take no place.
        DataManager.Instance.vipLevelConfigs.VipMapsConfig =
            [new() { id = 91, order = 4 }, new() { id = 90, order = 2 }, new() { id = 92, order = 1 }];
        int[] ids = [90, 91, 92, 1, 2, 3];
        var catalogue = new LevelContainerSO
        {
            infoLevels = [.. ids.Select(id => new InfoLevel { id = id, levelType = id < 90 ? LevelType.Normal : LevelType.Vip })],
        };

        var sorted = catalogue.GetLevelSortVipConfig([.. catalogue.infoLevels], [92], out var removed);

        Assert.Equal(expected, string.Join(' ', sorted.Select(level => level.id)));
        Assert.Equal(92, Assert.Single(removed).id);
    }

    /// <summary>
    /// A zone holds up to and including its limit: 30 still gives 80, 30.1 gives 90. Times outside
    /// the zones take the nearest one, empty text gives 100, and the malformed text gives 0.
    /// </summary>
    [Theory]
    [InlineData("30:80,60:90,100:110", 30, 80)]
    [InlineData("30:80,60:90,100:110", 30.1f, 90)]
    [InlineData("30:80,60:90", 75, 90)]
    [InlineData("30:80,60:90", -20, 80)]
    [InlineData("x:70,50", 10, 0)]
    [InlineData("", 10, 100)]
    public void The_drop_distance_follows_the_time_used(string zones, float used, int percent) =>
        Assert.Equal(percent, new DropZones(zones).PercentAt(used));

    /// <summary>
    /// Room 1001 accepts 150 and rejects 1.5, while room 1 does the opposite and also rejects 0.
    /// The file named in the problem tells whether the listed or the tuned value was wrong.
    /// </summary>
    [Theory]
    [InlineData(1001, 150, 150, "")]
    [InlineData(1001, 1.5f, 150, "rooms.xml")]
    [InlineData(1001, 150, 1.5f, "CSV/LevelInfo.json")]
    [InlineData(1, 150, 1.5f, "rooms.xml")]
    [InlineData(1, 1.5f, 0, "CSV/LevelInfo.json")]
    public void A_drop_distance_in_the_wrong_measure_fails_the_build(int id, float listed, float tuned, string faulty)
    {
        using var game = new GameRun();
        var room = new InfoLevel { id = id, maxSpace = listed, downloadInfo = new() { key = $"rooms/Level{id}/room" } };

        var problems = EveryDropCanCount.Check("rooms", [room], [new() { id = id, maxSpace = tuned }]);

        Assert.Equal(faulty, string.Join(' ', problems.Select(problem => problem.File)));
    }

    [Fact]
    public void A_link_earns_the_stars_of_the_last_row_that_it_has_reached()
    {
        var table = new StarConfict { configs = [new() { comboStart = 2, starGet = 1 }, new() { comboStart = 4, starGet = 3 }] };

        // Link 1 is below the first row and earns 0, links 2 and 3 earn 1, and from link 4 on it
        // is 3.
        Assert.Equal([0, 1, 1, 3, 3], Enumerable.Range(1, 5).Select(table.GetStarToAdd));
    }

    /// <summary>
    /// Zero is a valid price, while a negative or absent one leaves 700. The order of 3 from the
    /// same entry applies in each case.
    /// </summary>
    [Theory]
    [InlineData(""","priceCoin":0""", 0)]
    [InlineData(""","priceCoin":-5""", 700)]
    [InlineData("", 700)]
    public void A_vip_room_keeps_its_price_unless_a_possible_one_is_configured(string price, int expected)
    {
        using var host = CoreRun.BareHost();
        var config = new VipLevelConfig { vipConfigs = [new() { id = 90, priceCoin = 700 }] };
        Prefs.SetString(VipLevelConfig.OverrideKey, $$"""[{"id":90,"order":3{{price}}}]""");

        Assert.Equal((expected, 3), (config.GetPriceLevel(90), config.VipMapsConfig[0].order));
    }
}
