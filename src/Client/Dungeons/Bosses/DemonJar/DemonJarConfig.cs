/// <summary>A jar and the demon in it: how long one may fight him, and what strangers wear who do.</summary>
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
