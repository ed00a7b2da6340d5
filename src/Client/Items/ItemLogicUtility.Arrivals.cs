using Vexal.UI;

// Something new in the bag: the player hears of what he could use or wear.
public partial class ItemLogicUtility
{
    const int ExperienceType = 13, WingPlace = 13, GuardPlace = 14, StonesForBeginners = 5, BeginnerLevel = 50;
    /// <summary>Seconds: what ends sooner is not worth wearing.</summary>
    const int ShortLife = 120;

    /// <summary>Types of things that are offered everywhere; things that never are.</summary>
    [Tunable("ItemPush")] int[] preciousItemTypes { get; set; } = [];
    [Tunable("ItemPush", 3)] int[] preciousItemIDs { get; set; } = [];
    [Tunable("LingshiShowCount")] int lsItemCnt { get; set; }
    /// <summary>By map, pieces that are not offered there.</summary>
    [Tunable("GoodItemDungeon")] Dictionary<int, List<int>> betterEquipExceptDungeonDict { get; set; } = [];

    /// <summary>Pack and item: precious things, things that give experience, and all that was picked up.</summary>
    public event Action<PackType, string>? GetPreciousItemEvent, GetExpItemEvent, PickItemEvent;
    /// <summary>A piece that is better than what the hero wears.</summary>
    public event Action<string>? GetBetterEquipEvent;

    /// <summary>Offers a thing to be used.</summary>
    public void RecommendItem(ItemModel item)
    {
        if (item.packType != PackType.Item || item.config is not { } row) return;
        if (!preciousItemTypes.Contains(row.Type) && Packs.GetDrugIDListByDungeonID(Hero.MapID)?.Contains(row.ID) != true) return;
        if (preciousItemIDs.Contains(row.ID) || row.ID == Packs.lsItemID && !AreStonesEnough()) return;
        if (Hero.LV < row.UseLV || IsOverdue(item.guid) || !IsAbleToUse(item)) return;
        if (IsSpiritWeapon(row.ID) && IsFightUp(row.ID, item.score) != 1) return;
        Signals.RaiseEach(row.Type == ExperienceType ? GetExpItemEvent : GetPreciousItemEvent, item.packType, item.guid);
    }

    bool AreStonesEnough() =>
        Packs.GetItemCountByID(PackType.Item, Packs.lsItemID, true) >= (Hero.LV >= BeginnerLevel ? lsItemCnt : StonesForBeginners);

    /// <summary>Offers a piece to be worn. The very first wings are put on at once.</summary>
    public void OnGetEquip(ItemModel item)
    {
        if (item.packType != PackType.Item || item.config is not { EquipPlace: >= 1 and <= GuardPlace or 16 or 17 } row) return;
        if (!IsJobCompatibleItem(row.ID)) return;
        bool hasWings = Packs.GetItemByIndex(PackType.Equip, SpiritWeaponModel.WING_EQUIPINDEX) is not null;
        if (row.EquipPlace == WingPlace && !hasWings && !SpiritWeaponModel.hasAutoEquipWing)
        {
            SpiritWeaponModel.hasAutoEquipWing = true;
            ItemOperateUtility.Instance.PutOnItem(item.guid);
            return;
        }
        if (betterEquipExceptDungeonDict.GetValueOrDefault(Hero.MapID)?.Contains(row.ID) != true) SetGetBetterEquipEvent(item);
    }

    public void SetGetBetterEquipEvent(ItemModel item)
    {
        if (item.config is not { } row || !Equipment.IsLevelUnLocked(row.LV) || IsFightUp(row.ID, item.score) != 1) return;
        bool isTimed = row.ExpireTime > 0 && item.GetUseDataFirstValue(ItemUseDataKey.createTime) != 0;
        if (isTimed && (KnapsackTimeCDMgr.Instance.GetItemCoolById(item.guid)?.GetRemainTime() ?? 0) < ShortLife) return;
        Signals.RaiseEach(GetBetterEquipEvent, item.guid);
    }

    public void RefreshPickItem(PackType packType, string guid) { if (packType == PackType.Item) Signals.RaiseEach(PickItemEvent, packType, guid); }
}
