namespace Vexal.UI;

/// <summary>Result of a sablecrest boss fight. The player with the most damage sees another text than the others.</summary>
public class SablecrestBossVictoryWin : DungeonEndWin
{
    const int FirstEquipmentType = 128, LastEquipmentType = 137, Stone = 138;

    TreeObject m_ContainerKill, m_ContainerAssist;
    Label m_Rank, m_AssistRank;
    CyclicScroll m_RewardsScroll;

    protected override int EndedMap => Result.dataMapID;

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        shownSeconds = -1;
        m_RewardsScroll.IfAlive()?.Init(GetRewards());
        bool first = Result.rank == 1;
        (m_ContainerKill.Active, m_ContainerAssist.Active) = (first, !first);
        (first ? m_Rank : m_AssistRank).Text = Language.Get("DemonJar7", Result.rank);
    }

    static List<Item> GetRewards() =>
        [.. (Result.itemInfo ?? []).Select(static item => new Item(item.ItemID, item.Count)).Order(Comparer<Item>.Create(RewardSort))];

    /// <summary>Sorts the equipment of these bosses first, then its stones, then other items by quality.</summary>
    internal static int RewardSort(Item a, Item b)
    {
        var (first, second) = (ItemConfig.Get(a.id), ItemConfig.Get(b.id));
        int order = GetSortGroup(first).CompareTo(GetSortGroup(second));
        if (order != 0) return order;
        return GetSortGroup(first) == 1 ? a.id.CompareTo(b.id) : (second?.ItemColor ?? 0).CompareTo(first?.ItemColor ?? 0);
    }

    static int GetSortGroup(ItemConfig? row) => row?.Type switch { >= FirstEquipmentType and <= LastEquipmentType => 0, Stone => 1, _ => 2 };
}
