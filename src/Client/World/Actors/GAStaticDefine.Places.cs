using System.Globalization;

/// <summary>Location of an NPC: position as x and z, facing, and the radius of the area in which it may be.</summary>
public record struct NPCLocation(int mapId, int face, Vector2 position, float scope);

// Finds the locations of NPCs and monsters on all maps.
public static partial class GAStaticDefine
{
    const float CellSize = 0.5f;

    static List<mapnpcConfig>? s_MapNpcConfigs;
    /// <summary>Locations by NPC id and map id. If any map will do, the first one is used.</summary>
    static readonly Dictionary<int, OrderedDictionary<int, NPCLocation>> mapNpcPositions = [];

    public static bool TryGetMapNPCLocation(int npcId, out NPCLocation location) => TryGetMapNPCLocation(npcId, 0, out location);

    /// <param name="mapId">0 for any map. A monster with a spawn point of its own is found whatever map was requested.</param>
    public static bool TryGetMapNPCLocation(int npcId, int mapId, out NPCLocation location)
    {
        if (mapNpcPositions.TryGetValue(npcId, out var known) && (mapId == 0 ? known.Count > 0 : known.ContainsKey(mapId)))
        {
            location = mapId == 0 ? known.GetAt(0).Value : known[mapId];
            return true;
        }
        if (FindLocation(npcId, mapId) is not { } found) { location = default; return false; }
        location = found;
        (known ?? (mapNpcPositions[npcId] = []))[found.mapId] = found;
        return true;
    }

    static NPCLocation? FindLocation(int npcId, int mapId)
    {
        if (MonsterRefreshPointConfig.Get(npcId) is { } spawnRow)
            return new(spawnRow.MapId, spawnRow.turned, new Vector2(spawnRow.Position.X, spawnRow.Position.Y) * CellSize, spawnRow.scope * CellSize);
        if (s_MapNpcConfigs is null && mapnpcConfig.inited) s_MapNpcConfigs = mapnpcConfig.GetValues();
        return s_MapNpcConfigs?.Find(row => row.NPCID == npcId && (mapId == 0 || row.MapID == mapId)) is { } config
            ? new(config.MapID, config.NPCFace, GetClientPostionFromHex(config.HexPosNPCRefreshAreaChaseArea), 1) : null;
    }

    public static int GetMapIdByNpcId(int npcId) => TryGetMapNPCLocation(npcId, out var location) ? location.mapId : 0;

    /// <summary>Reads two little-endian 32-bit numbers: "10 00 00 00 20 00 00 00" is the position (8, 16). Any other text gives (0, 0).</summary>
    public static Vector2 GetClientPostionFromHex(string? hex)
    {
        var bytes = (hex ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return bytes.Length >= 8 && ReadInt(0) is { } x && ReadInt(4) is { } y ? new Vector2(x, y) * CellSize : default;

        int? ReadInt(int offset) =>
            int.TryParse(bytes[offset + 3] + bytes[offset + 2] + bytes[offset + 1] + bytes[offset], NumberStyles.HexNumber,
            CultureInfo.InvariantCulture,
                out int number) ? number : null;
    }
}
