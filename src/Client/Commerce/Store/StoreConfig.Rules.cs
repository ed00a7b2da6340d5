using Newtonsoft.Json.Linq;

// What a row means for one hero: how many he may buy, and what he gets. The server reckons with the same.
public partial class StoreConfig
{
    public const int NoLimit = -1, MostAtOnce = 999;

    int[][]? jobItems;
    int[][] JobItems => jobItems ??= [.. (RecordReading.TryParse(JobItem) as JArray ?? [])
        .Select(static list => (list as JArray ?? []).Select(static item => Numbers.ReadOr<int>(item.ToString())).ToArray())];

    /// <summary>How many one may buy depends on the rank among the guests of honour.</summary>
    public bool HasRanks => VIPLV is { Length: > 0 } && Array.Exists(VIPLV, static level => level != 0);

    /// <summary>The highest step that somebody of that rank has reached; -1 for none.</summary>
    public int StepOf(int rank) => Array.FindLastIndex(VIPLV ?? [], level => level <= rank);

    /// <summary>-1 for as many as one likes.</summary>
    public int MostFor(int rank)
    {
        if (PurchaseNumber is not [not 0, ..]) return NoLimit;
        // A list that is too short goes on with its last number.
        if (HasRanks) return StepOf(rank) is >= 0 and var step ? PurchaseNumber[Math.Min(step, PurchaseNumber.Length - 1)] : 0;
        return PurchaseNumber[0];
    }

    /// <summary>Some things come in a form for each job; who has none of his own gets the thing as it stands.</summary>
    public int ItemFor(int item, int job)
    {
        var forms = Array.Find(JobItems, list => list.Contains(item));
        return forms is not null && job > 0 && job <= forms.Length ? forms[job - 1] : item;
    }

    /// <summary>All that one purchase brings.</summary>
    public IEnumerable<Item> ThingsFor(int job)
    {
        if (ItemID != 0) yield return new(ItemFor(ItemID, job), ItemCnt);
        foreach (var more in ItemCells.Read(ItemListEx))
            if (more.id != 0) yield return new(ItemFor(more.id, job), more.count);
    }

    /// <summary>What stars lack is bought here in passing.</summary>
    public bool StandsInFor(int item) => ItemID == item && (StoreFunc)ShopType == StoreFunc.IntegralStore && MoneyType == (int)Money.BoundDiamonds;

    /// <summary>Everybody finds it there, and some work may take it from there by itself.</summary>
    public bool IsForDiamonds => shop1Types.Contains(ShopType) && MoneyType == (int)Money.Diamonds;

    public long PriceOf(int count) => (long)count * MoneyNumber;
}
