// What stands where on the maps. Places are counted in the cells of the server's map, two to a unit of the world.

/// <summary>An area with rules of its own: a kind of <see cref="MapArea.E_Type"/>, or from 3000 on the den of a boss with that look of the camera.</summary>
public partial class mapAreaConfig : TableRow<mapAreaConfig>
{
    public int AreaID, MapID, StartPosX, StartPosY, EndPosX, EndPosY, AreaName;
}

/// <summary>Where heroes come into the world; the server knows it too.</summary>
public partial class mapbornConfig : TableRow<mapbornConfig>
{
    public int BornID, MapID, PosX, PosY, BornDiameter, Nationality;
}

/// <summary>A way to another map.</summary>
public partial class maptransportConfig : TableRow<maptransportConfig>
{
    public int TransportID, OriginalMapID, OriginalPosX, OriginalPosY;
    /// <summary>In units of the world.</summary>
    public int TransportDiameter;
    public int TargetMapID;
    /// <summary>The effect that shows it; 0 for none.</summary>
    public int PerformID;
    /// <summary>1 changes the map, 2 opens the map of the world.</summary>
    public int TransportType;
    public int OutPosX, OutPosY;
}

/// <summary>Something that the local map lists: a hunting ground or somebody to talk to.</summary>
public partial class MapEventPointConfig : TableRow<MapEventPointConfig>
{
    public int Key, DataMapID, LineId, NPCID, IsShowInfo, ShowInMipMap, Colour;
    public string NpcDescription;
    public int LowLV, HighestLV, Defense;
    public string Drop1, Drop2, EXP;
}

/// <summary>The haunt of a monster.</summary>
public partial class MonsterRefreshPointConfig : TableRow<MonsterRefreshPointConfig>
{
    public int NPCID, MapId;
    public Vector3 Position;
    public int scope, turned;
}

/// <summary>Everybody who always stands at the same place of a map.</summary>
public partial class mapnpcConfig : TableRow<mapnpcConfig>, IConfigPostProcess
{
    const int Talks = 0;

    public int RefreshID, NPCID;
    public string NPCName;
    public int NPCType, NPCLv, MapID, Unknow1, Unknow2;
    /// <summary>The place first, as bytes in hexadecimal digits.</summary>
    public string HexPosNPCRefreshAreaChaseArea;
    public int PerRefreshNum, RefreshNum, NPCFace, Unknow3, RefreshTime, Unknow4, Unknow5, Unknow6, Unknow7, NPCRoute, StayMinTime, StayMaxTime, RefreshMark,
        Unknow9;

    /// <summary>By map, those to whom one can talk and where they stand in the world.</summary>
    static readonly Dictionary<int, Dictionary<int, Vector3>> mapNpcIDict = [];

    public void OnConfigParseCompleted()
    {
        if (!mapNpcIDict.TryGetValue(MapID, out var people)) people = mapNpcIDict[MapID] = [];
        var place = GAStaticDefine.GetClientPostionFromHex(HexPosNPCRefreshAreaChaseArea);
        if (NPCType == Talks) people.TryAdd(NPCID, new(place.X, 0, place.Y));
    }

    /// <summary>None for a map where nobody stands.</summary>
    public static Dictionary<int, Vector3>? GetNpcList(int mapID) => mapNpcIDict.GetValueOrDefault(mapID);
}
