/// <summary>
/// Base of all events: an immutable list of listeners, which is replaced when it changes, so that any thread may add or remove listeners.
/// </summary>
public abstract class ListenerList<TListener> where TListener : Delegate
{
    protected TListener? bizEvent;

    internal void Add(TListener? listener) => ReplaceList(listener, Delegate.Combine);
    internal void Remove(TListener? listener) => ReplaceList(listener, Delegate.Remove);
    public void Dispose() => Volatile.Write(ref bizEvent, null);

    // Retries if another thread has replaced the list in the meantime.
    void ReplaceList(TListener? listener, Func<Delegate?, Delegate?, Delegate?> change)
    {
        TListener? seen;
        do seen = Volatile.Read(ref bizEvent);
        while (!ReferenceEquals(Interlocked.CompareExchange(ref bizEvent, (TListener?)change(seen, listener), seen), seen));
    }
}

/// <summary>An event as an object, for use in a field: <c>moved += listener</c>.</summary>
public class BizEvent : ListenerList<Action>
{
    public void Invoke() => Volatile.Read(ref bizEvent)?.Invoke();
    public static BizEvent? operator +(BizEvent? one, Action? listener) { one?.Add(listener); return one; }
    public static BizEvent? operator -(BizEvent? one, Action? listener) { one?.Remove(listener); return one; }
}

/// <inheritdoc cref="BizEvent"/>
public class BizEvent<T> : ListenerList<Action<T>>
{
    public void Invoke(T value) => Volatile.Read(ref bizEvent)?.Invoke(value);
    public static BizEvent<T>? operator +(BizEvent<T>? one, Action<T>? listener) { one?.Add(listener); return one; }
    public static BizEvent<T>? operator -(BizEvent<T>? one, Action<T>? listener) { one?.Remove(listener); return one; }
}

/// <inheritdoc cref="BizEvent"/>
public class BizEvent<T, U> : ListenerList<Action<T, U>>
{
    public void Invoke(T first, U second) => Volatile.Read(ref bizEvent)?.Invoke(first, second);
    public static BizEvent<T, U>? operator +(BizEvent<T, U>? one, Action<T, U>? listener) { one?.Add(listener); return one; }
    public static BizEvent<T, U>? operator -(BizEvent<T, U>? one, Action<T, U>? listener) { one?.Remove(listener); return one; }
}

/// <inheritdoc cref="BizEvent"/>
public class BizEvent<T, U, V> : ListenerList<Action<T, U, V>>
{
    public void Invoke(T first, U second, V third) => Volatile.Read(ref bizEvent)?.Invoke(first, second, third);
    public static BizEvent<T, U, V>? operator +(BizEvent<T, U, V>? one, Action<T, U, V>? listener) { one?.Add(listener); return one; }
    public static BizEvent<T, U, V>? operator -(BizEvent<T, U, V>? one, Action<T, U, V>? listener) { one?.Remove(listener); return one; }
}
