using Vexal.UI;

// Item categories, and whether an item can still be used.
public partial class ItemLogicUtility
{
    /// <summary>True for equipment of the realm sets.</summary>
    public bool IsRealmEquip(int itemId) => ItemConfig.Get(itemId) is { Type: >= 101 and <= 112 };
    public bool IsSuitEquip(int itemId) => ItemConfig.Get(itemId) is { Type: >= 101 and <= 112, SuiteiD: > 0 };
    /// <summary>True for equipment of divine beasts.</summary>
    public bool IsDogzEquip(int itemId) => ItemConfig.Get(itemId) is { Type: >= 119 and <= 123 };
    /// <summary>True for wings, guards and jades. The hero has one of each, with upgrades of its own.</summary>
    public bool IsSpiritWeapon(int itemId) => ItemConfig.Get(itemId) is { Type: >= 113 and <= 117 };
    public bool IsWing(int itemId) => ItemConfig.Get(itemId) is { Type: ItemTypes.Wings or ItemTypes.WingMaterial or ItemTypes.Feather };
    /// <summary>True for gifts with which players thank each other for help.</summary>
    public bool IsThanksItem(int itemId) => AssistThanksGiftConfig.Has(itemId);
    public bool IsJobCompatibleItem(int itemId) => ItemConfig.Get(itemId) is { } item && (item.JobLimit == 0 || item.JobLimit == Hero.Job);

    /// <summary>
    /// True if the item has expired. The time of an item with type 9 always runs, with type 3 it only runs once the item has a creation time.
    /// </summary>
    public bool IsOverdue(string guid) => Packs.GetItemByGuid(guid) is { isAuction: false, config: { } row } item
        && (row.EndureReduceType == 9 || row.EndureReduceType == 3 && item.GetUseDataFirstValue(ItemUseDataKey.createTime) > 0)
        && item.overdueSurplusTime < 0;

    /// <summary>Quality of the item. Refined wings can have a higher quality than the table says.</summary>
    public int GetItemQuality(int itemId, Dictionary<int, List<int>>? useDataDic)
    {
        if (ItemConfig.Get(itemId) is not { } row) return 0;
        if (useDataDic?.GetValueOrDefault(ItemUseDataKey.wingProgressValue) is not [var refined, ..]
            || WingRefineAttrConfig.GetWingsQualityModel(row.LV) is not { } qualities) return row.ItemColor;
        foreach (var (quality, needed) in qualities.Reverse()) if (needed <= refined) return quality;
        return row.ItemColor;
    }

    /// <summary>Items that are offered only when the hero gets the first one.</summary>
    [Tunable("IntroductionItem")] int[] pushItemIds { get; set; } = [];
    /// <summary>Items that are offered from a certain hero level on.</summary>
    [Tunable("NoPromptUsetItem")] Dictionary<int, int> promptUseLimitDict { get; set; } = [];

    const int Alchemy = FuncIds.Alchemy, OfflineTime = 952, GridKey = 951;

    /// <summary>True if the hero can use the item now, so that it is worth offering.</summary>
    public bool IsAbleToUse(ItemModel item)
    {
        if (item.config is not { } row) return false;
        int id = row.ID;
        if (WindowSearchConfig.Get(row.Jump) is { Lv: not 0 } window && !FuncOpen.Instance.IsFuncOpen(window.Lv)) return false;
        if (pushItemIds.Contains(id) && (Packs.GetItemCountByID(PackType.Item, id, true) > item.count || item.preItemCount != 0)) return false;
        if (promptUseLimitDict.TryGetValue(id, out int level) && Hero.LV < level) return false;
        if (Packs.IsReachUseLimit(item.guid, out _)) return false;
        if (!BoxGetItemModel.Instance.CheckOpenBoxCondition(id, out bool isBox) && isBox) return false;
        if (Packs.CheckIsDrugById(id) && Hero.realmLevel < row.RealmLimit) return false;
        if (AttrFruitConfig.Get(id) is { FuncID: 2 } && !FuncOpen.Instance.IsFuncOpen(Alchemy)) return false;
        return IsWorthUsing(item, row) && id switch
        {
            OfflineTime => HangUpSetModel.Instance.offlinePluginTime < HangUpSetModel.Instance.maxOfflinePluginTime,
            GridKey => CheckIsExtendGrid(id),
            _ => true,
        };
    }

