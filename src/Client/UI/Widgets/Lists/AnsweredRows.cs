/// <summary>
/// The rows of a list whose entries disappear when the player answers them, such as requests. An answered row stays, without its buttons, until the
/// list is opened again. Otherwise the next row would move to its place, and the player's next press would answer the wrong one.
/// </summary>
sealed class AnsweredRows<T>(Func<T, object> getKey)
{
    readonly List<(T Entry, bool IsAnswered)> rows = [];

    internal int Count => rows.Count;
    /// <summary>A reconnect can clear the list while its old rows are still drawn.</summary>
    internal (T Entry, bool IsAnswered)? Find(int row) => row < rows.Count ? rows[row] : null;
    internal void Clear() => rows.Clear();

    internal void Update(IEnumerable<T> pending)
    {
        var left = pending.ToDictionary(getKey);
        for (int i = 0; i < rows.Count; i++)
            rows[i] = left.Remove(getKey(rows[i].Entry), out var entry) ? (entry, false) : (rows[i].Entry, true);
        foreach (var entry in left.Values) rows.Add((entry, false));
    }
}
