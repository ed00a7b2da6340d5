using System.Diagnostics.CodeAnalysis;

// Events with a list of prizes or red envelopes.

/// <summary>A draw whose last prize is the grand prize.</summary>
public class OperationLuckyTreasure : OperationBase
{
    const int SecondsPerHour = 3600, SecondsPerDay = 24 * SecondsPerHour;

    public int sumLuckPoint;
    public readonly List<LuckyTreasureItem> luckTreasureItems = [];

    public class LuckyTreasureItem(int itemId, int itemCount, int isBind)
    {
        public readonly int itemId = itemId, itemCount = itemCount, isBind = isBind;
    }

    public void ParsePackage(HAA1F_tagMCLuckyTreasureInfo package) =>
        luckTreasureItems.AddRange((package.ItemList ?? [])
            .Select(static item => new LuckyTreasureItem((int)item.ItemID, item.ItemCnt, item.IsBind)));

    public bool TryGetLuckBigAward([NotNullWhen(true)] out LuckyTreasureItem? treasureItem) =>
        (treasureItem = luckTreasureItems.LastOrDefault()) is not null;

    [PublicApi] public int GetActivityDay() => GetDisplayedDay();
    [PublicApi] public int GetActivitySumDay() => GetDisplayedDayCount();

    /// <summary>Time left until the event ends.</summary>
    public override string ToDisplayTime() => GetSurplusTime(TimeUtility.ServerNow) switch
    {
        >= SecondsPerDay and var left => TimeUtility.Days(left / SecondsPerDay),
        >= SecondsPerHour and var left => TimeUtility.Hours(left / SecondsPerHour),
        var left => $"{TimeUtility.Minutes(left / 60)} {TimeUtility.Seconds(left % 60)}",
    };

    public override void Reset()
    {
        base.Reset();
        sumLuckPoint = 0;
        luckTreasureItems.Clear();
    }
}

/// <summary>Items that the wishing pool can offer, in groups.</summary>
public class OperationWishingWellInfo : DatedOperation
{
    const int GroupFactor = 100;

    public readonly OrderedDictionary<int, List<WishingWellItem>> wellItemDict = [];

    /// <param name="mark">Group and position: 102 is the second item of group 1.</param>
    public class WishingWellItem(int itemId, int itemCount, int mark, int rare)
    {
        public readonly int itemId = itemId, itemCount = itemCount, mark = mark, rare = rare;
    }

    public void ParsePackage(HAA19_tagMCActWishingWellInfo package)
    {
        foreach (var item in package.WellItemInfo ?? [])
        {
            int type = GetGroupTypeByMark((int)item.Mark);
            if (!wellItemDict.TryGetValue(type, out var group)) wellItemDict[type] = group = [];
            group.Add(new((int)item.ItemID, item.ItemCnt, (int)item.Mark, item.Rare));
        }
        foreach (var group in wellItemDict.Values) group.Sort(CompareByMark);
    }

    /// <summary>Sorts the items of a group in descending order.</summary>
    public static int CompareByMark(WishingWellItem start, WishingWellItem end) => end.mark.CompareTo(start.mark);
    public static int GetGroupTypeByMark(int mark) => mark / GroupFactor;
    [PublicApi] public static int GetGroupIndexByMark(int mark) => mark % GroupFactor;
    public List<WishingWellItem>? GetWellItemsByGroupType(int groupType) => wellItemDict.GetValueOrDefault(groupType);

    public int GetActivityDay() => GetDisplayedDay();
    public int GetActivitySumDay() => GetDisplayedDayCount();

    public override void Reset()
    {
        base.Reset();
        wellItemDict.Clear();
    }
}

/// <summary>Red envelopes for each day of a festival.</summary>
public class OperationFestivalRedpack : DatedOperation
{
    public List<RedpackInfo> redpacks { get; } = [];

    public class RedpackInfo { public readonly List<int> redpacks = []; }

    public void ParsePackage(HAC11_tagGCFeastRedPacketInfo package)
    {
        redpacks.Clear();
        foreach (var day in package.RedPacketDayList ?? [])
        {
            var info = new RedpackInfo();
            foreach (var id in day.RedPacketIDList ?? []) info.redpacks.Add(id);
            redpacks.Add(info);
        }
    }

    public int GetCurrentDay() => IndexOfDays(TimeUtility.ServerNow);
    public int GetIndexOfTime() => IndexOfTime(TimeUtility.ServerNow, 0);

    public override void Reset()
    {
        base.Reset();
        redpacks.Clear();
    }
}
