/// <summary>A small pool for the rows of a list. It changes neither the parent nor the active state of its objects.</summary>
public class GameObjectPool(TreeObject prefab)
{
    readonly List<TreeObject> m_FreeList = [], m_ActiveList = [];
    readonly string name = prefab.Name;
    TreeObject? m_Prefab = prefab;

    public TreeObject? Request()
    {
        TreeObject? go;
        if (m_FreeList.Count > 0)
        {
            go = m_FreeList[0];
            m_FreeList.RemoveAt(0);
        }
        else
        {
            go = m_Prefab?.Copy();
            if (go is null) return null;
            go.Name = name;
        }
        m_ActiveList.Add(go);
        return go;
    }

    /// <summary>An object that was already released is ignored, otherwise two requests would get the same one.</summary>
    public void Release(TreeObject go)
    {
        if (m_FreeList.Contains(go)) return;
        if (!m_ActiveList.Remove(go)) DebugEx.LogWarningFormat("所回收的go对象 {0} 并不是从池里取得的...", go.Name);
        m_FreeList.Add(go);
    }

    public void Clear()
    {
        foreach (var go in m_FreeList.Concat(m_ActiveList)) go.Destroy();
        m_FreeList.Clear();
        m_ActiveList.Clear();
    }

    public void Destroy()
    {
        Clear();
        m_Prefab = null;
    }
}
