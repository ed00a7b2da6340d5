/// <summary>One mount: its own thing, what calls it, how it looks and sounds.</summary>
public partial class HorseConfig : TableRow<HorseConfig>, IConfigPostProcess
{
    /// <summary>The mount's own thing: where it lies among what the hero wears, that is the one in use.</summary>
    public int HorseID, ItemID;
    public string Name;
    public int UnlockItemID, UnlockItemCnt, InitLV, MaxLV, UseNeedRank, Model;
    public string IconKey;
    public int ActionType, Quality, InitFightPower, ShowFightPower, Sort;
    public int[] RideAudios;
    public string DescribeIconKey;

    static readonly Dictionary<int, int> itemUnlockHorseMap = [], itemHorseMap = [];

    public void OnConfigParseCompleted() => itemUnlockHorseMap[UnlockItemID] = itemHorseMap[ItemID] = HorseID;

    /// <summary>The mount that a thing calls, or whose own thing it is; 0 for none.</summary>
    public static int GetItemUnLockHorse(int itemId) =>
        itemId == 0 ? 0 : itemUnlockHorseMap.TryGetValue(itemId, out int called) ? called : GetByItem(itemId);
    /// <summary>The mount whose own thing it is; 0 for none.</summary>
    public static int GetByItem(int itemId) => itemHorseMap.GetValueOrDefault(itemId);
}
