/// <summary>The sablecrest bosses. Each needs a certain level and realm.</summary>
public partial class SablecrestBossConfig : TableRow<SablecrestBossConfig>
{
    /// <c>Time</c> is the number of seconds between the boss's death and its respawn.
    public int NPCID, LineID, Time, RealmLV, MorvaneScore;
    /// <summary>JSON list of items and counts.</summary>
    public string dropItems;
    public List<Item> Drops => field ??= ItemCells.Read(dropItems);
    public int newDropId;
    public string PortraitID;
    /// <summary>Order in which missing conditions are named: 1 is the level, 2 the realm.</summary>
    public int[] conditionSorts;
    public int AutoAttention;
}
