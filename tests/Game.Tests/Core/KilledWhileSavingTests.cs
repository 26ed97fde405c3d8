/*
 * Proves that a process killed at any moment of saving leaves a complete save file. The test
 * assembly plays both parts: the test starts it again as a child with a folder in an environment
 * variable, and the module initializer there saves in a loop and prints each level count. The
 * parent kills the child, compares the file with the printed counts, and repeats this on the same
 * folder. At the end it opens each folder with the game's own loading.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Text.Json;
using static Nookery.Game.Tests.CoreRun;

namespace Nookery.Game.Tests;

public class KilledWhileSavingTests
{
    const string FolderVariable = "NOOKERY_SAVE_UNTIL_KILLED";
    const int Players = 4;
    const int KillsEach = 8;

    /// <summary>
    /// Started with the variable set, this program is the victim: it wins a level and a coin, saves, says so, and goes on.
    /// </summary>
    [ModuleInitializer]
    internal static void SaveUntilKilled()
    {
        // A module initializer runs before other code of the assembly, so an ordinary test run
        // passes here too and must return at once.
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;

        var run = new CoreRun(folder: folder);
        // 2000 random ids of 36 characters compress badly, which makes each write longer and a
        // kill in its midst likelier.
        Player.SetString("ballast", string.Concat(Enumerable.Range(0, 2000).Select(_ => Guid.NewGuid())));

        // It must not go on for ever when the test itself has died.
        for (var life = Stopwatch.StartNew(); life.Elapsed.TotalMinutes < 1;)
        {
            Player.FinishLevel(Player.GetLevelsData().Count + 1);
            DataManager.AddCoin(1);
            // Saving comes before printing, so a printed count is a promise that the file must
            // keep.
            LocalSaveManager.Instance.SaveData();
            run.Host.Step();
            Console.WriteLine(Player.GetLevelsData().Count);
        }

        Environment.Exit(1);
    }

    [Fact]
    public async Task Every_kill_leaves_a_whole_record_with_all_that_was_reported_saved()
    {
        var folders = Enumerable.Range(0, Players).Select(_ => Directory.CreateTempSubdirectory("nookery-kill-").FullName).ToList();
        var results = await Task.WhenAll(folders.Select(folder => Task.Run(() => KillAgainAndAgain(folder))));

        foreach (var (folder, (id, levels)) in folders.Zip(results))
        {
            using var run = new CoreRun(folder: folder);
            Assert.Equal(id, Player.GetUserID());

            // The last commit may have been one round ahead of the file.
            var won = Player.GetLevelsData().Count;
            Assert.InRange(won, levels, levels + 1);
            Assert.Equal(Enumerable.Range(1, won), Player.GetLevelsData().Select(level => level.id));
            // A run starts with 50 coins and each level brought one, so levels and coins must not
            // drift apart.
            Assert.Equal(50 + won, DataManager.Gold);
            Assert.Empty(Directory.GetFiles(folder, "*unreadable*"));
        }
    }

    static (string? Id, int Levels) KillAgainAndAgain(string folder)
    {
        var path = Path.Combine(folder, DataManager.DATAPATH + ".gz");
        (string? Id, int Levels) found = default;
        for (var round = 0; round < KillsEach; round++)
        {
            using var victim = Process.Start(new ProcessStartInfo("dotnet", [typeof(CoreRun).Assembly.Location])
            {
                Environment = { [FolderVariable] = folder },
                RedirectStandardOutput = true,
            })!;

            var reported = 0;
            try
            {
                // The first line shows that one save is complete and the file exists. If the
                // output ends without one, the text fails to parse and so fails the test.
                reported = int.Parse(victim.StandardOutput.ReadLine() ?? "the victim ended by itself");
                WaitForMoment(path, round);
            }
            finally
            {
                // Kills the child after a failure as well, and waits for its end so that nothing
                // writes while the file is read.
                victim.Kill();
                victim.WaitForExit();
            }

            // The piece after the last line break is empty or a number cut short by the kill: of
            // "41\n42\n4" only 41 and 42 count. The first line is appended because it was read
            // earlier and may be the only one.
            reported = victim.StandardOutput.ReadToEnd().Split('\n').SkipLast(1).Select(int.Parse).Append(reported).Max();
            var (id, levels) = ReadWhole(path);
            // The file may be ahead of the printed count but not behind it, and each round must
            // get further than the last.
            Assert.True(levels >= reported && reported > found.Levels, $"{reported} levels were saved, {levels} are there");
            Assert.Equal(found.Id ?? id, id);
            found = (id, levels);
        }

        return found;
    }

    // Even rounds strike as soon as a write is seen to be under way, odd ones a little later each time.
    static void WaitForMoment(string path, int round)
    {
        // Taken before the loop, since a short write can begin and end between two looks for the
        // ".new" file; the changed time then still gives it away.
        var before = File.GetLastWriteTimeUtc(path);
        if (round % 2 == 1)
            Thread.Sleep(round * 3);

        for (var watch = Stopwatch.StartNew(); round % 2 == 0 && !File.Exists(path + ".new") && File.GetLastWriteTimeUtc(path) == before;)
            Assert.True(watch.Elapsed.TotalSeconds < 30, "The victim has stopped saving.");
    }

    /// <summary>
    /// Unpacks and parses without the game's loading, so a torn file fails here instead of being
    /// replaced by a fresh record.
    /// </summary>
    static (string? Id, int Levels) ReadWhole(string path)
    {
        using var unpacked = new GZipStream(File.OpenRead(path), CompressionMode.Decompress);
        using var record = JsonDocument.Parse(unpacked);
        return (record.RootElement.GetProperty("userID").GetString(), record.RootElement.GetProperty("levelData").GetArrayLength());
    }
}
