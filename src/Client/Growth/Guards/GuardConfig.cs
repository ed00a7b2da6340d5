/// <summary>Model, effects and abilities of a guard. The key is its item id.</summary>
public class GuardConfig : TableRow<GuardConfig>
{
    public int id;
    public string modelName;
    /// <summary>Npc whose model the guard uses.</summary>
    public int npcId;
    /// <summary>
    /// Effect ids by index: 0 is always visible, 1 plays while the guard runs or plays its second idle animation, 2 flies from picked-up items to the
    /// guard.
    /// </summary>
    public int[] effectIds;
    /// <summary>1 if the guard picks up dropped items for the client's own hero.</summary>
    public int autoPick;
}
