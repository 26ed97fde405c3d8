using System.Runtime.InteropServices;
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>A mouse button going down or up, at a point of the window.</summary>
readonly record struct ButtonChange(MouseButton Button, bool IsDown, Vector2 Point);

/// <summary>
/// Notes every press and release as the system delivers it. The drawing library keeps only a button's latest state,
/// and so would lose a tap that begins and ends between two frames.
/// </summary>
static unsafe class ButtonWatcher
{
    const int X11Press = 4;
    const int X11Release = 5;

    static readonly Queue<ButtonChange> changes = new();
    static nint nextHandler;

    public static bool TryTake(out ButtonChange change) => changes.TryDequeue(out change);

    public static void Start()
    {
        changes.Clear();

        if (OperatingSystem.IsWindows())
        {
            SetWindowSubclass(Raylib.GetWindowHandle(), &OnWindowsMessage, 1, 0);
        }
        else if (OperatingSystem.IsMacOS())
        {
            nextHandler = glfwSetMouseButtonCallback(glfwGetCurrentContext(), &OnMacButton);
        }
        else
        {
            // One converter serves both kinds of event.
            nextHandler = XESetWireToEvent(SystemScreen.X11Display, X11Press, &OnX11Event);
            XESetWireToEvent(SystemScreen.X11Display, X11Release, &OnX11Event);
        }
    }

    [UnmanagedCallersOnly]
    static int OnX11Event(nint display, X11ButtonEvent* e, void* wire)
    {
        var keep = ((delegate* unmanaged<nint, X11ButtonEvent*, void*, int>)nextHandler)(display, e, wire);
        if (keep != 0 && e->Button is 1 or 3)
            changes.Enqueue(new(e->Button == 1 ? MouseButton.Left : MouseButton.Right, e->Type == X11Press, new(e->X, e->Y)));

        return keep;
    }

    [UnmanagedCallersOnly]
    static nint OnWindowsMessage(nint window, uint message, nint keys, nint point, nint id, nint data)
    {
        const uint LeftDown = 0x201, LeftUp = 0x202, RightDown = 0x204, RightUp = 0x205;

        if (message is LeftDown or LeftUp or RightDown or RightUp)
        {
            var button = message <= LeftUp ? MouseButton.Left : MouseButton.Right;
            changes.Enqueue(new(button, message is LeftDown or RightDown, new((short)point, (short)(point >> 16))));
        }

        return DefSubclassProc(window, message, keys, point);
    }

    [UnmanagedCallersOnly]
    static void OnMacButton(nint window, int button, int action, int modifiers)
    {
        ((delegate* unmanaged<nint, int, int, int, void>)nextHandler)(window, button, action, modifiers);
        if ((MouseButton)button is MouseButton.Left or MouseButton.Right)
            changes.Enqueue(new((MouseButton)button, action != 0, Raylib.GetMousePosition()));
    }

    [DllImport("libX11.so.6")]
    static extern nint XESetWireToEvent(nint display, int type, delegate* unmanaged<nint, X11ButtonEvent*, void*, int> convert);

    [DllImport("comctl32.dll")]
    static extern int SetWindowSubclass(
        void* window, delegate* unmanaged<nint, uint, nint, nint, nint, nint, nint> handler, nint id, nint data);

    [DllImport("comctl32.dll")]
    static extern nint DefSubclassProc(nint window, uint message, nint first, nint second);

    [DllImport(Raylib.NativeLibName)]
    static extern nint glfwGetCurrentContext();

    [DllImport(Raylib.NativeLibName)]
    static extern nint glfwSetMouseButtonCallback(nint window, delegate* unmanaged<nint, int, int, int, void> handler);

    [StructLayout(LayoutKind.Explicit)]
    struct X11ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }
}
