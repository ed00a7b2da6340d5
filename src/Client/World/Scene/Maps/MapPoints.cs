// Positions on maps. They use the server's grid, which has two cells per world unit.

/// <summary>
/// An area with its own rules. The type is a value of <see cref="MapArea.E_Type"/>. From 3000 on it is a boss area, and the type also selects the
/// camera setting.
/// </summary>
public partial class mapAreaConfig : TableRow<mapAreaConfig>
{
    public int AreaID, MapID, StartPosX, StartPosY, EndPosX, EndPosY, AreaName;

    /// <summary>
    /// On the client, the area is half a metre larger on each side, and the hero is inside as soon as his body touches it. A monster that attacks him
    /// there can't be attacked.
    /// </summary>
    const int PeacefulEdge = 2;

    /// <summary>True if nobody can be attacked at this position because of this area.</summary>
    public bool IsPeacefulAt(int map, float x, float y) =>
        MapID == map && AreaName < (int)MapArea.E_Type.Boss && (AreaName & (int)GA_Hero.PeacefulAreas) != 0
        && x >= StartPosX - PeacefulEdge && x < EndPosX + PeacefulEdge && y >= StartPosY - PeacefulEdge && y < EndPosY + PeacefulEdge;
}

/// <summary>Places where heroes appear on a map. The server uses the same table.</summary>
public partial class mapbornConfig : TableRow<mapbornConfig>
{
    public int BornID, MapID, PosX, PosY, BornDiameter, Nationality;
}

/// <summary>A gate to another map.</summary>
public partial class maptransportConfig : TableRow<maptransportConfig>
{
    public int TransportID, OriginalMapID, OriginalPosX, OriginalPosY;
    /// <summary>In world units.</summary>
    public int TransportDiameter;
    public int TargetMapID;
    /// <summary>Effect at the gate; 0 if there is none.</summary>
    public int PerformID;
    /// <summary>1: moves the hero to another map. 2: opens the world map.</summary>
    public int TransportType;
    public int OutPosX, OutPosY;
}

/// <summary>An entry of the local map's list: a hunting ground or an NPC to talk to.</summary>
public partial class MapEventPointConfig : TableRow<MapEventPointConfig>
{
    public int Key, DataMapID, LineId, NPCID, IsShowInfo, ShowInMipMap, Colour;
    public string NpcDescription;
    public int LowLV, HighestLV, Defense;
    public string Drop1, Drop2, EXP;
}

/// <summary>The area where a monster lives.</summary>
public partial class MonsterRefreshPointConfig : TableRow<MonsterRefreshPointConfig>
{
    public int NPCID, MapId;
    public Vector3 Position;
    public int scope, turned;
}

/// <summary>NPCs that always stand at the same place.</summary>
public partial class mapnpcConfig : TableRow<mapnpcConfig>, IConfigPostProcess
{
    const int TalkingNpcType = 0;

    public int RefreshID, NPCID;
    public string NPCName;
    public int NPCType, NPCLv, MapID, Unknow1, Unknow2;
    /// <summary>Position and areas of the NPC, as bytes in hexadecimal. The position comes first.</summary>
    public string HexPosNPCRefreshAreaChaseArea;
    public int PerRefreshNum, RefreshNum, NPCFace, Unknow3, RefreshTime, Unknow4, Unknow5, Unknow6, Unknow7, NPCRoute, StayMinTime, StayMaxTime,
        RefreshMark,
        Unknow9;

    /// <summary>Positions of the NPCs for talking, by map and NPC id, in world coordinates.</summary>
    static readonly Dictionary<int, Dictionary<int, Vector3>> mapNpcIDict = [];

    public void OnConfigParseCompleted()
    {
        if (!mapNpcIDict.TryGetValue(MapID, out var positions)) positions = mapNpcIDict[MapID] = [];
        var place = GAStaticDefine.GetClientPostionFromHex(HexPosNPCRefreshAreaChaseArea);
        if (NPCType == TalkingNpcType) positions.TryAdd(NPCID, new(place.X, 0, place.Y));
    }

    /// <summary>Returns null if the map has no such NPCs.</summary>
    public static Dictionary<int, Vector3>? GetNpcList(int mapID) => mapNpcIDict.GetValueOrDefault(mapID);
}
