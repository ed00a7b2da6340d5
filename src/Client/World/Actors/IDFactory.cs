/// <summary>Creates unique ids and reuses released ones.</summary>
public class IDFactory
{
    readonly Stack<uint> m_Pool = [];
    readonly uint m_InitSeed;
    uint m_idSeed;

    /// <param name="seed">The first id is one higher.</param>
    public IDFactory(uint seed) => m_idSeed = m_InitSeed = seed;

    public uint Request() => m_Pool.TryPop(out uint free) ? free : ++m_idSeed;

    public void Release(uint id)
    {
        if (m_Pool.Contains(id)) DebugEx.LogWarningFormat("释放ID: {0} 的时候检测池中已存在此id", id); else m_Pool.Push(id);
    }

    public void Clear()
    {
        m_idSeed = m_InitSeed;
        m_Pool.Clear();
    }
}
