using Vexal.UI;

// Collects the data of each section. Methods with a guid read the hero's own item, those with an item id only the tables.
public static partial class ItemTipUtility
{
    const int VariantEffect = 220, SuitSlotCount = 8, GemHoleCount = 4;
    /// <summary>
    /// An item with the effect <c>VariantEffect</c> has the attributes of another item, which can refer to a further one. A longer chain than
    /// this is an error in the table.
    /// </summary>
    const int MaxVariantDepth = 5;
    static readonly int[] suitStarTiers = [0, 3, 6, 9];

    static Int2 GetPosition(ItemConfig row) => new(row.LV, row.EquipPlace);
    static bool IsEquipped(ItemConfig row, string guid) => GetModel<EquipModel>().GetEquip(GetPosition(row)) == guid;
    /// <summary>Highest number of stars for the item's quality and level.</summary>
    static int GetMaxStars(ItemConfig row) => EquipStarModel.GetMaxStarLevel(row.ItemColor, row.LV);
    static int GetOpeningPrice(ItemConfig row) => row.Type == ItemTypes.Chest ? ChestsConfig.Get(row.ID)?.OpenMoney ?? 0 : 0;
    static List<Int2> ToPairs(IEnumerable<int>? ids, IEnumerable<int>? values) =>
        ids is null || values is null ? [] : [.. ids.Zip(values, static (id, value) => new Int2(id, value))];

    public static BaseInfo GetBaseInfo(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return default;
        bool isEquipped = IsEquipped(row, guid);
        return new()
        {
            itemId = row.ID, count = item.count, isAuction = item.isAuction, isEquiped = isEquipped,
            star = isEquipped ? GetModel<EquipStarModel>().GetEquipStarLevel(GetPosition(row)) : -1, strengthenLevel = isEquipped
            ? StrengthenLevel(row) : 0,
            score = item.score, isOverdue = Rules.IsOverdue(guid), auctionSurplusTime = item.isAuction ? item.auctionSurplusTime : 0,
            overdueSurplusTime = item.overdueSurplusTime, levelLimit = item.isAuction ? 0 : row.UseLV, realmLimit = item.isAuction ? 0
            : row.RealmLimit,
            moneyLimit = GetOpeningPrice(row),
        };
    }

    public static BaseInfo GetBaseInfo(int itemId) => ItemConfig.Get(itemId) is not { } row ? default : new()
    {
        itemId = itemId, isPreview = true, score = Rules.GetEquipScore(itemId, null, true), levelLimit = row.UseLV, realmLimit = row.RealmLimit,
        moneyLimit = GetOpeningPrice(row),
    };

    static int StrengthenLevel(ItemConfig row)
    {
        var strength = GetModel<EquipStrengthModel>();
        return Math.Min(strength.GetStrengthLevel(row.LV, row.EquipPlace),
            strength.GetEquipLevelMax(strength.GetEquipStrengthType(row.EquipPlace), row.LV));
    }

    public static BaseProperty GetBaseProperty(int itemId)
    {
        var row = ItemConfig.Get(itemId);
        for (int step = 0; row is { Effect1: VariantEffect }; step++)
        {
            if (step == MaxVariantDepth) { DebugEx.LogErrorFormat("Item {0} is a variant of itself", itemId); return new() { baseProperties = [] }; }
            row = ItemConfig.Get(row.EffectValueA1);
        }
        if (row is null) return new() { baseProperties = [] };
        Int2[] effects = [new(row.Effect1, row.EffectValueA1), new(row.Effect2, row.EffectValueA2), new(row.Effect3, row.EffectValueA3),
            new(row.Effect4, row.EffectValueA4), new(row.Effect5, row.EffectValueA5)];
        return new() { baseProperties = [.. effects.Skip(Rules.IsDogzEquip(row.ID) ? 1 : 0).Where(static effect => effect.x != 0)] };
    }

    public static BaseProperty GetBaseProperty(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return default;
        var property = GetBaseProperty(row.ID);
        if (!IsEquipped(row, guid)) return property;
        int star = Math.Min(GetModel<EquipStarModel>().GetEquipStarLevel(GetPosition(row)), GetMaxStars(row));
        return property with { star = star, starProperties = star > 0 ? StarProperties(GetPosition(row), star) : [] };
    }

    static List<Int2> StarProperties(Int2 position, int star) => [.. EquipStarConfig.Get(position.x, position.y, star)?.BaseAttrInfo ?? []];

    public static SpiritWeaponProperty GetSpiritWeaponProperty(int itemId)
    {
        if (SpiritWeaponConfig.Get(itemId) is not { AttrIDList: { } ids } row) return default;
        int GetValueAt(int[]? list, int at) => at < list?.Length ? list[at] : 0;
        return new() { itemId = itemId,
            properties = [.. ids.Select((id, at) => new Int3(id, GetValueAt(row.AttrValueList, at), GetValueAt(row.AttrColorList, at)))] };
    }

