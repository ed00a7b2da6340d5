using Vexal.UI;

/// <summary>
/// Opens the details of an item. The data is stored in two static properties, one for the item and one for the piece to compare it with; the
/// window reads them when it opens.
/// </summary>
public static partial class ItemTipUtility
{
    const string NoSuchItem = "查无此物品：{0}";

    /// <summary>Data of the shown item.</summary>
    public static TipData? mainTipData { get; set; }
    /// <summary>Data of the equipped piece to compare with the shown item, or of the chest's best item.</summary>
    public static TipData? secondaryData { get; set; }

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static PackModel Packs => GetModel<PackModel>();
    static ItemLogicUtility Rules => ItemLogicUtility.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    public static TipType GetTipType(int itemId) =>
        GeneralDefine.chestDisplayItems.Contains(itemId) ? TipType.PeerlessChest : GetTipTypeByItemType(itemId);

    static TipType GetTipTypeByItemType(int itemId) => ItemConfig.Get(itemId)?.Type switch
    {
        ItemTypes.PetUnlock or ItemTypes.MountUnlock or ItemTypes.Mount => TipType.PetMount,
        53 => TipType.KingTreasure,
        >= 61 and <= 63 => TipType.GatherSoul,
        >= 101 and <= 112 => TipType.Equip,
        113 or 114 or 116 or 117 => TipType.SpiritWeapon,
        >= 119 and <= 123 => TipType.Dogz,
        _ => TipType.Item,
    };

    /// <summary>Shows an item from one of the packs.</summary>
    /// <param name="operatable">Adds buttons for the possible operations.</param>
    public static void Show(string guid, bool operatable = true)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return;
        secondaryData = null;
        var kind = GetTipType(row.ID);
        mainTipData = kind switch
        {
            TipType.Dogz => CreateDogzEquipData(guid),
            TipType.Equip when item.isAuction => CreateEquipAuctionData(guid, operatable),
            TipType.Equip => CreateNormalEquipData(guid, operatable),
            _ => CreateItemData(guid, operatable),
        };
        if (kind == TipType.Equip && item.packType != PackType.Equip && (!item.isAuction || Rules.IsJobCompatibleItem(row.ID))) Compare(row, guid);
        Open(kind == TipType.PeerlessChest ? TipType.Item : kind, row.ID);
    }

    static void Compare(ItemConfig row, string guid)
    {
        var equippedGuid = GetModel<EquipModel>().GetEquip(new(row.LV, row.EquipPlace));
        if (equippedGuid != guid) secondaryData = CreateNormalEquipData(equippedGuid, false);
    }

    public static void Show(int itemId) => Show(new ItemViewInfo { itemId = itemId });

    /// <summary>Shows an item type that the player doesn't have to own.</summary>
    public static void Show(ItemViewInfo info)
    {
        if (ItemConfig.Get(info.itemId) is not { } row) { DebugEx.LogErrorFormat(NoSuchItem, info.itemId); return; }
        secondaryData = null;
        var kind = GetTipType(row.ID);
        var data = kind switch
        {
            TipType.Dogz => CreateDogzEquipData(row.ID),
            TipType.Equip => CreateNormalEquipData(row.ID),
            _ => CreateItemData(row.ID),
        };
        mainTipData = data;
        if (kind == TipType.PeerlessChest) PreviewChest(data);
        if (kind == TipType.Equip)
        {
            if (info.isAuctionEquip && info.legendProperty != default)
            {
                data.legendProperty = info.legendProperty;
                (data.baseInfo.score, data.baseInfo.isPreview) = (info.score, false);
            }
            if (info.compare && Rules.IsJobCompatibleItem(row.ID)) Compare(row, "");
        }
        data.getWay.defaultUnfold = info.unfoldGetWay;
        Open(kind, row.ID);
    }

    /// <summary>For a chest with a choice, the details also show the first item in it.</summary>
    static void PreviewChest(TipData chest)
    {
        chest.getWay = default;
        if (!GetModel<BoxGetItemModel>().IsSelectItemByID(chest.itemId, out var choices) || choices.Count == 0) return;
        secondaryData = CreateNormalEquipData(choices.Keys.First());
        secondaryData.getWay = default;
    }

    /// <summary>Shows a store item.</summary>
    public static void ShowGood(int goodId, int itemId)
    {
        secondaryData = null;
        bool isPiece = Rules.IsRealmEquip(itemId);
        mainTipData = isPiece ? CreateGoodEquipData(itemId, goodId) : CreateGoodItemData(itemId, goodId);
        BuyItemController.Instance.SetGood(goodId);
        WindowCenter.Instance.Open(isPiece ? "EquipTipWin" : GetTipTypeByItemType(itemId) switch
        {
            TipType.PetMount => "PetMountTipWin",
            TipType.SpiritWeapon => "SpiritWeaponTipWin",
            _ => "ItemTipWin",
        });
    }

    /// <summary>Shows equipment of another player. The data comes from other clients, so the item may not exist.</summary>
    public static void ShowCustomEquip(CustomEquipInfo info)
    {
        if (CreateCustomEquipData(info) is not { } data) { DebugEx.LogErrorFormat(NoSuchItem, info.itemId); return; }
        (mainTipData, secondaryData) = (data, null);
        WindowCenter.Instance.Open("EquipTipWin");
    }

    public static void ShowGatherSoul(int itemId, int level)
    {
        mainTipData = new() { itemId = itemId, gatherSoul = new() { packType = PackType.Deleted, index = -1, level = level } };
        WindowCenter.Instance.Open("GatherSoulTipWin");
    }

    public static void ShowGatherSoul(PackType packType, int index)
    {
        if (packType is PackType.GatherSoul or PackType.InterimPack) mainTipData = CreateGatherSoulData(packType, index);
        WindowCenter.Instance.Open("GatherSoulTipWin");
    }

    static void Open(TipType kind, int itemId)
    {
        if (kind == TipType.GatherSoul) ShowGatherSoul(itemId, 1);
        else if (kind == TipType.KingTreasure) GetModel<KingTreasureShowModel>().SetInitData(itemId);
        else WindowCenter.Instance.Open(kind switch
        {
            TipType.PetMount => "PetMountTipWin",
            TipType.SpiritWeapon => "SpiritWeaponTipWin",
            TipType.PeerlessChest => "PeerlessChestTipWin",
            TipType.Equip or TipType.Dogz => "EquipTipWin",
            _ => "ItemTipWin",
        });
    }

    [PublicApi]
    public static void PrintItemBrief(int itemId) => DebugEx.LogFormat("你查看的物品是：itemId->{0} ;name->{1}", itemId, ItemConfig.Get(itemId)?.ItemName);
    [PublicApi] public static void PrintItemBrief(int itemId, string guid) =>
        DebugEx.LogFormat("你查看的物品是：itemId->{0};name->{1};guid->{2};", itemId, ItemConfig.Get(itemId)?.ItemName, guid);
}
