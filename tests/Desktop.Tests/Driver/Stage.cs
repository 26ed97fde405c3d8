using Nookery.Engine.Windowing;

namespace Nookery.Desktop.Tests;

/// <summary>A real window inside the test's own process, so that its scene can be set and its frames stepped by hand.</summary>
public sealed class Stage : IDisposable
{
    public static readonly Color Backdrop = Color.Parse("#F0C8A0");

    readonly VirtualScreen screen = new();
    (int Width, int Height) size;

    /// <summary>At the usual size a unit of the world is 25 pixels, and its origin is at (135, 240).</summary>
    public Stage(int width = 270, int height = 480, IContentSource? content = null)
    {
        Posix.SetVariable("DISPLAY", screen.Display);
        Host = new GameHost(new() { Assemblies = [typeof(Stage).Assembly], Content = content });
        Window = new GameWindow(Host, "Nookery", size = (width, height));
        WindowId = screen.TakeWindow()!;
        Camera = new SceneObject("camera").Add<Camera>();
        Camera.background = Backdrop;
        Settle();
    }

    public GameHost Host { get; }
    public GameWindow Window { get; }
    public string WindowId { get; }
    public Camera Camera { get; }

    /// <summary>Runs xdotool commands, all between two frames, and then lets the game take them in.</summary>
    public void Do(string commands)
    {
        screen.Do(commands);
        Settle();
    }

    public void Resize(int width, int height)
    {
        size = (width, height);
        Do($"windowsize {WindowId} {width} {height}");
    }

    /// <summary>What the window shows of the scene as it stands.</summary>
    public Photo Look()
    {
        Settle();
        return screen.Look(size.Width, size.Height);
    }

    public void Dispose()
    {
        Window.Dispose();
        screen.Dispose();
        Host.Dispose();
    }

    // Each frame waits for the server, so that after a few of them nothing is still on its way in either direction.
    void Settle()
    {
        for (var frame = 0; frame < 8; frame++)
            Window.Step();
    }
}
