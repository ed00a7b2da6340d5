namespace Vexal.UI;

// Who is to be found on which map, and where the hero had best fight by himself.
public partial class MapModel
{
    /// <summary>Kinds of those who always stand at the same place.</summary>
    const int Talks = 0, IsCollected = 9;
    const int LinesOfMap = 100;

    readonly Dictionary<int, List<int>> localMapEventPoints = [];
    readonly Dictionary<int, List<string>> mapFunctionNPCsToRefreshID = [], mapCollectNPCsToRefreshID = [];
    /// <summary>Hunting grounds of all maps, the easiest first.</summary>
    readonly List<MapEventPointConfig> sortedHangUpPoints = [];

    void BuildPoints()
    {
        foreach (var point in MapEventPointConfig.GetValues())
        {
            localMapEventPoints.At(point.DataMapID * LinesOfMap + point.LineId).Add(point.Key);
            if (point.IsShowInfo == 1 && GeneralDefine.autoOnHookMap.Contains(MapUtility.GetMapId(point.DataMapID, point.LineId))) sortedHangUpPoints.Add(point);
        }
        sortedHangUpPoints.Sort(static (one, other) => one.LowLV.CompareTo(other.LowLV));
        foreach (var npc in mapnpcConfig.GetValues())
            if (npc.NPCID != 0 && npc.NPCType is Talks or IsCollected)
                (npc.NPCType == Talks ? mapFunctionNPCsToRefreshID : mapCollectNPCsToRefreshID).At(npc.MapID).Add($"{npc.RefreshID}");
    }

    /// <summary>Those of the line, else those of all lines; not to be changed.</summary>
    public List<int>? GetMapEventPoints(int dataMapId, int lineId) =>
        localMapEventPoints.GetValueOrDefault(dataMapId * LinesOfMap + lineId) ?? localMapEventPoints.GetValueOrDefault(dataMapId * LinesOfMap);

    public List<string>? GetMapNPCRefreshIds(int mapId) => mapFunctionNPCsToRefreshID.GetValueOrDefault(mapId);
    [Spare] public List<string>? GetMapCollectNPCRefreshIds(int mapId) => mapCollectNPCsToRefreshID.GetValueOrDefault(mapId);

    /// <summary>The best hunting ground of one map; 0 where there is none.</summary>
    public int GetRecommendHangPoint(int dataMapId, int lineId) =>
        Recommend([.. from key in GetMapEventPoints(dataMapId, lineId) ?? [] let point = MapEventPointConfig.Get(key)
            where point is { IsShowInfo: not 0 } orderby point.LowLV select point]);

    /// <summary>The best one of all maps that are open to the hero.</summary>
    public int GetRecommendHangPoint() => Recommend(sortedHangUpPoints.FindAll(point => IsMapUnlocked(MapUtility.GetMapId(point.DataMapID, point.LineId))));

    /// <summary>A little above the hero's level if he can bear the blows there, else what he can bear.</summary>
    static int Recommend(List<MapEventPointConfig> points)
    {
        if (points.Count == 0) return 0;
        int at = Math.Max(0, points.FindLastIndex(point => point.LowLV <= Data.baseData.LV)), last = Math.Max(0, at - 1);
        for (int i = Math.Min(at + 1, points.Count - 1); i > last; i--) if (points[i].Defense <= Data.extersion.DEF) return points[i].Key;
        return points[last].Key;
    }
}
