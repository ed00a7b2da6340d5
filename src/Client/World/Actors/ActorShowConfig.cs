using System.Diagnostics.CodeAnalysis;

/// <summary>Entrances of great beasts: who is posed where, what the camera does, and what is said.</summary>
public partial class ActorShowConfig : TableRow<ActorShowConfig>, IConfigPostProcess
{
    const int AllLines = 1000;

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

    /// <summary>By map and beast, in the order of the table.</summary>
    static readonly OrderedDictionary<(int Map, int Npc), ActorShowConfig> actorShowDic = [];

    public void OnConfigParseCompleted() => actorShowDic.TryAdd((MapID, NpcID), this);

    public static bool GetActorShowModel(int mapID, int npcID, [NotNullWhen(true)] out ActorShowConfig? config) => actorShowDic.TryGetValue((mapID, npcID), out config);

    /// <summary>The first show of a map that is meant for the line, or for all.</summary>
    public static bool GetActoreShowConfigByMapIdAndLineId(int mapId, int lineId, [NotNullWhen(true)] out ActorShowConfig? config)
    {
        config = null;
        foreach (var show in actorShowDic.Values)
            if (show.MapID == mapId && (show.line == lineId || show.line == AllLines)) { config = show; break; }
        return config is not null;
    }
}
