/// <summary>What the great beasts of mounts and pets bring, by how far the world has come and by the place among those who fought.</summary>
public class RidingPetBossRewardConfig : TableRow<RidingPetBossRewardConfig>
{
    public int id, lineId;
    /// <summary>[lowest, highest], both included.</summary>
    public string worldLevel, rank;
    /// <summary>[[thing, count, quality]]</summary>
    public string items;

    public RidingPetBossReward Read() => new(Span(worldLevel), Span(rank), ItemCells.Read(items));

    /// <summary>A cell that names no two ends fits nobody.</summary>
    static Int2 Span(string cell) => RecordReading.TryParse(cell)?.ToObject<int[]>() is [var from, var to, ..] ? new(from, to) : new(0, -1);
}

/// <summary>Things of quality 1 are certain, those of 0 common; others are not shown.</summary>
public readonly record struct RidingPetBossReward(Int2 worldLevelArea, Int2 rankArea, List<Item> items)
{
    public const int Common = 0, Certain = 1;

    public bool SatisfyCondition(int worldLevel) => worldLevelArea.x <= worldLevel && worldLevel <= worldLevelArea.y;
}
