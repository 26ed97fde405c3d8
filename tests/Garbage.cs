namespace Nookery;

/// <summary>Measures what some work allocates.</summary>
static class Garbage
{
    /// <summary>
    /// The least of three rounds. Real garbage shows in each of them, whereas a collection that another thread has caused
    /// charges this one for the unused rest of its buffer once.
    /// </summary>
    public static long Of(Action work)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 3 && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
