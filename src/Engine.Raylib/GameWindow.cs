using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>The native window in which a host is played: it feeds it the mouse and the keys, steps it and shows its picture.</summary>
public sealed class GameWindow : IDisposable
{
    const int MinimisedFrameCap = 10;
    const int FramesBetweenNudges = 300;

    readonly GameHost host;
    readonly GpuPainter painter;
    readonly Presenter presenter;
    readonly Mouse mouse;
    readonly Keyboard keyboard = new();
    readonly MemoryWatcher memory = new();
    readonly FramePacer pacer = new();
    readonly Action<DrawList> paint;
    Surface? picture;

    /// <param name="size">In the window's points; none is as tall as suits the monitor.</param>
    /// <exception cref="NotSupportedException">There is no screen, or its driver cannot draw the game.</exception>
    public GameWindow(GameHost host, string title, (int Width, int Height)? size = null)
    {
        if (!SystemScreen.Exists())
            throw new NotSupportedException("There is no screen to open a window on, or the X11 and OpenGL libraries are missing.");

        this.host = host;
        NativeHeap.ReturnLargeBlocks();
        Open(title, size);
        painter = new();
        presenter = new();
        mouse = new();
        paint = Paint;

        Screen.Photographer = Photograph;
        Device.Current.DotsPerInch = 96 * Raylib.GetWindowScaleDPI().X;
        Device.Current.GraphicsName = Gl.CardName;
        Screen.Fit((int)PixelSize.X, (int)PixelSize.Y);
    }

    /// <summary>False once the player has closed the window or the game has asked to quit.</summary>
    public bool IsOpen => !Raylib.WindowShouldClose() && !host.WantsToQuit;

    internal int TextureCount => painter.TextureCount;

    static Vector2 PixelSize => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    /// <summary>Gives the title bar and the task bar their picture, where the system lets a window choose it.</summary>
    public void SetIcon(Texture icon)
    {
        if (OperatingSystem.IsMacOS())
            return;

        // Through a PNG, because the system wants colours that are not premultiplied.
        var image = Raylib.LoadImageFromMemory(".png", icon.ToPng());
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.SetWindowIcon(image);
        Raylib.UnloadImage(image);
    }

    /// <summary>Waits until the next frame is due, and runs it.</summary>
    public void RunFrame() => Step(pacer.Wait(host.IsPaused ? MinimisedFrameCap : Screen.FrameCap > 0 ? Screen.FrameCap : 60));

    /// <summary>Runs one frame at once, as if the given real seconds had passed.</summary>
    public void Step(float seconds = GameHost.FrameSeconds)
    {
        Listen();
        host.Painter = host.IsPaused ? null : paint;
        host.Step(seconds);
        if (host.IsPaused)
            return;

        presenter.Present(picture!, Screen.Viewport, PixelSize, seconds);
        Raylib.SwapScreenBuffer();

        if (Screen.StaysAwake && Time.Frame % FramesBetweenNudges == 0)
            SystemScreen.KeepAwake();
    }

    public void Dispose()
    {
        host.Painter = null;
        Screen.Photographer = null;
        picture?.Dispose();
        presenter.Dispose();
        painter.Dispose();
        Raylib.CloseWindow();
    }

    static void Open(string title, (int Width, int Height)? size)
    {
        // Windows and X11 count in real pixels anyway; there the library's own scaling would only blur.
        var dense = OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0;
        var kind = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;

        LibraryLog.Start();
        Raylib.SetConfigFlags(kind | dense | ConfigFlags.HiddenWindow);
        Raylib.InitWindow(size?.Width ?? Screen.Width / 2, size?.Height ?? Screen.MinHeight / 2, title);
        if (!Raylib.IsWindowReady())
            throw new NotSupportedException("The window could not be opened; OpenGL 3.3 is needed.");

        if (size is null)
            SuitMonitor(Raylib.GetCurrentMonitor());

        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(Screen.Width / 6, Screen.MinHeight / 6);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    static void SuitMonitor(int monitor)
    {
        // What is left over is for the title bar and the task bar.
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = new Vector2(9, 16) * MathF.Floor(MathF.Min(room.X / 9, room.Y * 0.86f / 16));
        if (size.X <= 0)
            return;

        var corner = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    void Listen()
    {
        Raylib.PollInputEvents();
        Screen.Fit((int)PixelSize.X, (int)PixelSize.Y);

        var isMinimised = (bool)Raylib.IsWindowMinimized();
        var hasFocus = Raylib.IsWindowFocused() && !isMinimised;
        if (host.HasFocus && !hasFocus)
            mouse.Forget();

        host.SetFocus(hasFocus);
        host.SetPaused(isMinimised);
        mouse.Feed();
        keyboard.Feed();
        if (memory.HasBecomeScarce())
            host.ReportLowMemory();
    }

    Texture Photograph()
    {
        using var surface = new Surface(Screen.Width, Screen.Height);
        painter.Paint(host.Draw(), surface);
        return surface.Read();
    }

    void Paint(DrawList list)
    {
        var size = Vector2.Max(Vector2.Round(Screen.Viewport.Size * Math.Clamp(Screen.PictureScale, 0.1f, 2)), Vector2.One);
        painter.Paint(list, Surface.Fit(ref picture, (int)size.X, (int)size.Y));
    }
}
