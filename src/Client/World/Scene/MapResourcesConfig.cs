/// <summary>What a map looks and sounds like, on all lines or on one.</summary>
public partial class MapResourcesConfig : TableRow<MapResourcesConfig>
{
    public int ID, DataID, LineID;
    public string Name, BigMap;
    public Vector3 MapScale;
    public float MapShowScale;
    public string MapResources;
    /// <summary>Where the server's map begins in the world.</summary>
    public Vector3 MapOffset;
    public int[] Effect;
    public int Music, ShowBOSSTime;

    const int LinesOfMap = 1000;
    static Dictionary<int, int>? mapResourcesIdDictionary;

    /// <summary>The row of the line, else the one for all lines.</summary>
    public static MapResourcesConfig? GetConfig(int dataMapId, int lineId)
    {
        ParseConfig();
        int map = dataMapId * LinesOfMap;
        return mapResourcesIdDictionary!.TryGetValue(map + lineId, out int id) || mapResourcesIdDictionary.TryGetValue(map, out id) ? Get(id) : null;
    }

    public static void ParseConfig()
    {
        if (mapResourcesIdDictionary is not null) return;
        var ids = new Dictionary<int, int>();
        foreach (var row in GetValues()) ids[row.DataID * LinesOfMap + row.LineID] = row.ID;
        mapResourcesIdDictionary = ids;
    }
}
