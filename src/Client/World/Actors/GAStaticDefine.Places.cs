using System.Globalization;

/// <summary>Where somebody stands: the place in the world as x and z, how he faces, and how far around it he may be.</summary>
public record struct NPCLocation(int mapId, int face, Vector2 position, float scope);

// Where people and monsters are to be found, whatever map the hero is on.
public static partial class GAStaticDefine
{
    const float Cell = 0.5f;

    static List<mapnpcConfig>? s_MapNpcConfigs;
    /// <summary>By kind and map; the first map is the answer when any will do.</summary>
    static readonly Dictionary<int, OrderedDictionary<int, NPCLocation>> mapNpcPositions = [];

    public static bool TryGetMapNPCLocation(int npcId, out NPCLocation location) => TryGetMapNPCLocation(npcId, 0, out location);

    /// <param name="mapId">0 for any map. The haunt of a monster is told whatever map was asked for.</param>
    public static bool TryGetMapNPCLocation(int npcId, int mapId, out NPCLocation location)
    {
        if (mapNpcPositions.TryGetValue(npcId, out var known) && (mapId == 0 ? known.Count > 0 : known.ContainsKey(mapId)))
        {
            location = mapId == 0 ? known.GetAt(0).Value : known[mapId];
            return true;
        }
        if (Find(npcId, mapId) is not { } found) { location = default; return false; }
        location = found;
        (known ?? (mapNpcPositions[npcId] = []))[found.mapId] = found;
        return true;
    }

    static NPCLocation? Find(int npcId, int mapId)
    {
        if (MonsterRefreshPointConfig.Get(npcId) is { } haunt)
            return new(haunt.MapId, haunt.turned, new Vector2(haunt.Position.X, haunt.Position.Y) * Cell, haunt.scope * Cell);
        if (s_MapNpcConfigs is null && mapnpcConfig.inited) s_MapNpcConfigs = mapnpcConfig.GetValues();
        return s_MapNpcConfigs?.Find(row => row.NPCID == npcId && (mapId == 0 || row.MapID == mapId)) is { } one
            ? new(one.MapID, one.NPCFace, GetClientPostionFromHex(one.HexPosNPCRefreshAreaChaseArea), 1) : null;
    }

    public static int GetMapIdByNpcId(int npcId) => TryGetMapNPCLocation(npcId, out var location) ? location.mapId : 0;

    /// <summary>Two whole numbers as bytes, the low ones first: "10 00 00 00 20 00 00 00" is the place (8, 16). Anything else is the beginning of the map.</summary>
    public static Vector2 GetClientPostionFromHex(string? hex)
    {
        var bytes = (hex ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return bytes.Length >= 8 && Number(0) is { } x && Number(4) is { } y ? new Vector2(x, y) * Cell : default;

        int? Number(int at) =>
            int.TryParse(bytes[at + 3] + bytes[at + 2] + bytes[at + 1] + bytes[at], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int number) ? number : null;
    }
}
