using Vexal.UI;

/// <summary>
/// A map has up to three ids. The map id is the loaded scene's. The data map id gives the rules, which several maps can share. The line id is a
/// copy or level of a dungeon. For an open map, the map id and the data map id are the same.
/// </summary>
public static partial class MapUtility
{
    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    static MapConfig? GetConfig(int mapId)
    {
        var row = MapConfig.Get(mapId);
        // The map is 0 until a hero is in the world.
        if (row is null && mapId != 0) DebugEx.LogErrorFormat("错误的地图id：{0}", mapId);
        return row;
    }

    public static bool IsDungeon(int mapId) => GetConfig(mapId) is { MapFBType: not 0 };
    [PublicApi]
    public static bool IsCrossServerMap(int mapId) =>
        GetDataMapId(mapId) is var map && (map == MapIds.Duel || DungeonScreenConfig.GetOrDefault(map).IsCrossServer != 0);

    /// <summary>The map id for a dungeon's line. Open maps return their own id.</summary>
    public static int GetMapId(int dataMapId, int lineId) =>
        Dungeons.GetDungeonId(dataMapId, lineId) is not 0 and var dungeon && DungeonConfig.Get(dungeon) is { } row ? row.MapID : dataMapId;

    /// <summary>The data map id, which gives the rules.</summary>
    public static int GetDataMapId(int mapId) => GetConfig(mapId) switch
    {
        null => 0,
        { MapFBType: 0 } => mapId,
        _ => Dungeons.GetDataMapIdByMapId(mapId),
    };
    public static int GetDataMapId() => GetDataMapId(Hero.MapID);

    public static int GetLineId(int mapId, int lineId) =>
        GetConfig(mapId) is { MapFBType: not 0 } && mapId is not (MapIds.DemonJar or MapIds.SoloDemonJar) ? lineId : 0;
    public static int GetLineId() => GetLineId(Hero.MapID, Hero.dungeonLineId);

    /// <summary>Id in <see cref="MapResourcesConfig"/> for this line; 1 if there is none.</summary>
    public static int GetMapResourceId(int mapId, int lineId) => MapResourcesConfig.GetConfig(GetDataMapId(mapId), lineId)?.ID ?? 1;
}
