// Which models belong to whom, and which may leave the memory with their map.
public partial class GAMgr
{
    /// <summary>Names of models by NPC, put together once.</summary>
    public static readonly Dictionary<int, string> s_NpcID2Assetname = [], s_NpcID2BundleName = [];
    /// <summary>Templates of those who live on this map only.</summary>
    public static readonly List<TreeObject> needDestroyPrefabList = [];

    public void AddNeedDestroyPrefab(TreeObject? model)
    {
        if (model.Live() is { } template && !needDestroyPrefabList.Contains(template)) needDestroyPrefabList.Add(template);
    }

    public void RemoveNeedDestroyPrefab(TreeObject? model) { if (model is not null) needDestroyPrefabList.Remove(model); }

    static void ReleaseModels()
    {
        foreach (var template in needDestroyPrefabList.ToArray()) GameObjectPoolManager.Instance.Release(template.Live());
        needDestroyPrefabList.Clear();
    }
}
