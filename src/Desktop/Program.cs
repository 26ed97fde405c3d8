using System.Runtime.InteropServices;
using Nookery.Engine.Windowing;
using Nookery.Game;
using Nookery.Services;

namespace Nookery.Desktop;

/// <summary>Puts the engine, the game, its content and a window together, and runs frames until the player leaves.</summary>
static class Program
{
    static int Main(string[] arguments)
    {
        Terminal.Join();
        if (arguments is ["--help" or "-h"])
        {
            Console.WriteLine(Options.Usage);
            return 0;
        }

        Options options;
        try
        {
            options = Options.Parse(arguments);
        }
        catch (FormatException error)
        {
            Terminal.SayLast($"{error.Message}\n{Options.Usage}");
            return 2;
        }

        try
        {
            return Play(options);
        }
        catch (Exception error) when (error is NotSupportedException or IOException or UnauthorizedAccessException or ContentException)
        {
            Terminal.SayLast($"Nookery cannot run: {error.Message}");
            return 1;
        }
    }

    static int Play(Options options)
    {
        // Two copies on one folder would write over each other's progress.
        using var claim = DataFolder.Claim(options.Data);

        Log.Written += line =>
        {
            if (line.Level != LogLevel.Info)
                Console.Error.WriteLine(line);
            else if (options.IsVerbose)
                Console.WriteLine(line);
        };

        // Being told to stop ends the game as closing its window does, with everything saved.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);

        var content = new Bundles();
        if (content.Catalogue.Bundles is [])
            throw new NotSupportedException("The folder \"content\", which belongs to it, is missing or damaged.");

        using var host = new GameHost(new()
        {
            Assemblies = [typeof(SDKManager).Assembly, typeof(StandIns).Assembly],
            Content = content,
            DataFolder = options.Data,
            IsRealTime = true,
        });
        using var window = new GameWindow(host, "Nookery", options.Size);
        using var speaker = new Speaker();
        window.SetIcon(Content.Require<Sprite>("ui/window-icon").Texture);

        // What a release brings along lies beside the program; a tester's own values, in the data folder, go over it.
        BuildSettings.Load(AppContext.BaseDirectory);
        BuildSettings.Load(DataFolder.Path);
        StandIns.PlugIn();

        if (!Scenes.Load(options.Scene))
            throw new NotSupportedException($"The scene {options.Scene} cannot be loaded.");

        while (window.IsOpen)
            window.RunFrame();

        return 0;
    }

    static void QuitInOrder(PosixSignalContext signal)
    {
        // A second signal is not held up, so that a game that hangs can still be stopped.
        signal.Cancel = GameHost.Current is { WantsToQuit: false };
        GameHost.Quit();
    }
}
