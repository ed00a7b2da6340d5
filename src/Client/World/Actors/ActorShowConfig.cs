using System.Diagnostics.CodeAnalysis;

/// <summary>Who is shown on a map, and the scenes that the boss of a map plays.</summary>
public partial class ActorShowConfig : TableRow<ActorShowConfig>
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

    /// <summary>The first show of a map that is meant for the line, or for all.</summary>
    public static bool GetActoreShowConfigByMapIdAndLineId(int mapId, int lineId, [NotNullWhen(true)] out ActorShowConfig? config) =>
        (config = GetValues().Find(show => show.MapID == mapId && (show.line == lineId || show.line == AllLines))) is not null;
}
