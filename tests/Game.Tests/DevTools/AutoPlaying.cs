namespace Nookery.Game.Tests;

/// <summary>Lets the cheat panel's automatic player play for a test.</summary>
static class AutoPlaying
{
    public static CheatPanel Cheats(this GameRun game)
    {
        game.Hud.cheatPanel.SetActive(true);
        return game.Hud.cheatPanel.Get<CheatPanel>()!;
    }

    /// <summary>
    /// Plays until the room is won or <paramref name="until"/> holds, doing its tasks by hand and closing what pops up.
    /// <paramref name="afterMoves"/> comes right after each turn of the hands.
    /// </summary>
    public static void AutoPlay(this GameRun game, Func<bool>? until = null, Action? afterMoves = null)
    {
        var (level, panel) = (game.Level, game.Cheats());
        bool IsDone() => until?.Invoke() ?? level.IsCompleted;

        var mostSeconds = 60 + 3 * level.maxProcess;
        for (var second = 0; second < mostSeconds && !IsDone(); second++)
        {
            game.ClosePopups();

            // The panel lies over the room, and would catch the fingers that are meant for a task.
            var cover = panel.Object.GetOrAdd<Group>();
            cover.takesTouches = false;
            RoomHand.TakeTurns(game);
            afterMoves?.Invoke();
            cover.takesTouches = true;
            if (!panel.isAutoMode)
                panel.AutoPlayLv();
            game.Run(1);
        }

        panel.TurnOffCheat();
        var left = level.Object.GetAllInChildren<ItemBase>().Where(item => !item.isDone).Select(item => item.Object.Path);
        Assert.True(IsDone(), $"Stuck in phase {level.currentIndex + 1}; not placed: {string.Join(", ", left)}");
    }
}