    public static LegendProperty GetLegendProperty(string guid) =>
        Packs.GetItemByGuid(guid) is { } item ? GetLegendProperty((int)item.itemId, item.useDataDict) : default;

    /// <summary>For an item that isn't in the hero's packs, e.g. in the auction house or a mail.</summary>
    public static LegendProperty GetLegendProperty(int itemId, Dictionary<int, List<int>>? userData) => new()
    {
        itemId = itemId,
        properties = ToPairs(userData?.GetValueOrDefault(ItemUseDataKey.legendAttrID), userData?.GetValueOrDefault(ItemUseDataKey.legendAttrValue)),
    };

    public static LegendProperty GetLegendProperty(int itemId)
    {
        if (ItemConfig.Get(itemId) is { Effect1: VariantEffect })
            return new() { itemId = itemId, properties = AppointItemConfig.Get(itemId) is { } variant
                ? ToPairs(variant.LegendAttrID, variant.LegendAttrValue) : [] };
        if (LegendPropertyUtility.GetLegendProFromEquipShen(itemId) is { } divine) return new() { itemId = itemId, properties = divine };
        return new()
        {
            itemId = itemId, isPreview = true, properties = LegendPropertyUtility.GetEquipProperties(itemId),
            trueCount = LegendPropertyUtility.GetEquipPropertyCount(itemId),
        };
    }

    public static List<int>? GetSkillInfo(int itemId) =>
        ItemConfig.Get(itemId) is not { } row ? null : [.. new[] { row.AddSkill1, row.AddSkill2 }.Where(static skill => skill != 0)];
    public static List<int>? GetSkillInfo(int itemId, string guid) =>
        Packs.GetItemByGuid(guid)?.GetUseData(ItemUseDataKey.equipSkills) is { Count: > 0 } ownSkills ? ownSkills : GetSkillInfo(itemId);
    public static List<int>? GetSkillInfo(int itemId, CustomEquipInfo info) =>
        info.equipSkillList is { Count: > 0 } ownSkills ? ownSkills : GetSkillInfo(itemId);

    static SuitInfo EmptySuit(ItemConfig row) => new()
    {
        job = row.JobLimit, name = EquipSuitConfig.GetConfigs(row.JobLimit, row.LV, (int)EquipSuitType.TwoSuit) is [var first, ..] ? first.name : "",
        level = row.LV, places = [], placeStars = [], twoSuitProperties = [], fiveSuitProperties = [], eightSuits = [],
    };

