namespace Nookery.Game.master;

/// <summary>Answers whether the first goes before the second.</summary>
public delegate bool DelegateBool<in T>(T first, T second);

/// <summary>A way to sort a list in place.</summary>
public interface ISort<T>
{
    void Sort(IList<T> list, DelegateBool<T> condition);
}

/// <summary>Sorts by a yes-or-no order, which unlike a comparison may be "or equal". Not stable.</summary>
public class QuickSort<T> : ISort<T>
{
    public virtual void Sort(IList<T> list, DelegateBool<T> condition) => quickSort(list, 0, list.Count - 1, condition);

    static void quickSort(IList<T> list, int low, int high, DelegateBool<T> condition)
    {
        if (low >= high)
            return;

        var pivot = partition(list, low, high, condition);
        quickSort(list, low, pivot - 1, condition);
        quickSort(list, pivot + 1, high, condition);
    }

    static int partition(IList<T> list, int low, int high, DelegateBool<T> condition)
    {
        var place = low;
        for (var i = low; i < high; i++)
        {
            if (condition(list[i], list[high]))
                list.Swap(place++, i);
        }

        list.Swap(place, high);
        return place;
    }
}

/// <summary>Sorts with the chosen method.</summary>
public static class SortCtrl
{
    public enum ESortType { QuickSort }

    public static void Sort<T>(IList<T> list, DelegateBool<T> condition, ESortType type = ESortType.QuickSort)
    {
        if (type == ESortType.QuickSort)
            new QuickSort<T>().Sort(list, condition);
    }
}
