namespace Vexal.UI;

/// <summary>The hero's progress in one achievement, and its rewards.</summary>
public class Achievement(SuccessConfig row)
{
    internal const int Copper = 3;

    public readonly int id = row.ID, rewardExp = row.Exp;
    public readonly AchievementRewardItem[] rewardItem = ParseEntries(row.AwardItemList, static entry => new AchievementRewardItem(entry));
    /// <summary>Additional rewards for owners of the achievement pass.</summary>
    public readonly AchievementRewardItem[] rewardItemBP = ParseEntries(row.AwardItemList2, static entry => new AchievementRewardItem(entry));
    public readonly AchievementRewardCurrency[] rewardCurrency = ParseEntries(row.Money, static entry => new AchievementRewardCurrency(entry));

    public int progress { get; set; }
    /// <summary>True once the reward has been claimed. completedBP is the same for the reward of the pass.</summary>
    public bool completed { get; set; }
    public bool completedBP { get; set; }

    /// <summary>A cell with a single character, usually 0, means no entries.</summary>
    static T[] ParseEntries<T>(string? cell, Func<string, T> read) => cell is { Length: > 1 } ? [.. cell.Split('|').Select(read)] : [];

    public static bool IsReach(int achievementId, int progress) => SuccessConfig.Get(achievementId) is { } row && progress >= row.NeedCnt;
    public bool IsReached => IsReach(id, progress);

    public void ResetAchievementState()
    {
        completed = completedBP = false;
        progress = 0;
    }

    /// <summary>Currencies, items and experience as items for the reward cells.</summary>
    public Item[] GetAllBehaviourItems() =>
    [
        .. rewardCurrency.Select(static one => new Item(GeneralDefine.moneyDisplayIds.GetValueOrDefault(one.id, one.id), one.count)),
        .. rewardItem.Select(static one => new Item(one.id, one.count)),
        .. rewardExp > 0 ? [new Item(GeneralDefine.expDisplayId, rewardExp)] : Array.Empty<Item>(),
    ];

    /// <summary>Items and currencies for narrow reward cells, without copper and experience, whose numbers are too long for them.</summary>
    internal Item[] GetCellItems() =>
    [
        .. rewardItem.Select(static one => new Item(one.id, one.count)),
        .. rewardCurrency.Where(static one => one.id != Copper)
            .Select(static one => new Item(GeneralDefine.moneyDisplayIds.GetValueOrDefault(one.id, one.id), one.count)),
    ];

    /// <summary>Order: claimable rewards, then achievements in progress with the recommended one first, then claimed ones.</summary>
    public static int Compare(Achievement? a, Achievement? b, int recommended)
    {
        if (a is null) return -1;
        if (b is null) return 1;
        if (a.completed != b.completed) return b.completed ? -1 : 1;
        if (a.IsReached != b.IsReached) return a.IsReached ? -1 : 1;
        if (a.id == recommended != (b.id == recommended)) return a.id == recommended ? -1 : 1;
        return a.id < b.id ? -1 : 1;
    }
}

public readonly struct AchievementRewardItem(string entry)
{
    public readonly int id = ReadPart(entry, 0), count = ReadPart(entry, 1), bind = ReadPart(entry, 2);
    internal static int ReadPart(string entry, int index) => Numbers.ReadOr<int>(entry.Split('_').ElementAtOrDefault(index));
}

public readonly struct AchievementRewardCurrency(string entry)
{
    public readonly int id = AchievementRewardItem.ReadPart(entry, 0), count = AchievementRewardItem.ReadPart(entry, 1);
}
