using Vexal.UI;

// Creates the data of the details window for each kind of item.
public static partial class ItemTipUtility
{
    public static TipData CreateNormalEquipData(int itemId) => new()
    {
        itemId = itemId, baseInfo = GetBaseInfo(itemId), baseProperty = GetBaseProperty(itemId), legendProperty = GetLegendProperty(itemId),
        spiritWeaponProperty = GetSpiritWeaponProperty(itemId), skillInfo = new() { skills = GetSkillInfo(itemId) }, suitInfo = GetSuitInfo(itemId),
        gemInfo = GetGemInfo(itemId), starInfo = GetStarInfo(itemId), getWay = GetGetWay(itemId), shenProperty = GetShenProperty(itemId),
    };

    public static TipData? CreateNormalEquipData(string guid, bool operatable)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return null;
        return new()
        {
            guid = guid, itemId = row.ID, baseInfo = GetBaseInfo(guid), baseProperty = GetBaseProperty(guid),
            legendProperty = GetLegendProperty(guid),
            skillInfo = new() { skills = GetSkillInfo(row.ID, guid) }, suitInfo = GetSuitInfo(guid), starInfo = GetStarInfo(guid),
            strengthenProperty = GetStrengthenProperty(guid), gemInfo = GetGemInfo(guid), trainProperty = GetTrainProperty(guid),
            spiritWeaponProperty = GetSpiritWeaponProperty(row.ID), shenProperty = GetShenProperty(row.ID), operates = operatable
            ? GetOperates(guid) : null,
        };
    }

    public static TipData CreateDogzEquipData(int itemId) => new()
    {
        itemId = itemId, baseInfo = GetBaseInfo(itemId), baseProperty = GetBaseProperty(itemId), legendProperty = GetLegendProperty(itemId),
        getWay = GetGetWay(itemId),
    };

    public static TipData? CreateDogzEquipData(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return null;
        return new()
        {
            guid = guid, itemId = row.ID, baseInfo = GetBaseInfo(guid), baseProperty = GetBaseProperty(guid),
            legendProperty = GetLegendProperty(guid),
            operates = GetOperates(guid),
        };
    }

    public static TipData CreateItemData(int itemId) => new()
    {
        itemId = itemId, exchangeItemId = itemId, baseInfo = GetBaseInfo(itemId), baseProperty = GetBaseProperty(itemId),
        spiritWeaponProperty = GetSpiritWeaponProperty(itemId), legendProperty = GetLegendProperty(itemId),
        petMountBaseProperty = GetPetMountBaseProperty(itemId), getWay = GetGetWay(itemId), shenProperty = GetShenProperty(itemId),
        // Runes have no guid, because they are in a pack of their own.
        operates = RuneModel.Instance.IsInPack(itemId) ? [ItemOperateType.gotoPuton] : null,
    };

    public static TipData? CreateItemData(string guid, bool operatable)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return null;
        return new()
        {
            guid = guid, itemId = row.ID, baseInfo = GetBaseInfo(guid), legendProperty = GetLegendProperty(guid),
            refineMaterials = new() { materials = GetWingRefineMaterials(guid) }, baseProperty = GetBaseProperty(row.ID),
            spiritWeaponProperty = GetSpiritWeaponProperty(row.ID), petMountBaseProperty = GetPetMountBaseProperty(row.ID),
            shenProperty = GetShenProperty(row.ID), operates = operatable ? GetOperates(guid) : null,
        };
    }

    public static TipData? CreateEquipAuctionData(string guid, bool operatable)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row }) return null;
        var legend = GetLegendProperty(guid);
        return new()
        {
            guid = guid, itemId = row.ID, baseInfo = GetBaseInfo(guid), skillInfo = new() { skills = GetSkillInfo(row.ID, guid) },
            legendProperty = legend.properties is { Count: > 0 } ? legend : GetLegendProperty(row.ID), baseProperty = GetBaseProperty(row.ID),
            spiritWeaponProperty = GetSpiritWeaponProperty(row.ID), suitInfo = GetSuitInfo(row.ID), operates = operatable ? GetOperates(guid) : null,
        };
    }

    public static TipData CreateGoodEquipData(int itemId, int goodId) => new()
    {
        itemId = itemId, goodId = goodId, baseInfo = GetBaseInfo(itemId), baseProperty = GetBaseProperty(itemId),
        spiritWeaponProperty = GetSpiritWeaponProperty(itemId), legendProperty = GetLegendProperty(itemId),
        skillInfo = new() { skills = GetSkillInfo(itemId) }, suitInfo = GetSuitInfo(itemId), gemInfo = GetGemInfo(itemId),
        starInfo = GetStarInfo(itemId), shenProperty = GetShenProperty(itemId), operates = GetGoodOperates(goodId),
    };

    public static TipData CreateGoodItemData(int itemId, int goodId) => new()
    {
        itemId = itemId, goodId = goodId, baseInfo = GetBaseInfo(itemId), baseProperty = GetBaseProperty(itemId),
        legendProperty = GetLegendProperty(itemId), spiritWeaponProperty = GetSpiritWeaponProperty(itemId),
        petMountBaseProperty = GetPetMountBaseProperty(itemId), shenProperty = GetShenProperty(itemId), operates = GetGoodOperates(goodId),
    };

    public static TipData? CreateGatherSoulData(PackType packType, int index)
    {
        if (FindSoul(packType, index) is not { } soul) return null;
        return new()
        {
            itemId = soul.id, gatherSoul = new() { packType = packType, index = soul.index, level = soul.level },
            operates = GetGatherSoulOperates(packType, index),
        };
    }

    static GatherSoulItem? FindSoul(PackType packType, int index)
    {
        GatherSoulItem? soul;
        if (packType == PackType.GatherSoul) GetModel<VirtualPackModel>().TryGetItem(packType, index, out soul);
        else GetModel<GatheringSoulModel>().TryGetItem(index, out soul);
        return soul;
    }

    /// <summary>Null if the item doesn't exist. Values that the description doesn't contain are treated as 0.</summary>
    public static TipData? CreateCustomEquipData(CustomEquipInfo info)
    {
        if (ItemConfig.Get(info.itemId) is not { } row) return null;
        var (id, place) = (row.ID, row.EquipPlace);
        var property = GetBaseProperty(id);
        if (info.starLevel >= 1) (property.star, property.starProperties) = (info.starLevel, StarProperties(new(row.LV, place), info.starLevel));
        int strengthType = GetModel<EquipStrengthModel>().GetEquipStrengthType(place);
        return new()
        {
            itemId = id, baseProperty = property, shenProperty = GetShenProperty(id),
            baseInfo = new()
            {
                itemId = id, isEquiped = info.isEquiped, star = info.starLevel, strengthenLevel = info.strengthenLevel, score = info.score,
                evolveLevel = info.evolveLevel,
            },
            legendProperty = new() { properties = info.legendProperties },
            skillInfo = new() { skills = GetSkillInfo(id, info) },
            suitInfo = Rules.IsSuitEquip(id) ? CreateSuitInfo(row, info) : default,
            starInfo = new() { equipPosition = new(row.LV, place), starLevel = info.starLevel, maxLevel = GetMaxStars(row) },
            strengthenProperty = new()
            {
                strengthenLevel = info.strengthenLevel, properties = StrengthProperties(strengthType, info.strengthenLevel),
                evolveLevel = info.evolveLevel, equipPlace = place,
            },
            gemInfo = new() { activeStates = info.gemHoleActiveStates, gems = info.gems },
            trainProperty = new() { properties = info.trainProperties },
        };
    }

    static SuitInfo CreateSuitInfo(ItemConfig row, CustomEquipInfo info)
    {
        var suit = EmptySuit(row)
            with { maxSuitLevel = EquipStarModel.GetMaxStarLevel(row.LV), places = info.suitPlaces, placeStars = info.placeStars };
        int Level(EquipSuitType type) => info.suitLevels?.GetValueOrDefault(type, -1) ?? -1;
        foreach (int star in suitStarTiers)
        {
            suit.twoSuitProperties![star] = CreateSuitEntry(row, EquipSuitType.TwoSuit, star, Level(EquipSuitType.TwoSuit) >= star);
            suit.fiveSuitProperties![star] = CreateSuitEntry(row, EquipSuitType.FiveSuit, star, Level(EquipSuitType.FiveSuit) >= star);
            suit.eightSuits![star] = Level(EquipSuitType.EightSuit) >= star;
        }
        return suit;
    }

    static EquipSuitPropertyEntry CreateSuitEntry(ItemConfig row, EquipSuitType type, int star, bool actived) => new()
    {
        type = type, actived = actived,
        properties = [.. EquipSuitConfig.GetConfigs(row.JobLimit, row.LV, (int)type)?.Find(tier => tier.star == star)?.attr ?? []],
    };
}
