using System.Runtime.InteropServices;

namespace Nookery.Engine.Windowing;

/// <summary>What the window asks of the system's screen directly.</summary>
static class SystemScreen
{
    const string X11 = "libX11.so.6";

    /// <summary>The connection to the X server that the open window uses.</summary>
    public static nint X11Display => glXGetCurrentDisplay();

    /// <summary>The drawing library crashes where it finds no screen, so this is asked first.</summary>
    /// <remarks>The connection stays open, or a bare X server would start over and turn the window away.</remarks>
    public static bool Exists() =>
        !OperatingSystem.IsLinux()
        || (NativeLibrary.TryLoad(X11, out _) && NativeLibrary.TryLoad("libGL.so.1", out _) && XOpenDisplay(0) != 0);

    /// <summary>Starts the wait for the screen saver over.</summary>
    public static void KeepAwake()
    {
        const uint DisplayRequired = 2;

        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(DisplayRequired);
        else if (OperatingSystem.IsLinux())
            _ = XResetScreenSaver(X11Display);
    }

    [DllImport("libGL.so.1")]
    static extern nint glXGetCurrentDisplay();

    [DllImport(X11)]
    static extern nint XOpenDisplay(nint name);

    [DllImport(X11)]
    static extern int XResetScreenSaver(nint display);

    [DllImport("kernel32.dll")]
    static extern uint SetThreadExecutionState(uint needs);
}
