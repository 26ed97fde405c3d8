/*
 * Starts the built game as a separate process and checks how it begins, ends and refuses to run,
 * along with the parsing of its options. The successful start goes through RunningGame, with a
 * screen and data folder of its own, while LastWords runs the copies that must fail and returns
 * their error output.
 */
using System.Diagnostics;

namespace Nookery.Desktop.Tests;

public class ProgramTests
{
    static readonly string program = Path.Combine(RunningGame.Folder, "Nookery.Desktop.dll");

    [Fact]
    public void The_game_shows_its_first_scene_and_ends_in_order_when_asked()
    {
        using var game = new RunningGame();

        // A window that is open but still blank has few colours, so more than 200 means that a
        // scene has been drawn.
        game.WaitUntil("it shows a picture", () => game.Look().ColourCount > 200);

        Assert.Equal(0, game.Quit());
        // Read after Quit, whose final wait also lets the redirected output arrive to its end.
        Assert.DoesNotMatch("Error|Warning|new session", game.Output);
        Assert.NotEmpty(Directory.GetFiles(game.DataFolder));
    }

    [Fact]
    public void A_second_copy_on_the_same_data_says_so_and_touches_nothing()
    {
        var folder = Directory.CreateTempSubdirectory("nookery-data-");
        // The test itself holds the claim, so the started game plays the second copy. It may add
        // nothing beside the lock.
        using (DataFolder.Claim(folder.FullName))
        {
            Assert.Contains("already running", Assert.Single(LastWords(program, "--data", folder.FullName)));
            Assert.Equal("lock", Assert.Single(folder.GetFileSystemInfos()).Name);
        }

        // Claiming again shows that neither the released claim nor the refused copy keeps the
        // folder locked.
        DataFolder.Claim(folder.FullName).Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_game_without_its_content_says_so()
    {
        var folder = Directory.CreateTempSubdirectory("nookery-data-");
        var config = Path.Combine(folder.FullName, "runtimeconfig.json");
        // Changes a copy of the configuration, so that the build used by the other tests stays
        // whole.
        File.WriteAllText(config, File.ReadAllText(Path.ChangeExtension(program, ".runtimeconfig.json")).Replace("content", "nothing"));

        Assert.Contains("\"content\"", LastWords("exec", "--runtimeconfig", config, program, "--data", folder.FullName)[^1]);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Options_come_in_any_order() => Assert.Equal(
        new Options { Data = "saves", Size = (800, 600), Scene = "scenes/Home", IsVerbose = true },
        Options.Parse(["--scene", "scenes/Home", "--verbose", "--size", "800x600", "--data", "saves"]));

    /// <summary>
    /// A size of 0x600 has the right form and is refused all the same, and --data fails because it
    /// is the last word on the line.
    /// </summary>
    [Theory]
    [InlineData("--size 800", "not a size")]
    [InlineData("--size 0x600", "not a size")]
    [InlineData("--data", "needs a value")]
    [InlineData("--loud", "not an option")]
    public void A_wrong_option_is_explained(string line, string explanation) =>
        Assert.Contains(explanation, Assert.Throws<FormatException>(() => Options.Parse(line.Split(' '))).Message);

    /// <summary>The lines that a game prints which cannot run.</summary>
    static string[] LastWords(params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = "" },
        })!;
        // Reading to the end comes before the wait: a child that filled the pipe with nobody
        // reading would never exit.
        var said = process.StandardError.ReadToEnd().Trim();
        process.WaitForExit();

        Assert.Equal(1, process.ExitCode);
        return said.Split('\n');
    }
}
