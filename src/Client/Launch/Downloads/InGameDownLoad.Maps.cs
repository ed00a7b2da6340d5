using Vexal.UI;

// Download progress of single maps, for players who want to travel there.
public partial class InGameDownLoad
{
    const float FullShare = 0.9999f, AlmostFullShare = 0.999f;

    readonly Dictionary<int, List<AssetVersion>> mapTasks = [];
    int mapId;
    Action? mapAssetDownLoadOk;

    void GroupByMap()
    {
        mapTasks.Clear();
        foreach (var group in assets.GroupBy(one => PriorBundleConfig.GetAssetBelongToMap(one.GetAssetCategory(), one.fileName)))
            if (group.Key != 0) mapTasks[group.Key] = [.. group];
    }

    /// <summary>Share of the map's files that exist on this machine; 1 if it is complete.</summary>
    public float GetMapAssetDownLoadProgress(int mapId) =>
        mapTasks.TryGetValue(mapId, out var files) ? (float)files.Count(one => one.localValid) / files.Count : 1;

    /// <summary>Calls back once when the map is complete. Only one callback can be registered at a time.</summary>
    public void RegisterMapAssetDownLoadOk(int mapId, Action? callBack)
    {
        if (GetMapAssetDownLoadProgress(mapId) < AlmostFullShare) (this.mapId, mapAssetDownLoadOk) = (mapId, callBack);
    }

    public void UnRegisterMapAssetDownLoadOk() => (mapId, mapAssetDownLoadOk) = (0, null);

    void ReportCompletedMap()
    {
        if (mapId == 0 || mapAssetDownLoadOk is not { } callback || GetMapAssetDownLoadProgress(mapId) <= FullShare) return;
        // The callback asks the player something. The dialog may already show a question that he has not answered.
        if (WindowCenter.Instance.IsOpen<PopConfirmWin>() || WindowCenter.Instance.IsWaitingToOpen(nameof(PopConfirmWin))) return;
        UnRegisterMapAssetDownLoadOk();
        callback();
    }
}
