using Newtonsoft.Json.Linq;

// Purchase limits and items of a row for one hero. The practice world uses the same methods.
public partial class StoreConfig
{
    public const int NoLimit = -1, MaxPerPurchase = 999;
    /// <summary>Values of <see cref="RefreshType"/>: when the purchase limit starts again.</summary>
    public const int ResetDaily = 1, ResetWeekly = 2;

    int[][]? jobItems;
    int[][] JobItems => jobItems ??= [.. (RecordReading.TryParse(JobItem) as JArray ?? [])
        .Select(static list => (list as JArray ?? []).Select(static item => Numbers.ReadOr<int>(item.ToString())).ToArray())];

    /// <summary>True if the purchase limit depends on the VIP level.</summary>
    public bool HasVipLimits => VIPLV is { Length: > 0 } && Array.Exists(VIPLV, static level => level != 0);

    /// <summary>Index of the highest entry in <see cref="VIPLV"/> that this VIP level has reached; -1 for none.</summary>
    public int GetVipIndex(int vipLevel) => Array.FindLastIndex(VIPLV ?? [], level => level <= vipLevel);

    /// <summary>Purchase limit for a VIP level; -1 for no limit.</summary>
    public int GetLimit(int vipLevel)
    {
        if (PurchaseNumber is not [not 0, ..]) return NoLimit;
        // If the list has fewer numbers than VIP levels, the last number applies to the rest.
        if (HasVipLimits) return GetVipIndex(vipLevel) is >= 0 and var index ? PurchaseNumber[Math.Min(index, PurchaseNumber.Length - 1)] : 0;
        return PurchaseNumber[0];
    }

    /// <summary>Some items have a variant for each job. Returns the variant for this job, or the item itself if there is none.</summary>
    public int GetItemForJob(int item, int job)
    {
        var variants = Array.Find(JobItems, list => list.Contains(item));
        return variants is not null && job > 0 && job <= variants.Length ? variants[job - 1] : item;
    }

    /// <summary>All items that one purchase gives.</summary>
    public IEnumerable<Item> GetItems(int job)
    {
        if (ItemID != 0) yield return new(GetItemForJob(ItemID, job), ItemCnt);
        foreach (var more in ItemCells.Read(ItemListEx))
            if (more.id != 0) yield return new(GetItemForJob(more.id, job), more.count);
    }

    /// <summary>True if this row sells the item for bound diamonds. Upgrading stars can buy missing material here automatically.</summary>
    public bool SellsForBoundDiamonds(int item) =>
        ItemID == item && (StoreFunc)ShopType == StoreFunc.IntegralStore && MoneyType == (int)Money.BoundDiamonds;

    /// <summary>True if the item is sold for diamonds in one of the main stores. Some functions buy missing material there automatically.</summary>
    public bool IsForDiamonds => shop1Types.Contains(ShopType) && MoneyType == (int)Money.Diamonds;

    public long GetPrice(int count) => (long)count * MoneyNumber;
}
