/// <summary>One mount with its items, model and sounds.</summary>
public partial class HorseConfig : TableRow<HorseConfig>, IConfigPostProcess
{
    /// <summary>ItemID is the item that represents the mount. The mount in use is the one whose item is in the hero's mount slot.</summary>
    public int HorseID, ItemID;
    public string Name;
    public int UnlockItemID, UnlockItemCnt, InitLV, MaxLV, UseNeedRank, Model;
    public string IconKey;
    public int ActionType, Quality, InitFightPower, ShowFightPower, Sort;
    public int[] RideAudios;
    public string DescribeIconKey;

    static readonly Dictionary<int, int> itemUnlockHorseMap = [], itemHorseMap = [];

    public void OnConfigParseCompleted() => itemUnlockHorseMap[UnlockItemID] = itemHorseMap[ItemID] = HorseID;

    /// <summary>Mount that is unlocked or represented by this item, or 0 for none.</summary>
    public static int GetItemUnLockHorse(int itemId) =>
        itemId == 0 ? 0 : itemUnlockHorseMap.TryGetValue(itemId, out int horseId) ? horseId : GetByItem(itemId);
    /// <summary>Mount that is represented by this item, or 0 for none.</summary>
    public static int GetByItem(int itemId) => itemHorseMap.GetValueOrDefault(itemId);
}
