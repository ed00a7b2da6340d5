using System.Diagnostics.CodeAnalysis;

/// <summary>Boss entrances: which actors are posed where, what the camera does, and the dialogue.</summary>
public partial class ActorShowConfig : TableRow<ActorShowConfig>, IConfigPostProcess
{
    const int AnyLine = 1000;

    public int ID, NpcID, MapID, line;
    public int[] showNpcs;
    public int length, showNameTime;
    public Int3 BindMissionID;
    public int type;
    public int[] scale, NpcFace, PosX, PosY;
    public int shadow;
    public int[] effect;
    public int uieffect;
    public string[] mob;
    public int[] clipActions;
    public string cam;
    public int[] Height;
    public int DialogueTime, Dialogue, soundId, soundTime, step;
    public int[] showName;

    /// <summary>Rows by map and boss, in the order of the table.</summary>
    static readonly OrderedDictionary<(int Map, int Npc), ActorShowConfig> actorShowDic = [];

    public void OnConfigParseCompleted() => actorShowDic.TryAdd((MapID, NpcID), this);

    public static bool GetActorShowModel(int mapID, int npcID, [NotNullWhen(true)] out ActorShowConfig? config) =>
        actorShowDic.TryGetValue((mapID, npcID), out config);

    /// <summary>Finds the first entrance of a map for this line (a parallel copy of the map) or for all lines.</summary>
    public static bool GetActoreShowConfigByMapIdAndLineId(int mapId, int lineId, [NotNullWhen(true)] out ActorShowConfig? config)
    {
        config = null;
        foreach (var show in actorShowDic.Values)
            if (show.MapID == mapId && (show.line == lineId || show.line == AnyLine)) { config = show; break; }
        return config is not null;
    }
}
