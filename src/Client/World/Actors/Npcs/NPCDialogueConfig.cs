/// <summary>Speech bubbles of fighters, by NPC id and map.</summary>
public partial class NPCDialogueConfig : TableRow<NPCDialogueConfig>
{
    /// <summary>DataMapId is the data map of a dungeon; 0 is every map.</summary>
    public int ID, NPCID, DataMapId;
    /// <summary>
    /// The NPC speaks in one of <c>Interval</c> cases, or never if that is 0. There are at least <c>NextTime</c> seconds between two lines.
    /// </summary>
    public int Interval, NextTime;
    public string[] Dialogues;
}