    public static SuitInfo GetSuitInfo(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { SuiteiD: > 0 } row }) return default;
        bool isEquipped = IsEquipped(row, guid);
        var suit = EmptySuit(row) with { maxSuitLevel = isEquipped ? EquipStarModel.GetMaxStarLevel(row.LV) : -1 };
        if (isEquipped) AddEquippedSlots(row.LV, suit.placeStars!);
        suit.places!.AddRange(suit.placeStars!.Keys);
        AddSuitBonuses(suit, isEquipped);
        return suit;
    }

    public static SuitInfo GetSuitInfo(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { SuiteiD: > 0 } row) return default;
        var suit = EmptySuit(row) with { maxSuitLevel = EquipStarModel.GetMaxStarLevel(row.LV), places = [row.EquipPlace] };
        AddEquippedSlots(row.LV, suit.placeStars!);
        AddSuitBonuses(suit, true);
        return suit;
    }

    static void AddEquippedSlots(int level, Dictionary<int, int> stars)
    {
        for (int place = 1; place <= SuitSlotCount; place++)
            if (Packs.GetItemByGuid(GetModel<EquipModel>().GetEquip(new(level, place)))?.config is { SuiteiD: > 0 })
                stars[place] = GetModel<EquipStarModel>().GetEquipStarLevel(new(level, place));
    }

    static void AddSuitBonuses(SuitInfo suit, bool isActive)
    {
        var equips = GetModel<EquipModel>();
        int eight = isActive ? equips.GetSuitLevel(suit.level, EquipSuitType.EightSuit) : -1;
        foreach (int tier in suitStarTiers)
        {
            if (tier > 0 && suit.maxSuitLevel < tier) break;
            suit.twoSuitProperties![tier] = Entry(EquipSuitType.TwoSuit);
            suit.fiveSuitProperties![tier] = Entry(EquipSuitType.FiveSuit);
            suit.eightSuits![tier] = eight >= tier;

            EquipSuitPropertyEntry Entry(EquipSuitType type)
            {
                var entry = equips.GetEquipSuitEntry(suit.level, tier, type);
                entry.actived &= isActive;
                return entry;
            }
        }
    }

    public static StarInfo GetStarInfo(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } || !EquipModel.IsRealmEquip(row.EquipPlace)) return default;
        return GetStarInfo(row.ID) with { starLevel = IsEquipped(row, guid) ? GetModel<EquipStarModel>().GetStarLevel(GetPosition(row)) : 0 };
    }

    public static StarInfo GetStarInfo(int itemId) => ItemConfig.Get(itemId) is { } row && EquipModel.IsRealmEquip(row.EquipPlace)
        ? new() { equipPosition = GetPosition(row), maxLevel = GetMaxStars(row) } : default;

    public static StrengthenProperty GetStrengthenProperty(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } || !IsEquipped(row, guid)) return default;
        var (strength, level) = (GetModel<EquipStrengthModel>(), StrengthenLevel(row));
        return new()
        {
            strengthenLevel = level, properties = StrengthProperties(strength.GetEquipStrengthType(row.EquipPlace), level),
            evolveLevel = strength.GetStrengthEvolveLevel(row.LV, row.EquipPlace), equipPlace = row.EquipPlace,
        };
    }

    static List<Int2> StrengthProperties(int type, int level) =>
        ItemPlusConfig.GetTypeAndLevel(type, level) is { } row ? ToPairs(row.attType, row.attValue) : [];

    public static bool IsEquipGemHoleOpen(Int2 equipPosition, int maxStar, int hole) =>
        GetModel<EquipGemModel>().IsGemHoleOpen(hole, Math.Min(GetModel<EquipStarModel>().GetStarLevel(equipPosition), maxStar), Hero.VIPLv);

    public static GemInfo GetGemInfo(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return default;
        var info = GetGemInfo(row.ID) with { gems = [] };
        if (item.packType == PackType.Equip && GetModel<EquipGemModel>().TryGetEquipGems(row.LV, row.EquipPlace, out var gems))
            for (int hole = 0; hole < gems!.Length; hole++) info.gems![hole] = gems[hole];
        return info;
    }

    public static GemInfo GetGemInfo(int itemId) => ItemConfig.Get(itemId) is not { } row ? default : new()
    {
        activeStates = Enumerable.Range(0, GemHoleCount)
            .ToDictionary(static hole => hole, hole => IsEquipGemHoleOpen(GetPosition(row), GetMaxStars(row), hole)),
    };

    /// <summary>Only the first two attributes are shown.</summary>
    public static TrainProperty GetTrainProperty(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } || !IsEquipped(row, guid)) return default;
        var (training, position) = (GetModel<EquipTrainModel>(), GetPosition(row));
        int type = training.GetTrainType(row.EquipPlace), star = Math.Min(GetMaxStars(row), GetModel<EquipStarModel>().GetEquipStarLevel(position));
        int level = Math.Min(WashLevelMaxConfig.Get(type, star)?.levelMax ?? 1, training.GetTrainLevel(position));
        if (EquipWashConfig.Get(type, level)?.config is not { } wash)
            return new() { level = level, properties = EquipWashConfig.Get(type, 1)?.config is { } first
                ? [new(first.attType1, 0), new(first.attType2, 0)] : null };
        var trained = training.GetTrainedProperties(position);
        return new()
        {
            level = level, properties =
            [new(wash.attType1, Math.Min(trained.x, wash.attMax1)), new(wash.attType2, Math.Min(trained.y, wash.attMax2))],
        };
    }

    public static ShenProperty GetShenProperty(int itemId) =>
        new() { isPreview = true, itemId = itemId, properties = ShenPropertyUtility.GetEquipShenProperties(itemId) };

    /// <summary>Contains only ways that are open for the hero today.</summary>
    public static GetWay GetGetWay(int itemId) => ItemConfig.Get(itemId) is not { } row ? default : new()
    {
        itemId = itemId,
        ways = [.. (row.GetWay ?? []).Where(static id => GetItemWaysConfig.Get(id) is { } way
            && (way.FuncOpenId == 0 || FuncOpen.Instance.IsFuncOpen(way.FuncOpenId))
            && (way.ActiveType == -1 || OpenServerActivityCenter.Instance.IsActivityOpen(way.ActiveType)))],
    };

    /// <summary>Attributes of the pet or mount that the item unlocks.</summary>
    public static BaseProperty GetPetMountBaseProperty(int itemId)
    {
        var attributes = ItemConfig.Get(itemId)?.Type switch
        {
            ItemTypes.PetUnlock => GetModel<PetModel>().GetPetAttrAddDict(PetInfoConfig.GetItemUnLockPet(itemId)),
            ItemTypes.MountUnlock or ItemTypes.Mount => GetModel<MountModel>().GetMountAttrAddDict(HorseConfig.GetItemUnLockHorse(itemId)),
            _ => null,
        };
        return new() { baseProperties = attributes?.Select(static pair => new Int2(pair.Key, pair.Value)).ToList() };
    }

    public static List<Int2>? GetWingRefineMaterials(string guid) => Packs.GetItemByGuid(guid) is { config.Type: ItemTypes.Wings } wing
        ? ToPairs(wing.GetUseData(ItemUseDataKey.wingMaterialItemID), wing.GetUseData(ItemUseDataKey.wingMaterialItemCount)) : null;
}
