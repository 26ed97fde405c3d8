using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Nookery.Desktop.Tests;

/// <summary>Two things that .NET does not do by itself.</summary>
static class Posix
{
    /// <summary>Asks a process to end, where <see cref="Process.Kill()"/> would leave it no time to tidy up.</summary>
    public static void Terminate(Process process)
    {
        if (!process.HasExited)
            _ = kill(process.Id, 15);
    }

    /// <summary>Sets a variable so that native libraries see it too.</summary>
    public static void SetVariable(string name, string value)
    {
        Environment.SetEnvironmentVariable(name, value);
        _ = setenv(name, value, 1);
    }

    [DllImport("libc")]
    static extern int kill(int process, int signal);

    [DllImport("libc")]
    static extern int setenv(string name, string value, int overwrite);
}
