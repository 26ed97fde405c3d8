using System.Xml.Linq;
using Nookery.ContentBuilder;

namespace Nookery.Game.Tests;

/// <summary>A room that cannot be won fails here. ROOMS=17,24 in the environment plays only these.</summary>
public sealed class EveryRoomTests
{
    public enum Way { Fresh, WithOpeningsOff, LeftHalfWayAndReplayed }

    // Taken from the sources, so that a room that the catalogue forgets fails as well.
    public static TheoryData<int, Way> Rooms =>
    [
        .. from file in Directory.EnumerateFiles(Path.Combine(Workspace.Find().Sources, "rooms"), "room.xml", SearchOption.AllDirectories)
           let id = int.Parse(Path.GetFileName(Path.GetDirectoryName(file))!["Level".Length..])
           where Environment.GetEnvironmentVariable("ROOMS")?.Split(',').Contains($"{id}") != false
           orderby id
           from way in Enum.GetValues<Way>()
           where way == Way.Fresh || (way == Way.WithOpeningsOff ? HasOpening(XElement.Load(file)) : id / 1000 == 5)
           select (id, way),
    ];

    [Theory]
    [MemberData(nameof(Rooms))]
    public void The_automatic_player_wins_the_room(int id, Way way)
    {
        using var game = new GameRun();
        if (way == Way.WithOpeningsOff)
            DataManager.OnOFF_InteractMap = 0;

        var isHoliday = id / 100 == 60;
        var level = isHoliday ? game.StartHolidayRoom(id) : game.StartRoom(id);
        if (way == Way.WithOpeningsOff)
            Assert.NotNull(level.CurrentHomeDecor);
        else if (way == Way.LeftHalfWayAndReplayed)
            level = LeaveHalfWay(game, level);

        game.AutoPlay();

        Assert.Equal(level.maxProcess, level.idxProcess);
        Assert.True(level.countdown > 0, "The automatic player ran out of time.");
        if (isHoliday)
            game.WaitForPopup<UIWinHolidayEventPopup>();
        else
            game.WaitForPopup<UIWinPopup>();

        if (way == Way.LeftHalfWayAndReplayed)
            Replay(game, id);
    }

    static bool HasOpening(XElement rules) =>
        rules.Descendants().Attributes(nameof(Phase.phaseType)).Any(type => type.Value == nameof(PhaseType.FistInteractPhase));

    static Level LeaveHalfWay(GameRun game, Level level)
    {
        game.AutoPlay(until: () => level.idxProcess * 2 >= level.maxProcess);
        game.Run(1);
        var (id, steps) = (level.currentInfo.id, level.idxProcess);

        game.Restart();
        var reopened = game.StartRoom(id);
        Assert.Equal(steps, reopened.idxProcess);
        return reopened;
    }

    static void Replay(GameRun game, int id)
    {
        game.Restart();
        var level = game.StartRoom(id);
        game.Run(15);

        Assert.True(level.isPreview);
        Assert.All(level.phases.OfType<HomeDecorBase>().SelectMany(phase => phase.items), item => Assert.True(item.isDone, $"{item}"));
    }
}
