/// <summary>Per mount appearance: its item, name, unlock item, level bounds, model, quality and ride sounds.</summary>
public partial class HorseConfig : TableRow<HorseConfig>
{
    public int HorseID, ItemID;
    public string Name;
    public int UnlockItemID, UnlockItemCnt, InitLV, MaxLV, UseNeedRank, Model;
    public string IconKey;
    public int ActionType, Quality, InitFightPower, ShowFightPower, Sort;
    public int[] RideAudios;
    public string DescribeIconKey;

    /// <summary>The mount that a thing calls; 0 for none.</summary>
    public static int GetItemUnLockHorse(int itemId) => itemId == 0 ? 0 : GetValues().Find(horse => horse.UnlockItemID == itemId)?.HorseID ?? 0;
}
