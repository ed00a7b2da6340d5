/// <summary>A boss out of a jar.</summary>
public class DemonJarConfig : TableRow<DemonJarConfig>
{
    public int NPCID, LineID, Time;
    public int[] MustItemID;
    /// <summary>JSON: by job, the rare things that it may leave.</summary>
    public string RareItemID;
    public int NewItemId;
    public string PortraitID;
    /// <summary><see cref="CanEnterTimes"/> 0: it costs no entries.</summary>
    public int SpecialItemMark, CanEnterTimes, AutoAttention, CancelAttentionAfterKill;
    public int[] Job1, Job2, Job3;
    public int KillHurtMin, KillHurtMax;
    public string RewardDescription;
}
