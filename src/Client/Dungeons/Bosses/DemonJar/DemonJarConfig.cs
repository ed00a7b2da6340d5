/// <summary>
/// A boss of the demon jar. <c>Time</c> is how long a fight may last. <c>Job1</c> to <c>Job3</c> describe the simulated fellow fighters.
/// </summary>
public partial class DemonJarConfig : TableRow<DemonJarConfig>
{
    public int NPCID, LineID, Time;
    public int[] MustItemID;
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
    public int SpecialItemMark, CanEnterTimes, AutoAttention, CancelAttentionAfterKill;
    public int[] Job1, Job2, Job3;
    public int KillHurtMin, KillHurtMax;
    public string RewardDescription;
}
