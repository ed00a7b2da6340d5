/// <summary>
/// Rewards for the first kill of a boss: for the player who killed it first on the server, for all players, and for each hero's own first kill.
/// </summary>
public class BOSSFirstKillConfig : TableRow<BOSSFirstKillConfig>
{
    public int NPCID;
    /// <summary>JSON list of items, like <c>PersonFirstKillAward</c>.</summary>
    public string ServerFirstKillPlayerAward;
    /// <summary>Bound diamonds in the red packet that every player can open after the first kill.</summary>
    public int PerPlayerMoneyAward;
    public string PersonFirstKillAward;
    public List<Item> ServerFirstReward => field ??= ItemCells.Read(ServerFirstKillPlayerAward);
    public List<Item> PersonalReward => field ??= ItemCells.Read(PersonFirstKillAward);
    public int Sort;
}
