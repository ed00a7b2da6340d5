/// <summary>One line of a dungeon: its scene, who may enter and for what, and what waits inside.</summary>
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
    /// <summary>1: a hero who has just reached the entrance level hardly wins alone. Only where teams may enter.</summary>
    public int Company;
}
