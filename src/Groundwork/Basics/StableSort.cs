namespace Groundwork;

/// <summary>
/// A sort that keeps the order of equal elements and never throws, even if the comparison isn't consistent: two elements only change places if
/// comparing them both ways gives the same order.
/// </summary>
public static class StableSort
{
    public static void SortStably<T>(this List<T> list, Comparison<T> compare)
    {
        var sorted = list.ToArray();
        SortStably(sorted, compare);
        for (int i = 0; i < sorted.Length; i++) list[i] = sorted[i];
    }

    public static void SortStably<T>(this List<T> list, IComparer<T>? comparer = null) => SortStably(list, (comparer ?? Comparer<T>.Default).Compare);

    public static void SortStably<T>(this T[] items, Comparison<T> compare)
    {
        var (from, to) = (items, new T[items.Length]);
        for (int width = 1; width < items.Length; width *= 2)
        {
            for (int start = 0; start < items.Length; start += 2 * width)
                Merge(from, to, start, Math.Min(start + width, items.Length), Math.Min(start + 2 * width, items.Length), compare);
            (from, to) = (to, from);
        }
        if (from != items) from.CopyTo(items, 0);
    }

    static void Merge<T>(T[] from, T[] to, int left, int middle, int end, Comparison<T> compare)
    {
        int right = middle;
        for (int at = left; at < end; at++)
            to[at] = left < middle && (right == end || !IsAfter(from[left], from[right], compare)) ? from[left++] : from[right++];
    }

    static bool IsAfter<T>(T first, T second, Comparison<T> compare) => compare(first, second) > 0 && compare(second, first) < 0;
}
