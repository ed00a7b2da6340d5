/// <summary>Rewards of the mount and pet bosses, by world level and by rank in the damage ranking.</summary>
public class RidingPetBossRewardConfig : TableRow<RidingPetBossRewardConfig>
{
    public int id, lineId;
    /// <summary>[lowest, highest], both included.</summary>
    public string worldLevel, rank;
    /// <summary>[[item id, count, quality]]</summary>
    public string items;

    public RidingPetBossReward Read() => new(ParseRange(worldLevel), ParseRange(rank), ItemCells.Read(items));

    /// <summary>A cell without two numbers gives a range that contains nothing.</summary>
    static Int2 ParseRange(string cell) => RecordReading.TryParse(cell)?.ToObject<int[]>() is [var from, var to, ..] ? new(from, to) : new(0, -1);
}

/// <summary>Items of quality 1 are guaranteed, those of quality 0 are possible. Others aren't shown.</summary>
public readonly record struct RidingPetBossReward(Int2 worldLevelArea, Int2 rankArea, List<Item> items)
{
    public const int Possible = 0, Guaranteed = 1;

    public bool SatisfyCondition(int worldLevel) => worldLevelArea.x <= worldLevel && worldLevel <= worldLevelArea.y;
}
