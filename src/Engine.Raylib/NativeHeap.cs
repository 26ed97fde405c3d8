using System.Runtime.InteropServices;

namespace Nookery.Engine.Windowing;

/// <summary>The C library's heap, in which the picture decoder and a software driver keep their pixels.</summary>
static class NativeHeap
{
    const string Library = "libc.so.6";
    const int MapThreshold = -3;

    /// <summary>Left to itself the heap learns to keep ever larger blocks, and holds on to the pictures of rooms long left.</summary>
    public static void ReturnLargeBlocks()
    {
        if (NativeLibrary.TryLoad(Library, out var library) && NativeLibrary.TryGetExport(library, nameof(mallopt), out _))
            _ = mallopt(MapThreshold, 1 << 20);
    }

    [DllImport(Library)]
    static extern int mallopt(int option, int value);
}
