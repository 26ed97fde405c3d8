using System.Xml.Linq;
using Nookery.ContentBuilder;

namespace Nookery.Game.Tests;

/// <summary>A room that cannot be won fails here. ROOMS=17,24 in the environment plays only these.</summary>
public sealed class EveryRoomTests
{
    public enum Way { Fresh, WithOpeningsOff, PausedAfterEachMove, LeftHalfWayAndReplayed }

    // Taken from the sources, so that a room that the catalogue forgets fails as well.
    public static TheoryData<int, Way> Rooms =>
    [
        .. from file in Directory.EnumerateFiles(Path.Combine(Workspace.Find().Sources, "rooms"), "room.xml", SearchOption.AllDirectories)
           let id = int.Parse(Path.GetFileName(Path.GetDirectoryName(file))!["Level".Length..])
           where Environment.GetEnvironmentVariable("ROOMS")?.Split(',').Contains($"{id}") != false
           orderby id
           from way in Enum.GetValues<Way>()
           where way switch
           {
               Way.Fresh => true,
               Way.WithOpeningsOff => HasOpening(XElement.Load(file)),
               Way.PausedAfterEachMove => HasMoreThanItems(XElement.Load(file)),
               _ => id / 1000 == 5,
           }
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

        HashSet<string> furnished = [];
        level.OnNextPhase += () =>
        {
            // The window may be closed during the show that follows. A level that lies behind pays no stars.
            var stars = DataManager.curLevel < DataManager.Level ? 0 : level.currentStar;
            if (level is { IsVIP: false } && !isHoliday && level.idxProcess == level.maxProcess)
                Assert.Equal((true, stars), (DataManager.Instance.IsLevelFinished(id), GameRes.getRes(RES_type.STAR)));

            // By then the last item has come alive, and the camera is still on its way to the show.
            if (level.currentIndex == level.phases.Count - 1)
                level.Later(0.7f, () => furnished = Picture(level));
        };
        game.AutoPlay(afterMoves: way == Way.PausedAfterEachMove ? () => PauseForAWhile(game) : null);

        Assert.Equal(level.maxProcess, level.idxProcess);
        Assert.True(level.countdown > 0, "The automatic player ran out of time.");
        if (isHoliday)
            game.WaitForPopup<UIWinHolidayEventPopup>();
        else
            game.WaitForPopup<UIWinPopup>();

        if (way == Way.LeftHalfWayAndReplayed)
            Replay(game, id, furnished, finished: Picture(level));
    }

    static bool HasOpening(XElement rules) =>
        rules.Descendants().Attributes(nameof(Phase.phaseType)).Any(type => type.Value == nameof(PhaseType.FistInteractPhase));

    /// <summary>Whether a phase of the room is a task or a show.</summary>
    static bool HasMoreThanItems(XElement rules) => (
        from part in rules.Elements("phase").Elements()
        let type = typeof(Phase).Assembly.GetType($"{typeof(Phase).Namespace}.{part.Name}")
        where type is not null && type.IsSubclassOf(typeof(Phase)) && !type.IsSubclassOf(typeof(HomeDecorBase))
        select type).Any();

    /// <summary>In a task or a show, where much is under way, nothing may be finished behind a popup.</summary>
    static void PauseForAWhile(GameRun game)
    {
        var level = game.Level;
        if (level.CurrentPhase is null or HomeDecorBase)
            return;

        UIManager.Instance.ShowPopup<UISettingPopup>();
        var reached = (level.currentIndex, level.idxProcess);
        game.Run(10);
        Assert.Equal(reached, (level.currentIndex, level.idxProcess));
    }

    static Level LeaveHalfWay(GameRun game, Level level)
    {
        level.Run(ChoosingTheLastLooks(game));
        game.AutoPlay(until: () => level.idxProcess * 2 >= level.maxProcess);
        game.Run(1);
        var (id, steps) = (level.currentInfo.id, level.idxProcess);

        game.Restart();
        var reopened = game.StartRoom(id);
        Assert.Equal(steps, reopened.idxProcess);
        reopened.Run(ChoosingTheLastLooks(game));
        return reopened;
    }

    /// <summary>The automatic player chooses by chance, and a first look would be right in a figure that was never told.</summary>
    static IEnumerator<Wait> ChoosingTheLastLooks(GameRun game)
    {
        while (true)
        {
            yield return Wait.Until(() => game.Hud.IsChoosing);
            game.Hud.itemVipController.uiItem.FindLast(slot => slot.Object.IsActive)!.OnClick();
        }
    }

    static void Replay(GameRun game, int id, HashSet<string> furnished, HashSet<string> finished)
    {
        game.Restart();
        var level = game.StartRoom(id);
        game.Run(15);

        Assert.True(level.isPreview);
        Assert.All(level.phases.OfType<HomeDecorBase>().SelectMany(phase => phase.items), item => Assert.True(item.isDone, $"{item}"));
        if (level.phases is not [HomeDecorBase, VipEnding ending])
            return;

        // What an ending brings or takes away may be there or not; the rest is as the player left it, in the looks that were chosen.
        var replayed = Picture(level);
        Assert.NotEmpty(furnished);
        Assert.Empty(furnished.Intersect(finished).Except(replayed));
        Assert.Empty(replayed.Except(furnished).Except(finished));
        if (ending.animNameReplay is { } outcome)
            Assert.Equal(outcome, ending.animEnding!.Current()?.Name);
    }

    /// <summary>The sprites and figures that show, the latter with their skins. Not by path, which changes when an item lands.</summary>
    static HashSet<string> Picture(Level level) =>
    [
        .. from renderer in level.Object.GetAllInChildren<Renderer>()
           where renderer is (SpriteRenderer or Skeleton) and { Enabled: true, Object.IsActiveInScene: true, Opacity: > 0 }
           select $"{renderer.Object.GetInParents<Item>()?.Name}/{renderer.Name} {(renderer as Skeleton)?.Skin.Name}",
    ];
}
