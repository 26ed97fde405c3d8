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
    const string ObjectiveC = "/usr/lib/libobjc.dylib";

    static readonly Queue<ButtonChange> changes = new();
    static readonly Dictionary<nint, MacMethod> macMethods = [];
    static readonly bool[] wasDown = new bool[2];
    static nint nextHandler;

    /// <summary>False where the system's events cannot be watched: there the library's latest state has to do.</summary>
    public static bool SeesEvents { get; set; }

    public static bool TryTake(out ButtonChange change) => SeesEvents ? changes.TryDequeue(out change) : TryPoll(out change);

    public static void Start()
    {
        changes.Clear();
        Array.Clear(wasDown);

        try
        {
            SeesEvents = OperatingSystem.IsWindows() ? WatchWindows() : OperatingSystem.IsMacOS() ? WatchMac() : WatchX11();
        }
        catch (EntryPointNotFoundException)
        {
            // Windows may have its two functions only for a program with our manifest, which "dotnet Nookery.Desktop.dll" is not.
            SeesEvents = false;
        }
    }

    static bool TryPoll(out ButtonChange change)
    {
        for (var button = MouseButton.Left; button <= MouseButton.Right; button++)
        {
            ref var was = ref wasDown[(int)button];
            if (Raylib.IsMouseButtonDown(button) == was)
                continue;

            change = new(button, was = !was, Raylib.GetMousePosition());
            return true;
        }

        change = default;
        return false;
    }

    static bool WatchX11()
    {
        // One converter serves both kinds of event.
        nextHandler = XESetWireToEvent(SystemScreen.X11Display, X11Press, &OnX11Event);
        XESetWireToEvent(SystemScreen.X11Display, X11Release, &OnX11Event);
        return true;
    }

    static bool WatchWindows() => SetWindowSubclass(Raylib.GetWindowHandle(), &OnWindowsMessage, 1, 0) != 0;

    static bool WatchMac()
    {
        // The view's class outlives its window, and a second change would make our method call itself.
        if (macMethods.Count > 0)
            return true;

        var view = objc_getClass("GLFWContentView");
        (nint Selector, MouseButton Button, bool IsDown)[] wanted =
        [
            (sel_registerName("mouseDown:"), MouseButton.Left, true),
            (sel_registerName("mouseUp:"), MouseButton.Left, false),
            (sel_registerName("rightMouseDown:"), MouseButton.Right, true),
            (sel_registerName("rightMouseUp:"), MouseButton.Right, false),
        ];
        if (view == 0 || wanted.Any(one => class_getInstanceMethod(view, one.Selector) == 0))
            return false;

        foreach (var (selector, button, isDown) in wanted)
        {
            var next = method_setImplementation(class_getInstanceMethod(view, selector), &OnMacButton);
            macMethods[selector] = new(button, isDown, next);
        }

        return true;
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
    static void OnMacButton(nint view, nint selector, nint e)
    {
        var method = macMethods[selector];
        ((delegate* unmanaged<nint, nint, nint, void>)method.Next)(view, selector, e);

        // The library may not know the point yet: it hears of no moves while another window is in front.
        var point = objc_msgSend(e, sel_registerName("locationInWindow"));
        changes.Enqueue(new(method.Button, method.IsDown, new((float)point.X, Raylib.GetScreenHeight() - (float)point.Y)));
    }

    [DllImport("libX11.so.6")]
    static extern nint XESetWireToEvent(nint display, int type, delegate* unmanaged<nint, X11ButtonEvent*, void*, int> convert);

    [DllImport("comctl32.dll")]
    static extern int SetWindowSubclass(
        void* window, delegate* unmanaged<nint, uint, nint, nint, nint, nint, nint> handler, nint id, nint data);

    [DllImport("comctl32.dll")]
    static extern nint DefSubclassProc(nint window, uint message, nint first, nint second);

    [DllImport(ObjectiveC)]
    static extern nint objc_getClass(string name);

    [DllImport(ObjectiveC)]
    static extern nint sel_registerName(string name);

    [DllImport(ObjectiveC)]
    static extern nint class_getInstanceMethod(nint type, nint selector);

    [DllImport(ObjectiveC)]
    static extern nint method_setImplementation(nint method, delegate* unmanaged<nint, nint, nint, void> implementation);

    [DllImport(ObjectiveC)]
    static extern MacPoint objc_msgSend(nint target, nint selector);

    /// <summary>A method of the view that ours has taken the place of, and calls on.</summary>
    readonly record struct MacMethod(MouseButton Button, bool IsDown, nint Next);

    /// <summary>Counted from the lower left.</summary>
    readonly record struct MacPoint(double X, double Y);

    [StructLayout(LayoutKind.Explicit)]
    struct X11ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }
}
