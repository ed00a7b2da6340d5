/// <summary>Scene, pictures and music of a map, for all its lines or for one.</summary>
public partial class MapResourcesConfig : TableRow<MapResourcesConfig>
{
    public int ID, DataID, LineID;
    public string Name, BigMap;
    /// <summary>Size of the ground in x and z, and the width of an edge around it that the map shows as well.</summary>
    public Vector3 MapScale;
    /// <summary>Size of a unit on the local map. If the whole ground is as wide as the map's frame, the gates at its edges are never cut.</summary>
    public float MapShowScale;
    public string MapResources;
    /// <summary>Offset between the server's map coordinates and the scene.</summary>
    public Vector3 MapOffset;
    public int[] Effect;
    public int Music, ShowBOSSTime;

    /// <summary>The part of the scene that the map shows, in x and z.</summary>
    public Extent ShownGround => new(-MapScale.Z, -MapScale.Z, MapScale.X + 2 * MapScale.Z, MapScale.Y + 2 * MapScale.Z);

    const int LineFactor = 1000;
    static Dictionary<int, int>? mapResourcesIdDictionary;

    /// <summary>Returns the row for this line. If there is none, the row for all lines.</summary>
    public static MapResourcesConfig? GetConfig(int dataMapId, int lineId)
    {
        ParseConfig();
        int map = dataMapId * LineFactor;
        return mapResourcesIdDictionary!.TryGetValue(map + lineId, out int id) || mapResourcesIdDictionary.TryGetValue(map, out id) ? Get(id) : null;
    }

    public static void ParseConfig()
    {
        if (mapResourcesIdDictionary is not null) return;
        var ids = new Dictionary<int, int>();
        foreach (var row in GetValues()) ids[row.DataID * LineFactor + row.LineID] = row.ID;
        mapResourcesIdDictionary = ids;
    }
}
