using System.Runtime.InteropServices;

namespace Nookery.Desktop;

/// <summary>Speaks to whoever started the program: in the terminal and, as most players on Windows have none, in a message box.</summary>
static class Terminal
{
    /// <summary>Has to come before anything is printed: Windows gives a program with a window no terminal unless it asks.</summary>
    public static void Join()
    {
        const uint OfParent = uint.MaxValue;

        if (OperatingSystem.IsWindows())
            _ = AttachConsole(OfParent);
    }

    /// <summary>Tells the player why the program ends now, and returns when that has been read.</summary>
    public static void SayLast(string words)
    {
        Console.Error.WriteLine(words);
        if (OperatingSystem.IsWindows())
            _ = MessageBoxW(0, words, "Nookery", 0);
    }

    [DllImport("kernel32.dll")]
    static extern int AttachConsole(uint process);

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, uint kind);
}
