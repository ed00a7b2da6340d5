/// <summary>A line of a talk with somebody who is not there, or with nobody but the hero.</summary>
public class DialogConfig : TableRow<DialogConfig>
{
    public int id;
    /// <summary>0 for the hero.</summary>
    public int npcId;
    public string name, content;
    /// <summary>The next line; 0 for none.</summary>
    public int nextID;
    /// <summary>A voice.</summary>
    public int TalkID;
}
