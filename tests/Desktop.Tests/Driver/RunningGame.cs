using System.Collections.Concurrent;
using System.Diagnostics;

namespace Nookery.Desktop.Tests;

/// <summary>
/// The built game, started as a player starts it, on a screen and with a data folder of its own.
/// Points are pixels of the game's 1080 × 1920 screen, counted from the top left; pictures are half that size.
/// </summary>
public sealed class RunningGame : IDisposable
{
    const int Width = 540;
    const int Height = 960;

    readonly VirtualScreen screen = new();
    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("nookery-data-");
    readonly ConcurrentQueue<string> output = new();
    readonly Process process;

    public RunningGame(params string[] options)
    {
        var game = Path.Combine(Folder, "Nookery.Desktop.dll");
        process = Process.Start(new ProcessStartInfo("dotnet", [game, "--data", data.FullName, "--size", $"{Width}x{Height}", .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = screen.Display },
        })!;

        process.OutputDataReceived += (_, line) => output.Enqueue(line.Data ?? "");
        process.ErrorDataReceived += (_, line) => output.Enqueue(line.Data ?? "");
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();

        try
        {
            WaitUntil("the window is open", () => screen.TakeWindow() != null);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Where the build has put the game, in the same configuration as these tests.</summary>
    public static string Folder =>
        Path.Combine(AppContext.BaseDirectory, "..", "..", "Desktop", new DirectoryInfo(AppContext.BaseDirectory).Name);

    public string DataFolder => data.FullName;

    /// <summary>All that the game has printed so far.</summary>
    public string Output => string.Join('\n', output);

    public Photo Look() => screen.Look(Width, Height);

    public void Click(Vector2 point) => screen.Do($"{MoveTo(point)} click 1");

    public void Drag(Vector2 from, Vector2 to)
    {
        var way = Enumerable.Range(1, 12).Select(step => $"{MoveTo(Vector2.Lerp(from, to, step / 12f))} sleep 0.05");
        screen.Do($"{MoveTo(from)} mousedown 1 sleep 0.2 {string.Join(' ', way)} sleep 0.3 mouseup 1");
    }

    /// <summary>Waits as long as a busy machine may need, and fails with the game's output if it ends or the wait is in vain.</summary>
    public void WaitUntil(string what, Func<bool> isSo)
    {
        var waited = Stopwatch.StartNew();
        while (!isSo())
        {
            Assert.False(process.HasExited || waited.Elapsed.TotalSeconds > 90, $"Waited in vain until {what}.\n{Output}");
            Thread.Sleep(100);
        }
    }

    /// <summary>Asks the game to end, and returns its exit code.</summary>
    public int Quit()
    {
        Posix.Terminate(process);
        Assert.True(process.WaitForExit(TimeSpan.FromSeconds(60)), $"The game did not end.\n{Output}");
        process.WaitForExit();
        return process.ExitCode;
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        screen.Dispose();
        data.Delete(recursive: true);
    }

    static string MoveTo(Vector2 point) => $"mousemove {(int)(point.X / 2)} {(int)(point.Y / 2)}";
}
