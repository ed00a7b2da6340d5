/// <summary>A pool of unused objects; the last one released is the first one reused. It never creates objects.</summary>
public class ObjectPool<T>(Action<T>? onGet = null, Action<T>? onRelease = null) where T : class
{
    readonly Stack<T> m_Inactived = [];
    readonly Action<T>? m_OnObjectGet = onGet, m_OnObjectRelease = onRelease;

    /// <summary>How many objects were added with <see cref="Add"/>.</summary>
    public int totalCount { get; private set; }
    public int inactivedCount => m_Inactived.Count;
    public int activedCount => totalCount - inactivedCount;

    public T? Get()
    {
        if (!m_Inactived.TryPop(out var element))
        {
            DebugEx.LogWarningFormat("获取池对象时，池已经为空.");
            return null;
        }
        m_OnObjectGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (m_Inactived.TryPeek(out var top) && ReferenceEquals(top, element))
        {
            DebugEx.LogWarningFormat("向池释放对象的时候发现，该对象已经被释放了.", element);
            return;
        }
        m_OnObjectRelease?.Invoke(element);
        m_Inactived.Push(element);
    }

    public void Add(T element)
    {
        m_Inactived.Push(element);
        totalCount++;
    }

    public void Clear() => m_Inactived.Clear();
}
