/// <summary>What the first fall of a great beast brings: to whoever felled it, to everybody else, and to each who fells it himself one day.</summary>
public class BOSSFirstKillConfig : TableRow<BOSSFirstKillConfig>
{
    public int NPCID;
    /// <summary>A JSON list of things, as the other one.</summary>
    public string ServerFirstKillPlayerAward;
    /// <summary>Bound diamonds in everybody's letter.</summary>
    public int PerPlayerMoneyAward;
    public string PersonFirstKillAward;
    public List<Item> RewardOfFirst => field ??= ItemCells.Read(ServerFirstKillPlayerAward);
    public List<Item> OwnReward => field ??= ItemCells.Read(PersonFirstKillAward);
    public int Sort;
}
