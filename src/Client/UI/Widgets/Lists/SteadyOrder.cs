/// <summary>
/// Many lists sort their rows by what can be claimed. While the player looks at such a list, its rows stay where they are, so that his next press
/// doesn't hit another row than the one that he means.
/// </summary>
static class SteadyOrder
{
    /// <param name="shown">The keys of the rows as they are now on the screen; none if the list is opened anew.</param>
    /// <returns>The rows in their new order, except that those that are on the screen already keep their order among themselves.</returns>
    internal static List<T> Keep<T, TKey>(IEnumerable<TKey> shown, IEnumerable<T> sorted, Func<T, TKey> getKey) where TKey : notnull
    {
        var places = shown.Distinct().Index().ToDictionary(static one => one.Item, static one => one.Index);
        List<T> rows = [.. sorted];
        Queue<T> known = new(rows.Where(row => places.ContainsKey(getKey(row))).OrderBy(row => places[getKey(row)]));
        return rows.ConvertAll(row => places.ContainsKey(getKey(row)) ? known.Dequeue() : row);
    }
}
