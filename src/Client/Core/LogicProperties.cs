/// <summary>A value with a flag that says whether it has changed since it was last fetched. A new value counts as changed.</summary>
public abstract class BaseProperty
{
    // Setters hold this lock while they write the value and the flag.
    protected readonly Lock gate = new();
    volatile bool m_Dirty = true;

    public bool dirty
    {
        get => m_Dirty;
        set { lock (gate) m_Dirty = value; }
    }
}

/// <summary>Base of all properties with a single value.</summary>
public abstract class LogicValue<T> : BaseProperty
{
    T m_Value;

    protected LogicValue(T value) => m_Value = value;

    public T value
    {
        get => m_Value;
        set
        {
            lock (gate)
            {
                if (!IsChanged(m_Value, value)) return;
                m_Value = value;
                dirty = true;
            }
        }
    }

    /// <summary>Returns the value and clears the changed flag for all readers.</summary>
    public T Fetch()
    {
        dirty = false;
        return m_Value;
    }

    protected virtual bool IsChanged(T old, T next) => !EqualityComparer<T>.Default.Equals(old, next);
}

public class LogicBool(bool value = false) : LogicValue<bool>(value);
public class LogicInt(int value = 0) : LogicValue<int>(value);
[PublicApi] public class LogicLong(long value = 0) : LogicValue<long>(value);
public class LogicString(string value = "") : LogicValue<string>(value);
[PublicApi] public class LogicInt2(Int2 value = default) : LogicValue<Int2>(value);
[PublicApi] public class LogicInt3(Int3 value = default) : LogicValue<Int3>(value);
/// <summary>Compares only the time, not the <see cref="DateTimeKind"/>.</summary>
public class LogicDateTime(DateTime value = default) : LogicValue<DateTime>(value);

[PublicApi] public class LogicFloat(float value = 0) : LogicValue<float>(value)
{
    protected override bool IsChanged(float old, float next) => old != next;
}

/// <summary>Every assignment counts as a change, even of an equal value.</summary>
public class LogicStruct<T>(T value = default) : LogicValue<T>(value) where T : struct
{
    protected override bool IsChanged(T old, T next) => true;
}

/// <summary>Every assignment counts as a change, even of an equal value.</summary>
public class LogicEnum<T> : LogicValue<T> where T : struct
{
    public LogicEnum(T value) : base(value)
    {
        if (!typeof(T).IsEnum) throw new ArgumentException("参数必须是枚举类型！");
    }

    protected override bool IsChanged(T old, T next) => true;
}

/// <summary>A list. Every call that may modify it counts as a change, even if nothing changed.</summary>
public class LogicList<T> : BaseProperty
{
    readonly List<T> collect = [];

    public T this[int index] => collect[index];
    public int Count => collect.Count;
    public bool Contains(T element) => collect.Contains(element);

    public void Add(T element) { collect.Add(element); dirty = true; }
    public void AddRange(IEnumerable<T> elements) { collect.AddRange(elements); dirty = true; }
    public void Remove(T element) { collect.Remove(element); dirty = true; }
    public void RemoveAt(int index) { collect.RemoveAt(index); dirty = true; }
    public void Clear() { collect.Clear(); dirty = true; }
    public void Sort(Comparison<T> comparison) { collect.SortStably(comparison); dirty = true; }

    /// <summary>Returns the list itself and clears the changed flag. Changes made directly to the returned list aren't noticed.</summary>
    public List<T> Fetch()
    {
        dirty = false;
        return collect;
    }
}
