/// <summary>
/// One line of a dungeon: its map, the conditions for entering, the tickets, the boss and the rewards. If <c>AutomaticATK</c> is at least 2, it
/// selects the <see cref="E_HeroAIType"/> for automatic fighting.
/// </summary>
public partial class DungeonConfig : TableRow<DungeonConfig>
{
    public int ID, DataMapID, LineID, MapID;
    public string FBName;
    public int LVLimitMin, LVLimitMax, JobRankLimit, TicketID;
    public int[] TicketCostCnt;
    public int TicketPrice, SweepLVLimit, SweepItemID, SweepCostCnt;
    public string StepTime, RefreshNPC;
    public int[] BossActorID, Rewards;
    public string[] RewardCountDescriptions;
    public string Description;
    public int AutomaticATK, MapButton, ShowNewItemTip;
    /// <summary>1 if a hero with the lowest allowed level can hardly win alone. Only used for team dungeons.</summary>
    public int Company;
}
