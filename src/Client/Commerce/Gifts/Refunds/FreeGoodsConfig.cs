/// <summary>Items whose price is refunded after some days.</summary>
public class FreeGoodsConfig : TableRow<FreeGoodsConfig>
{
    public int ID;
    /// <summary>Items by job, e.g. {"1":[[3202,1],[3212,1]]}.</summary>
    public string AwardItem;
    /// <summary>In diamonds.</summary>
    public int NeedMoney;
    /// <summary>Seconds until the player can claim the refund.</summary>
    public int ReturnTime;
    public string Name;
    public int Day;
    /// <summary>Fight power that the items add.</summary>
    public float AddPower;

    public IReadOnlyList<Item> GetItems(int job) => ItemCells.ReadByJob(AwardItem).GetValueOrDefault(job) ?? [];
    public int GetRefundDelay(int seconds) => Math.Max(0, ReturnTime - seconds);
}
