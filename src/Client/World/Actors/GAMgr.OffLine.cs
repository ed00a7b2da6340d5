// Offline players whom the server keeps in the world. This client plays small actions for them, so that they look alive.
public partial class GAMgr
{
    const float OffLineActionSeconds = 2;
    const int MaxOffLineActions = 4;

    readonly List<uint> m_OffLineList = [], m_CacheList = [];
    float m_UpdateOffLineInterval;

    public void AddOffLinePlayer(uint sid) { if (!m_OffLineList.Contains(sid)) m_OffLineList.Add(sid); }
    public void RemoveOffLinePlayer(uint sid) => m_OffLineList.Remove(sid);
    [PublicApi] public void ClearOffLinePlayer() => m_OffLineList.Clear();

    /// <summary>Lets a few random offline players act.</summary>
    void UpdateOffLine()
    {
        if (m_OffLineList.Count == 0 || Clocks.Real - m_UpdateOffLineInterval <= OffLineActionSeconds) return;
        m_UpdateOffLineInterval = Clocks.Real;
        m_CacheList.Clear();
        m_CacheList.AddRange(m_OffLineList);
        for (int left = Math.Min(m_CacheList.Count, MaxOffLineActions); left > 0; left--)
        {
            int chosen = Chance.Int(0, m_CacheList.Count);
            if (GetBySID(m_CacheList[chosen]) is GA_Player player) player.UpdateOffLineAction();
            m_CacheList.RemoveAt(chosen);
        }
    }
}
