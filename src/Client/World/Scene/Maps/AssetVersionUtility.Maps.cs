public static partial class AssetVersionUtility
{
    /// <summary>True if the files of the map's scene and of the models in its boss entrance are on this device.</summary>
    public static bool IsSceneAssetValid(int mapId, int lineId)
    {
        const int FirstDownloaded = 100;
        if (mapId < FirstDownloaded) return true;
        int dataMapId = MapUtility.GetDataMapId(mapId), line = MapUtility.GetLineId(mapId, lineId);
        if (MapResourcesConfig.GetConfig(dataMapId, line) is not { } map || !IsAssetValid("maps/" + map.MapResources.ToLowerInvariant()))
            return false;
        if (dataMapId == MapIds.Village || !ActorShowConfig.GetActoreShowConfigByMapIdAndLineId(dataMapId, line, out var show)) return true;
        return show.showNpcs.All(id => id == 1 || NPCConfig.Get(id) is not { } npc || IsAssetValid("mob/prefab_race_" + npc.MODE.ToLowerInvariant()));
    }
}
