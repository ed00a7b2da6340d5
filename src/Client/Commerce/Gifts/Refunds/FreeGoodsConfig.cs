/// <summary>Things that are paid for, and the price comes back after some days.</summary>
public class FreeGoodsConfig : TableRow<FreeGoodsConfig>
{
    public int ID;
    /// <summary>By job: {"1":[[3202,1],[3212,1]]}</summary>
    public string AwardItem;
    /// <summary>In diamonds.</summary>
    public int NeedMoney;
    /// <summary>Seconds until the price can be taken back.</summary>
    public int ReturnTime;
    public string Name;
    public int Day;
    /// <summary>Fight power that the things are good for.</summary>
    public float AddPower;

    public IReadOnlyList<Item> ThingsFor(int job) => ItemCells.ReadByJob(AwardItem).GetValueOrDefault(job) ?? [];
    public int WaitAfter(int seconds) => Math.Max(0, ReturnTime - seconds);
}
