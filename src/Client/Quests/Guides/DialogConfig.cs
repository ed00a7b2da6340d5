/// <summary>A line of a dialogue for which no NPC needs to be nearby.</summary>
public class DialogConfig : TableRow<DialogConfig>
{
    public int id;
    /// <summary>The speaker, or 0 for the hero.</summary>
    public int npcId;
    public string name, content;
    /// <summary>The next line, or 0 for none.</summary>
    public int nextID;
    /// <summary>Id of the voice recording.</summary>
    public int TalkID;
}
