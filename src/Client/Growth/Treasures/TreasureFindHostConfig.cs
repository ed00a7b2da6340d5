/// <summary>One condition for getting a treasure, with its reward.</summary>
public class TreasureFindHostConfig : TableRow<TreasureFindHostConfig>
{
    public int ID, Type, NeedCnt;
    /// <summary>Required equipment: [[level, colour, 1 for suit equipment, slot]]. One of the entries is enough.</summary>
    public string Condition;
    public int MagicWeaponID;
    /// <summary>Reward items: [[item, count]].</summary>
    public string AwardItemList;
    /// <summary>Reward money: [[kind of money, count]].</summary>
    public string Money;
    /// <summary>Recommended items by job, for example {"1":[11304]}.</summary>
    public string AdviceIds;
    public int JumpID;
    public string[] EffectIconKeys;

    public HostEquipment[] Equipment => field ??=
        [.. RecordReading.ReadStrict<int[][]>(Condition).Select(static one => new HostEquipment(one[0], one[1], one[2] == 1, one[3]))];
    public List<Item> Items => field ??= ItemCells.Read(AwardItemList);
    /// <summary>Reward money. The id is the kind of money.</summary>
    public List<Item> Moneys => field ??= ItemCells.Read(Money);
}

/// <summary>Equipment that the hero must wear to get a treasure.</summary>
/// <param name="itemColor">Lowest quality.</param>
/// <param name="isSuit">True if the equipment must belong to a set.</param>
public readonly record struct HostEquipment(int level, int itemColor, bool isSuit, int place)
{
    public bool Fits(ItemConfig item) => item.LV == level && item.EquipPlace == place && item.ItemColor >= itemColor && (!isSuit || item.SuiteiD > 0);
}
