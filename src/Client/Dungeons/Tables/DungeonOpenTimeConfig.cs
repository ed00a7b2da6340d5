/// <summary>When and how often a dungeon can be entered, and what may be done in it.</summary>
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
