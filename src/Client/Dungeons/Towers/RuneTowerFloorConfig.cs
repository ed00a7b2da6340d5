/// <summary>A floor of a rune tower.</summary>
public partial class RuneTowerFloorConfig : TableRow<RuneTowerFloorConfig>
{
    public int ID, TowerId, FloorIndex;
    public string FloorName, RewardTitle;
    public int RuneEssence, RuneMagicEssence, BossId, UnLockRune, UnLockHole, UnLockCompose, RuneDrop, Fixed;
    /// <summary>If it isn't 0, the hero doesn't continue to the next floor automatically.</summary>
    public int AutoExit;
    public int Fightpower;
}
