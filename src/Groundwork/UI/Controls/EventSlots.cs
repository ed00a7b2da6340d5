namespace Groundwork;

/// <summary>The listeners of an event. Those from the layout are permanent; those added by code can be removed together.</summary>
public class EventSlots : LayoutEvent
{
    readonly Listeners<Action> listeners = new();

    public int Count => CallCount + listeners.All.Length;
    public void AddPermanent(Action listener) => listeners.AddPermanent(listener);
    public void Add(Action listener) => listeners.Add(listener);
    public void Remove(Action listener) => listeners.Remove(listener);
    public void RemoveAll() => listeners.RemoveAll();

    public void Raise()
    {
        if (CallCount > 0) RunCalls(null);
        foreach (var one in listeners.All) one();
    }
}

/// <inheritdoc cref="EventSlots"/>
public class EventSlots<T> : LayoutEvent
{
    readonly Listeners<Action<T>> listeners = new();

    public int Count => CallCount + listeners.All.Length;
    public void Add(Action<T> listener) => listeners.Add(listener);
    public void Remove(Action<T> listener) => listeners.Remove(listener);
    public void RemoveAll() => listeners.RemoveAll();

    public void Raise(T value)
    {
        if (CallCount > 0) RunCalls(value);
        foreach (var one in listeners.All) one(value);
    }
}

/// <summary>
/// The array is replaced on every change, so that listeners can be changed while the event is raised. Raising it allocates no memory.
/// </summary>
sealed class Listeners<T> where T : Delegate
{
    T[] stored = [], added = [];

    internal T[] All { get; private set; } = [];

    internal void AddPermanent(T listener) => Set([.. stored, listener], added);
    internal void Add(T listener) => Set(stored, [.. added, listener]);
    internal void Remove(T listener) { if (Array.IndexOf(added, listener) is >= 0 and var at) Set(stored, [.. added[..at], .. added[(at + 1)..]]); }
    internal void RemoveAll() => Set(stored, []);
    void Set(T[] permanent, T[] removable) => (stored, added, All) = (permanent, removable, [.. permanent, .. removable]);
}
