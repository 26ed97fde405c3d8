namespace Nookery.Game.Tests;

/// <summary>Lets the cheat panel's automatic player play for a test.</summary>
static class AutoPlaying
{
    public static CheatPanel Cheats(this GameRun game)
    {
        game.Hud.cheatPanel.SetActive(true);
        return game.Hud.cheatPanel.Get<CheatPanel>()!;
    }

    /// <summary>Plays until the room is won, starting again after each phase that plays by itself and closing what pops up.</summary>
    public static void AutoPlay(this GameRun game)
    {
        var (level, panel) = (game.Level, game.Cheats());
        var mostSeconds = 60 + 3 * level.maxProcess;
        for (var second = 0; second < mostSeconds && !level.IsCompleted; second++)
        {
            game.ClosePopups();
            if (!panel.isAutoMode)
                panel.AutoPlayLv();
            game.Run(1);
        }

        var left = level.Object.GetAllInChildren<ItemBase>().Where(item => !item.isDone).Select(item => item.Object.Path);
        Assert.True(level.IsCompleted, $"Stuck in phase {level.currentIndex + 1}; not placed: {string.Join(", ", left)}");
    }
}
