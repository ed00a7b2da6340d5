/// <summary>Model, effects and abilities of a guard. The key is its item id.</summary>
public class GuardConfig : TableRow<GuardConfig>
{
    public int id;
    public string modelName;
    /// <summary>Npc whose model the guard uses.</summary>
    public int npcId;
    /// <summary>Effect ids: the permanent effect, the one while running and during the second dance, and the one for picked-up items.</summary>
    public int[] effectIds;
    /// <summary>1 if the guard picks up dropped items for the client's own hero.</summary>
    public int autoPick;
}
