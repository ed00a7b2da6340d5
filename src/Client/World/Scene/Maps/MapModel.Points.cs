namespace Vexal.UI;

// Which NPCs are on each map, and the recommended hunting grounds.
public partial class MapModel
{
    /// <summary>NPC types that always stand at the same place: those for talking, and objects that can be gathered.</summary>
    const int TalkType = 0, CollectType = 9;
    const int LineFactor = 100;

    readonly Dictionary<int, List<int>> localMapEventPoints = [];
    readonly Dictionary<int, List<string>> mapFunctionNPCsToRefreshID = [], mapCollectNPCsToRefreshID = [];
    /// <summary>Hunting grounds of all maps, sorted by level.</summary>
    readonly List<MapEventPointConfig> sortedHangUpPoints = [];

    void BuildPoints()
    {
        foreach (var point in MapEventPointConfig.GetValues())
        {
            localMapEventPoints.GetOrAdd(point.DataMapID * LineFactor + point.LineId).Add(point.Key);
            if (point.IsShowInfo == 1 && GeneralDefine.autoOnHookMap.Contains(MapUtility.GetMapId(point.DataMapID, point.LineId)))
                sortedHangUpPoints.Add(point);
        }
        sortedHangUpPoints.Sort(static (one, other) => one.LowLV.CompareTo(other.LowLV));
        foreach (var npc in mapnpcConfig.GetValues())
            if (npc.NPCID != 0 && npc.NPCType is TalkType or CollectType)
                (npc.NPCType == TalkType ? mapFunctionNPCsToRefreshID : mapCollectNPCsToRefreshID).GetOrAdd(npc.MapID).Add($"{npc.RefreshID}");
    }

    /// <summary>Returns the entries of this line. If there are none, those for all lines. Don't change the list.</summary>
    public List<int>? GetMapEventPoints(int dataMapId, int lineId) =>
        localMapEventPoints.GetValueOrDefault(dataMapId * LineFactor + lineId) ?? localMapEventPoints.GetValueOrDefault(dataMapId * LineFactor);

    public List<string>? GetMapNPCRefreshIds(int mapId) => mapFunctionNPCsToRefreshID.GetValueOrDefault(mapId);
    [PublicApi] public List<string>? GetMapCollectNPCRefreshIds(int mapId) => mapCollectNPCsToRefreshID.GetValueOrDefault(mapId);

    /// <summary>The recommended hunting ground of a map; 0 if it has none.</summary>
    public int GetRecommendHangPoint(int dataMapId, int lineId) =>
        Recommend([.. from key in GetMapEventPoints(dataMapId, lineId) ?? [] let point = MapEventPointConfig.Get(key)
            where point is { IsShowInfo: not 0 } orderby point.LowLV select point]);

    /// <summary>The recommended hunting ground among all unlocked maps: common monsters, at most slightly above the hero's level.</summary>
    public int GetRecommendHangPoint()
    {
        // Heavier monsters are strong and live alone. The hero would spend most of his time waiting for them.
        const float commonWeight = 1;
        const int maxLevelsAbove = 3;
        var points = sortedHangUpPoints.FindAll(point => IsMapUnlocked(MapUtility.GetMapId(point.DataMapID, point.LineId)));
        var commonMonsters = points.FindAll(static point => NPCConfig.Get(point.NPCID) is { IsBoss: 0, weight: <= commonWeight } npc
            && npc.NPCLV <= Data.baseData.LV + maxLevelsAbove);
        return Recommend(commonMonsters.Count > 0 ? commonMonsters : points);
    }

    /// <summary>
    /// Prefers a ground slightly above the hero's level if his defence is high enough for it. Otherwise takes one that his defence allows.
    /// </summary>
    static int Recommend(List<MapEventPointConfig> points)
    {
        if (points.Count == 0) return 0;
        int index = Math.Max(0, points.FindLastIndex(point => point.LowLV <= Data.baseData.LV)), last = Math.Max(0, index - 1);
        for (int i = Math.Min(index + 1, points.Count - 1); i > last; i--) if (points[i].Defense <= Data.extersion.DEF) return points[i].Key;
        return points[last].Key;
    }
}
