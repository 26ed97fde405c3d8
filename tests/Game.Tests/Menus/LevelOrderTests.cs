namespace Nookery.Game.Tests;

public class LevelOrderTests
{
    [Theory]
    [InlineData("""["0"]""", "[]", new[] { 1, 2, 3, 5036, 4, 5, 6 })]
    [InlineData("""["5","3","5","999","x"]""", "[]", new[] { 5, 3, 1, 5036, 2, 4, 6 })]
    [InlineData("[]", "[2,77]", new[] { 1, 3, 4, 5036, 5, 6 })]
    [InlineData("[]", "[5036]", new[] { 1, 2, 3, 4, 5, 6 })]
    public void ConfigurationOrdersTheLevels(string order, string removed, int[] ids)
    {
        using var game = Street.Start(levels: 6, level: 2, vipAt: 4);

        Reorder(order, removed);

        Assert.Equal(ids, Street.Ids);
        Assert.Equal(Enumerable.Range(1, ids.Length), DataManager.Instance.listLevelsGame.Select(level => level.index));
        Assert.Equal(ids.Count(id => id != Street.VipId), DataManager.Instance.listLevelsGame[^1].indexDisplay);
    }

    [Fact]
    public void ThePlayerKeepsTheNextRoomWhenEarlierOnesGoAndComeBack()
    {
        using var game = Street.Start(levels: 9, level: 6);

        Reorder("""["0"]""", "[2,3,8]");
        Assert.Equal((4, 6), (DataManager.Level, DataManager.Instance.LastLevel().id));

        Reorder("""["0"]""", "[2,3,8]");
        Assert.Equal(4, DataManager.Level);

        Reorder("""["0"]""", "[]");
        Assert.Equal((6, 6), (DataManager.Level, DataManager.Instance.LastLevel().id));
    }

    [Fact]
    public void WhenTheNextRoomIsMovedThePlayerGoesToTheFirstUnfinishedOne()
    {
        using var game = Street.Start(levels: 8, level: 4);

        Reorder("""["4","5","6","1","2","7"]""", "[]");

        Assert.Equal((6, 7), (DataManager.Level, DataManager.Instance.LastLevel().id));
    }

    [Fact]
    public void AStartMovesThePlayerOffAVipRoom()
    {
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3);

        game.Restart();

        Assert.Equal(4, DataManager.Level);
    }

    [Fact]
    public void ComingHomeMovesThePlayerPastFinishedLevelsAndVipRooms()
    {
        using var game = Street.Start(levels: 8, level: 3, vipAt: 5);
        DataManager.Instance.FinishLevel(3);
        DataManager.Instance.FinishLevel(4);

        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        game.Run(0.2f);

        Assert.Equal(6, DataManager.Level);
        Assert.Equal("Level 6", Street.Home.playLevelText.text);
    }

    static void Reorder(string order, string removed)
    {
        ABTestConfig.CF_ABTestLevel = $$"""{"configOrders":{{order}}}""";
        ABTestConfig.CF_ABTestRemoveLv = $$"""{"levelRemoves":{{removed}}}""";
        Street.Home.listPreviewLevel.SortLevelByConfig();
    }
}
