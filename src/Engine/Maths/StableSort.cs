namespace Nookery.Engine;

/// <summary>Sorting for short lists that are asked for in every frame and nearly always in order already.</summary>
static class StableSort
{
    /// <summary>Members with equal keys keep their order, and nothing is allocated.</summary>
    public static void SortStably<T, TKey>(this List<T> list, Func<T, TKey> keyOf) where TKey : IComparable<TKey>
    {
        for (var i = 1; i < list.Count; i++)
        {
            for (var j = i; j > 0 && keyOf(list[j]).CompareTo(keyOf(list[j - 1])) < 0; j--)
                (list[j], list[j - 1]) = (list[j - 1], list[j]);
        }
    }
}
