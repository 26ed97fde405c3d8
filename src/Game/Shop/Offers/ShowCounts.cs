namespace Nookery.Game;

/// <summary>How often one pack has opened by itself, as its file keeps it.</summary>
public sealed record ShowCount<TPack>(TPack packType, int countShowInDay);

/// <summary>How often each pack of one family has opened by itself. Every change is saved at once.</summary>
sealed class ShowCounts<TPack>(List<ShowCount<TPack>>? stored, Action<List<ShowCount<TPack>>> save) where TPack : struct, Enum
{
    readonly List<ShowCount<TPack>> counts = [.. (stored ?? []).OfType<ShowCount<TPack>>()];

    public bool IsBelow(TPack pack, int limit) => limit < 1 || CountOf(pack) < limit;

    public void Add(TPack pack)
    {
        var raised = new ShowCount<TPack>(pack, CountOf(pack) + 1);
        counts.RemoveAll(count => count.packType.Equals(pack));
        counts.Add(raised);
        save(counts);
    }

    public void Clear()
    {
        if (counts.RemoveAll(_ => true) > 0)
            save(counts);
    }

    int CountOf(TPack pack) => counts.Find(count => count.packType.Equals(pack))?.countShowInDay ?? 0;
}
