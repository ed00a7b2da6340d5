using Vexal.UI;

/// <summary>Questions about maps by their ids. A dungeon has many lines and may share the rules of another map; an open map has neither.</summary>
public static partial class MapUtility
{
    static MapConfig? Row(int mapId)
    {
        var row = MapConfig.Get(mapId);
        if (row is null) DebugEx.LogErrorFormat("错误的地图id：{0}", mapId);
        return row;
    }

    public static bool IsDungeon(int mapId) => Row(mapId) is { MapFBType: not 0 };

    /// <summary>The map whose rules hold.</summary>
    public static int GetDataMapId(int mapId) => Row(mapId) switch
    {
        null => 0,
        { MapFBType: 0 } => mapId,
        _ => ModelCenter.Instance.GetModel<DungeonModel>().GetDataMapIdByMapId(mapId),
    };

    public static int GetLineId(int mapId, int lineId) => Row(mapId) is { MapFBType: not 0 } && mapId is not (52010 or 52020) ? lineId : 0;
}
