namespace Groundwork;

/// <summary>A list of listeners: those a layout stored stay, those added at run time can be dropped together.</summary>
public class EventSlots : StoredCalls
{
    readonly List<Action> stored = [], added = [];

    public int Count => CallCount + stored.Count + added.Count;
    public void Store(Action listener) => stored.Add(listener);
    public void Add(Action listener) => added.Add(listener);
    public void Remove(Action listener) => added.Remove(listener);
    public void RemoveAll() => added.Clear();
    public void Raise()
    {
        if (Count == 0) return;
        RunCalls(null);
        foreach (var one in (Action[])[.. stored, .. added]) one();
    }
}

/// <inheritdoc cref="EventSlots"/>
public class EventSlots<T> : StoredCalls
{
    readonly List<Action<T>> stored = [], added = [];

    public int Count => CallCount + stored.Count + added.Count;
    public void Store(Action<T> listener) => stored.Add(listener);
    public void Add(Action<T> listener) => added.Add(listener);
    public void Remove(Action<T> listener) => added.Remove(listener);
    public void RemoveAll() => added.Clear();
    public void Raise(T value)
    {
        // Most events have no listener at all, and some come every frame.
        if (Count == 0) return;
        if (CallCount > 0) RunCalls(value);
        foreach (var one in (Action<T>[])[.. stored, .. added]) one(value);
    }
}
