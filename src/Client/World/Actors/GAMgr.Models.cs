// Model names of NPCs, and models that are unloaded with the map.
public partial class GAMgr
{
    /// <summary>Asset name and bundle name of the model, by NPC id.</summary>
    public static readonly Dictionary<int, string> s_NpcID2Assetname = [], s_NpcID2BundleName = [];
    /// <summary>Model templates that only the current map uses.</summary>
    public static readonly List<TreeObject> needDestroyPrefabList = [];

    public void AddNeedDestroyPrefab(TreeObject? model)
    {
        if (model.IfAlive() is { } template && !needDestroyPrefabList.Contains(template)) needDestroyPrefabList.Add(template);
    }

    public void RemoveNeedDestroyPrefab(TreeObject? model) { if (model is not null) needDestroyPrefabList.Remove(model); }

    static void ReleaseModels()
    {
        foreach (var template in needDestroyPrefabList.ToArray()) GameObjectPoolManager.Instance.Release(template.IfAlive());
        needDestroyPrefabList.Clear();
    }
}
