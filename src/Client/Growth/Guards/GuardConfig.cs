/// <summary>A guard by the item that calls him.</summary>
public class GuardConfig : TableRow<GuardConfig>
{
    public int id;
    public string modelName;
    /// <summary>Whose figure he has.</summary>
    public int npcId;
    /// <summary>What he always carries about him, his run and second dance, and what flies to him from things that he picks up.</summary>
    public int[] effectIds;
    /// <summary>1: he fetches what lies about, if he is the hero's own.</summary>
    public int autoPick;
}
