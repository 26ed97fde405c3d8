/*
 * Follows reward tables from raw CSV text to the rewards that the game hands out. The first tests
 * give CsvReader small texts and look at the rows or at the refusal, and the next looks rows up by
 * key through InfoRewardData.Find. The last two go through DataManager and DataCSV, and so start a
 * host or a whole run first.
 */
namespace Nookery.Game.Tests;

public class RewardTableTests
{
    [Theory]
    [InlineData("k1,5,,1", "k1 5 0 1")]
    [InlineData("k2,5,1,\r\n\r\n", "k2 5 1 0")]
    [InlineData("a,2.5\rb,3.5,1,2,extra", "a 2 0 0|b 4 1 2")]
    [InlineData("\"a\"\"b,\\\"c\\n\",7", "a\"b,\"c\n 7 0 0")]
    [InlineData("\"two\nlines\"\n\"\",\"8\"", "two\nlines 0 0 0| 8 0 0")]
    public void Cells_reach_the_fields_that_the_header_names(string rows, string expected)
    {
        // GOLD fills gold and Freeze Time fills freezetime, so neither case nor spaces count in a
        // header. Halves go to the even neighbour (2.5 gives 2, 3.5 gives 4), a missing cell gives
        // 0 and a surplus one is dropped.
        var table = CsvReader.Read<InfoRewardData>("key,GOLD,hint,Freeze Time\n" + rows);

        Assert.Equal(expected, string.Join('|', table.Select(row => $"{row.key} {row.gold} {row.hint} {row.freezetime}")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("gold,gold\n1,2")]
    [InlineData("gold\nplenty")]
    [InlineData("gold\n99999999999")]
    public void A_table_with_a_fault_is_refused_whole(string text) =>
        Assert.Throws<FormatException>(() => CsvReader.Read<InfoRewardData>(text));

    [Theory]
    [InlineData("box_reward_1", 1)]
    [InlineData("reward_1", 10)]
    [InlineData("piggy_1", null)]
    public void The_exact_key_goes_before_one_that_contains_it(string key, int? gold)
    {
        // The order of the rows matters. box_reward_10 also contains box_reward_1 and stands
        // before it, so 1 is found only if equal keys are tried first. No key equals reward_1, and
        // the first that contains it gives 10.
        var rows = CsvReader.Read<InfoRewardData>("key,gold\n,3\nbox_reward_10,10\nbox_reward_1,1");

        Assert.Equal(gold, InfoRewardData.Find(rows, key)?.gold);
    }

    [Fact]
    public void Random_boosters_join_the_listed_ones_without_a_second_entry()
    {
        using var host = CoreRun.BareHost();
        var rewards = DataManager.GetRandomBooster(0, new() { gold = 9, hint = 1, randombooster = 60 });

        Assert.Equal([RES_type.HINT, RES_type.FREEZE_TIME, RES_type.COMPASS], rewards.Select(reward => reward.rewardType).Order());
        // The sum is the 1 listed hint and the 60 random boosters; the 9 gold are left out.
        Assert.Equal(61, rewards.Sum(reward => reward.rewardAmount));
    }

    [Fact]
    public void Every_box_and_every_kind_of_resource_that_the_game_asks_for_is_shipped()
    {
        using var run = new CoreRun();
        var keys = Enumerable.Range(1, 6).Select(stage => $"box_reward_{stage}")
            .Concat(Enumerable.Range(1, 7).Select(tier => $"piggy_{tier}"));

        Assert.All(keys, key => Assert.NotEmpty(DataCSV.Instance.GetRewardDataByKey(key)!.GetListRewardData()));
        Assert.All(Enum.GetValues<RES_type>(), type => Assert.NotNull(DataManager.Instance.GetInfoResource(type).icon));
    }
}
