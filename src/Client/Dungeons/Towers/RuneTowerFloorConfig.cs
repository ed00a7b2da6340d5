/// <summary>A storey of the tower of runes.</summary>
public partial class RuneTowerFloorConfig : TableRow<RuneTowerFloorConfig>
{
    public int ID, TowerId, FloorIndex;
    public string FloorName, RewardTitle;
    public int RuneEssence, RuneMagicEssence, BossId, UnLockRune, UnLockHole, UnLockCompose, RuneDrop, Fixed;
    /// <summary>Not 0: nobody goes on from here by himself.</summary>
    public int AutoExit;
    public int Fightpower;
}
