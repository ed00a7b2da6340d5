// What of a map is here, for those who want to travel there.
public partial class InGameDownLoad
{
    const float Whole = 0.9999f, AlmostWhole = 0.999f;

    readonly Dictionary<int, List<AssetVersion>> mapTasks = [];
    int mapId;
    Action? mapAssetDownLoadOk;

    void SortByMap()
    {
        mapTasks.Clear();
        foreach (var group in assets.GroupBy(one => PriorBundleConfig.GetAssetBelongToMap(one.GetAssetCategory(), one.fileName)))
            if (group.Key != 0) mapTasks[group.Key] = [.. group];
    }

    /// <summary>1 when all of the map is here.</summary>
    public float GetMapAssetDownLoadProgress(int mapId) =>
        mapTasks.TryGetValue(mapId, out var files) ? (float)files.Count(one => one.localValid) / files.Count : 1;

    /// <summary>Calls once, when the last file of the map has come. There is one caller at a time.</summary>
    public void RegisterMapAssetDownLoadOk(int mapId, Action? callBack)
    {
        if (GetMapAssetDownLoadProgress(mapId) < AlmostWhole) (this.mapId, mapAssetDownLoadOk) = (mapId, callBack);
    }

    public void UnRegisterMapAssetDownLoadOk() => (mapId, mapAssetDownLoadOk) = (0, null);

    void TellOfMap()
    {
        if (mapId == 0 || mapAssetDownLoadOk is not { } told || GetMapAssetDownLoadProgress(mapId) <= Whole) return;
        UnRegisterMapAssetDownLoadOk();
        told();
    }
}
