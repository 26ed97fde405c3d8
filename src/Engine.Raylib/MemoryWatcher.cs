namespace Nookery.Engine.Windowing;

/// <summary>Notices when the machine runs short of memory, by the mark at which the garbage collector calls its load high.</summary>
sealed class MemoryWatcher
{
    int collections;
    bool isScarce;

    /// <summary>True once for each shortage.</summary>
    public bool HasBecomeScarce()
    {
        // The load is measured only at a collection, and asking for it makes garbage.
        if (GC.CollectionCount(0) == collections)
            return false;

        var (wasScarce, memory) = (isScarce, GC.GetGCMemoryInfo());
        (collections, isScarce) = (GC.CollectionCount(0), memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes);
        return isScarce && !wasScarce;
    }
}
