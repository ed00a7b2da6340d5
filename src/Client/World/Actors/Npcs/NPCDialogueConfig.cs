/// <summary>What fighters say over their heads, for each kind and place.</summary>
public partial class NPCDialogueConfig : TableRow<NPCDialogueConfig>
{
    /// <summary>The place is a dungeon's data map; 0 is anywhere.</summary>
    public int ID, NPCID, DataMapId;
    /// <summary>He speaks once in so many times when he could, at most once in so many seconds. 0: never.</summary>
    public int Interval, NextTime;
    public string[] Dialogues;
}