    /// <summary>True if the feature for this item type still needs the item.</summary>
    static bool IsWorthUsing(ItemModel item, ItemConfig row) => row.Type switch
    {
        ItemTypes.BuffItem => !GetModel<BuffModel>().BastBuff(row.ID),
        ItemTypes.GodWeaponMaterial => !GetModel<MagicianModel>().IsGodWeaponMaxLevelByItem(row.ID),
        ItemTypes.MountFeed => GetModel<MountModel>().IsHint(HorseEnum.HorseDan, row.ID),
        ItemTypes.MountTreat => GetModel<MountModel>().IsHint(HorseEnum.HorseStone, row.ID),
        ItemTypes.MountUnlock => GetModel<MountModel>().IsHint(HorseEnum.HorseDebris, row.ID),
        ItemTypes.Gem => GetModel<EquipGemModel>().IsBetterGem(row.ID),
        ItemTypes.PetUnlock => GetModel<PetModel>().IsHint(PetEnum.PetDebris, row.ID),
        ItemTypes.PetFeed => GetModel<PetModel>().IsHint(PetEnum.PetDan, row.ID),
        ItemTypes.PetTreat => GetModel<PetModel>().IsHint(PetEnum.PetStone, row.ID),
        ItemTypes.WingMaterial => Instance.IsBetterWings(item),
        ItemTypes.Feather => GetModel<StrengthenModel>().IsHint(row.ID),
        ItemTypes.Recipe => CanLearnRecipe(row.ID),
        ItemTypes.ArenaTicket => ItemOperateUtility.Instance.CanUseItem(item.guid, 1, out _)
            && CrossServerOneVsOnePlayerInfo.Instance.GetDayRemainNum() < 1
            && CrossServerOneVsOnePKSeason.Instance.isSatisfyMatch,
        _ => true,
    };

    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    static bool CanLearnRecipe(int item)
    {
        if (!FuncOpen.Instance.IsFuncOpen(Alchemy)) return false;
        var alchemy = GetModel<AlchemyModel>();
        if (!alchemy.TryGetAlchemyByStudyMaterial(item, out int recipe)) return true;
        return !alchemy.IsStoveAlcheming(AlchemyConfig.Get(recipe)?.AlchemType ?? 0, out _)
            && !alchemy.IsGraspRecipe(recipe) && alchemy.TryLearn(recipe, out _);
    }

    const int WingIndex = 0;

    /// <summary>True if the material makes better wings than the hero has.</summary>
    public bool IsBetterWings(ItemModel? item)
    {
        if (item?.config is not { JumpComposeCondi: [var first, var second, var third, ..] } row) return false;
        if (!GetModel<ComposeWinModel>().TryGetThirdTypeData(first, second, third, out var recipe) || Hero.LV < recipe!.levelNeed) return false;
        if (Packs.GetItemByIndex(PackType.Equip, WingIndex)?.config?.LV >= row.LV) return false;
        return !BagItems.Any(wings => wings.config?.Type == ItemTypes.Wings && wings.config.LV >= row.LV && IsJobCompatibleItem((int)wings.itemId));
    }

    /// <summary>True if the bag has another slot to unlock and the hero has enough keys for it.</summary>
    public bool CheckIsExtendGrid(int itemId) => Packs.GetSinglePack(PackType.Item) is { } bag && bag.unlockedGridCount < GeneralDefine.maxBagGridCount
        && bag.GetCountById(itemId, true) >= GetSlotPrice(bag.unlockedGridCount - GeneralDefine.initBagGridCount + 1);

    /// <summary>Price in keys of a slot. The index counts only slots that cost something.</summary>
    internal static int GetSlotPrice(int index) => GetSlotPrice(index, FuncConfigConfig.Get("OpenBagItem"));
    internal static int GetSlotPrice(int index, FuncConfigConfig? rule) => Equation.Calculate<int>(rule?.Numerical2, ("index", index));
}
