using System.Buffers.Binary;
using System.Diagnostics;

namespace Nookery.Desktop.Tests;

/// <summary>A private X screen with a real mouse and keyboard, whose pixels can be looked at. Without one the test skips.</summary>
public sealed class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder;
    readonly Process server;

    public VirtualScreen()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && IsInstalled("Xvfb") && IsInstalled("xdotool"), "Needs Xvfb and xdotool.");

        folder = Directory.CreateTempSubdirectory("nookery-screen-");
        string[] arguments = ["-displayfd", "1", "-screen", "0", "1280x1200x24", "-nolisten", "tcp", "-noreset", "-fbdir", folder.FullName];
        server = Process.Start(new ProcessStartInfo("Xvfb", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        server.BeginErrorReadLine();
        Display = ":" + (server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("Xvfb did not start."));
    }

    /// <summary>The value for the DISPLAY variable.</summary>
    public string Display { get; }

    /// <summary>Runs xdotool commands such as "mousemove 10 20 click 1", and returns what they print.</summary>
    public string Do(string commands)
    {
        var start = new ProcessStartInfo("xdotool", commands) { RedirectStandardOutput = true, Environment = { ["DISPLAY"] = Display } };
        using var tool = Process.Start(start)!;
        var output = tool.StandardOutput.ReadToEnd();
        tool.WaitForExit();
        return output.Trim();
    }

    /// <summary>Finds the game's window, moves it into the corner, so that its points are the screen's, and gives it the focus.</summary>
    public string? TakeWindow()
    {
        var window = Do("search --onlyvisible --name ^Nookery$");
        if (window == "")
            return null;

        Do($"windowmove {window} 0 0 windowfocus {window}");
        return window;
    }

    /// <summary>What the top left corner of the screen shows.</summary>
    public Photo Look(int width, int height)
    {
        // The server keeps its screen in a file: a big-endian header, a palette of 12 bytes a colour, then rows of BGRX.
        using var file = File.Open(Path.Combine(folder.FullName, "Xvfb_screen0"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var dump = new byte[file.Length];
        file.ReadExactly(dump);

        int Header(int field) => BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(field * 4));
        var start = Header(0) + Header(19) * 12;
        var rowBytes = Header(12);

        return new Photo(width, height, (x, y) =>
        {
            var at = start + y * rowBytes + x * 4;
            return new Vector3(dump[at + 2], dump[at + 1], dump[at]) / 255;
        });
    }

    public void Dispose()
    {
        // Asked politely, the server takes its socket away with it.
        Posix.Terminate(server);
        server.WaitForExit();
        server.Dispose();
        folder.Delete(recursive: true);
    }

    static bool IsInstalled(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':').Any(folder => File.Exists(Path.Combine(folder, program)));
}
