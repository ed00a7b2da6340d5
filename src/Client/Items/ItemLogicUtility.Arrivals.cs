using Vexal.UI;

// Offers new items in the bag that the hero could use or wear.
public partial class ItemLogicUtility
{
    const int ExperienceType = 13, WingPlace = 13, GuardPlace = 14, BeginnerCoinCount = 5, BeginnerLevel = 50;
    /// <summary>Equipment that expires within this many seconds isn't offered.</summary>
    const int MinSecondsLeft = 120;

    /// <summary>Item types that are offered.</summary>
    [Tunable("ItemPush")] int[] preciousItemTypes { get; set; } = [];
    /// <summary>Ids of items that are never offered.</summary>
    [Tunable("ItemPush", 3)] int[] preciousItemIDs { get; set; } = [];
    [Tunable("LingshiShowCount")] int lsItemCnt { get; set; }
    /// <summary>By map id, equipment that isn't offered there.</summary>
    [Tunable("GoodItemDungeon")] Dictionary<int, List<int>> betterEquipExceptDungeonDict { get; set; } = [];

    /// <summary>Raised with pack type and guid: for valuable items, for items that give experience, and for all picked-up items.</summary>
    public event Action<PackType, string>? GetPreciousItemEvent, GetExpItemEvent, PickItemEvent;
    /// <summary>Raised with the guid of equipment that is better than the hero's own.</summary>
    public event Action<string>? GetBetterEquipEvent;

    /// <summary>Raises the event that offers the item, if the hero can use it.</summary>
    public void RecommendItem(ItemModel item)
    {
        if (item.packType != PackType.Item || item.config is not { } row) return;
        if (!preciousItemTypes.Contains(row.Type) && Packs.GetDrugIDListByDungeonID(Hero.MapID)?.Contains(row.ID) != true) return;
        if (preciousItemIDs.Contains(row.ID) || row.ID == Packs.lsItemID && !HasEnoughCoins()) return;
        if (Hero.LV < row.UseLV || IsOverdue(item.guid) || !IsAbleToUse(item) || !CanHelpNow(row.ID)) return;
        if (IsSpiritWeapon(row.ID) && IsFightUp(row.ID, item.score) != 1) return;
        Signals.RaiseEach(row.Type == ExperienceType ? GetExpItemEvent : GetPreciousItemEvent, item.packType, item.guid);
    }

    /// <summary>A healing potion that restores a smaller share of the hero's health isn't offered any more.</summary>
    const double MinHealedShare = 0.05;

    /// <summary>
    /// False for items whose limit is reached, for healing potions while the hero's health is full, and for those that he has outgrown.
    /// </summary>
    internal bool CanHelpNow(int item)
    {
        if (ItemConfig.Get(item) is not { } row || Packs.GetUsesLeft(row) == 0) return false;
        return !drugIDs.Contains(item) || PlayerDatas.Instance.hero is { ActorInfo: var info }
            && info.RealHp < info.RealMaxHp && row.EffectValueA1 >= info.RealMaxHp * MinHealedShare;
    }

    bool HasEnoughCoins() =>
        Packs.GetItemCountByID(PackType.Item, Packs.lsItemID, true) >= (Hero.LV >= BeginnerLevel ? lsItemCnt : BeginnerCoinCount);

    /// <summary>Raises the event that offers the equipment. The hero's very first wings are put on automatically.</summary>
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
        if (isTimed && (KnapsackTimeCDMgr.Instance.GetItemCoolById(item.guid)?.GetRemainTime() ?? 0) < MinSecondsLeft) return;
        Signals.RaiseEach(GetBetterEquipEvent, item.guid);
    }

    public void RefreshPickItem(PackType packType, string guid) { if (packType == PackType.Item) Signals.RaiseEach(PickItemEvent, packType, guid); }
}
