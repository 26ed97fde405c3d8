using Nookery.ContentBuilder;

namespace Nookery.Game.Tests;

/// <summary>A room that cannot be won fails here.</summary>
public sealed class EveryRoomTests
{
    // Taken from the sources, so that a room that the catalogue forgets fails as well.
    public static TheoryData<string> Rooms =>
        [.. Directory.EnumerateFiles(Path.Combine(Workspace.Find().Sources, "rooms"), "room.xml", SearchOption.AllDirectories)
            .Select(file => Path.GetFileName(Path.GetDirectoryName(file))!).Order()];

    [Theory]
    [MemberData(nameof(Rooms))]
    public void The_automatic_player_wins_the_room(string room)
    {
        using var game = new GameRun();
        var entry = Assert.Single(DataManager.Instance.listLevelsGame, entry => entry.downloadInfo.key == $"rooms/{room}/room");
        var level = game.StartRoom(entry);

        game.AutoPlay();

        Assert.Equal(level.maxProcess, level.idxProcess);
        Assert.True(level.countdown > 0, "The automatic player ran out of time.");
        game.WaitForPopup<UIWinPopup>();
    }
}
