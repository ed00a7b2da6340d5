/// <summary>
/// When and how often a dungeon can be entered, and what may be done in it. <c>FBType</c> 1 is a dungeon for a single player. <c>BuyTimesID</c>
/// and <c>ExtraTimesID</c> are VIP privileges that give more entries. <c>FBPoint</c> and <c>HelpPoint</c> are the assist coins for the hero's own
/// runs and for helping others. With <c>DoFight</c> 1 the hero fights automatically on arrival. With <c>GuardPick</c> 1 guards pick up drops.
/// </summary>
public partial class DungeonOpenTimeConfig : TableRow<DungeonOpenTimeConfig>
{
    public int DataMapID;
    public string FBName;
    public int CanEnterTime, DayTimes, DayReKind, WeekTimes, WeekReKind, FBType;
    public int[] RewardRate;
    public int BuyTimesID, ExtraTimesID, DeathTime, GuardPick, DoFight, FBPoint, HelpPoint, DayHelpCountMax, DelayTime, Movable;
    public int Skillable, SelectPlayerable;
    public string ExitDescription, PanelImg;
    public int[] ElixirHint;
}
