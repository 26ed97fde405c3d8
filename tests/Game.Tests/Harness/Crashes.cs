namespace Nookery.Game.Tests;

/// <summary>Ends the game at every moment of an action: what each write has left on the disk is started from again.</summary>
static class Crashes
{
    /// <summary>Copies the data folder after each write of the action.</summary>
    public static List<string> During(Action act)
    {
        List<string> copies = [];
        DataFolder.Written += Copy;
        act();
        DataFolder.Written -= Copy;
        return copies;

        void Copy() => copies.Add(CopyOfData());
    }

    /// <summary>What a game that ended at this moment would leave.</summary>
    public static string CopyOfData()
    {
        var copy = Directory.CreateTempSubdirectory("nookery-crash-").FullName;
        foreach (var file in Directory.GetFiles(DataFolder.Path).Where(file => !file.EndsWith("-shm", StringComparison.Ordinal)))
            File.Copy(file, Path.Join(copy, Path.GetFileName(file)));
        return copy;
    }

    /// <summary>Starts the game from each copy, looks, and removes them all.</summary>
    public static void Restart(List<string> copies, Action<GameRun> look, GameSetup? setup = null)
    {
        try
        {
            foreach (var copy in copies)
            {
                // On level 1 the setup leaves the player as it finds him.
                using var game = new GameRun((setup ?? new() { Level = 1 }) with { DataFolder = copy });
                look(game);
            }
        }
        finally
        {
            copies.ForEach(copy => Directory.Delete(copy, recursive: true));
        }
    }
}
