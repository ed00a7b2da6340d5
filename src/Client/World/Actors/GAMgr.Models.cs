// Which models belong to whom, and which may leave the memory with their map.
public partial class GAMgr
{
    /// <summary>Names of models by NPC, put together once.</summary>
    public static readonly Dictionary<int, string> s_NpcID2Assetname = [], s_NpcID2BundleName = [];
    /// <summary>Templates of those who live on this map only.</summary>
    public static readonly List<TreeObject> needDestroyPrefabList = [];
}
