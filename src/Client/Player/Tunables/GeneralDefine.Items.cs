using Newtonsoft.Json.Linq;

/// <summary>Settings of items, packs, equipment and currencies.</summary>
public static partial class GeneralDefine
{
    [Tunable("InitBagCellCount")] public static int initBagGridCount { get; private set; }
    [Tunable("MaxBagCellCount")] public static int maxBagGridCount { get; private set; }
    [Tunable("InitDepotCellCount")] public static int initDepotGridCount { get; private set; }
    [Tunable("MaxDepotCellCount")] public static int maxDepotGridCount { get; private set; }
    /// <summary>Pack → types of items that it holds.</summary>
    [Tunable("PutInItemPack")] public static Dictionary<int, List<int>> itemPutInPackDict { get; private set; } = [];

    /// <summary>Items that represent currencies and experience in lists of rewards.</summary>
    [Tunable("MoneyDisplayModel")] public static Dictionary<int, int> moneyDisplayIds { get; private set; } = [];
    [Tunable("MoneyDisplayModel", 2)] public static int expDisplayId { get; private set; }

    /// <summary>
    /// Star upgrades, in percent: change of the success rate for each level that the material is above or below the piece, and the limits of the
    /// rate without and with a suit material.
    /// </summary>
    [Tunable("EquipStarRate", EntryIndex = 0)] public static int equipStarUpAmendFactor { get; private set; }
    [Tunable("EquipStarRate", EntryIndex = 1)] public static int equipStarDownAmendFactor { get; private set; }
    [Tunable("EquipStarRate", 2, EntryIndex = 0)] public static int normalEquipStarUpgradeRateFloor { get; private set; }
    [Tunable("EquipStarRate", 2, EntryIndex = 1)] public static int normalEquipStarUpgradeRateCeiling { get; private set; }
    [Tunable("EquipStarRate", 3, EntryIndex = 0)] public static int suitEquipStarUpgradeRateFloor { get; private set; }
    [Tunable("EquipStarRate", 3, EntryIndex = 1)] public static int suitEquipStarUpgradeRateCeiling { get; private set; }
    /// <summary>Star limit, by item colour and equipment level.</summary>
    [Tunable("EquipPartStar")] public static Dictionary<int, Dictionary<int, int>> equipStarLimit { get; private set; } = [];

    /// <summary>From this level on, blue equipment is put on at once.</summary>
    [Tunable("BlueEquipJumpLevel")] public static int BlueEquipJumpLevel { get; private set; }
    /// <summary>Equipment places whose pieces have a score.</summary>
    [Tunable("EquipUpType")] public static int[] CompareEquipPlaces { get; private set; } = [];
    /// <summary>The item that every training uses up.</summary>
    [Tunable("EquipWashMustID")] public static int equipTrainMustItemId { get; private set; }
    /// <summary>Colours of items that can be selected for decomposition in the bag.</summary>
    [Tunable("EquipDecomposeScreen", 2)] public static List<int> equipDecomposeScreen { get; private set; } = [];

    public static Dictionary<int, string> equipPlaceNameDict { get; private set; } = [];

    [Tunable("EquipArea")] static void ReadEquipPlaceNames(string places, string names)
    {
        var (ids, texts) = (ConfigParse.GetMultipleStr<int>(places)!, ConfigParse.GetMultipleStr(names)!);
        equipPlaceNameDict = [];
        for (int i = 0; i < ids.Length; i++)
            if (!equipPlaceNameDict.TryAdd(ids[i], texts[i])) DebugEx.LogError("EquipArea : 装备位置重复");
    }

    /// <summary>Guardians that pick up drops for the hero.</summary>
    [Tunable("GuardianPickUpID")] public static List<int> GuardianPickUpID { get; private set; } = [];
    /// <summary>Drops that auto-play picks up while the hero needs potions: item types and single items.</summary>
    [Tunable("AutoBuyDrug", 2)] public static int[] ImportantItemType { get; private set; } = [];
    [Tunable("AutoBuyDrug", 3)] public static int[] ImportantItemID { get; private set; } = [];
    [Tunable("BuyItemPrice")] public static int[] autoBuyItemIds { get; private set; } = [];
    [Tunable("BuyItemPrice", 2)] public static int[] autoBuyItemPrices { get; private set; } = [];

    /// <summary>Precious items that are used in the bag. Their popup opens the bag instead of using them.</summary>
    [Tunable("ItemPush", 2)] public static List<int> onlyUsedAtBackpackItems { get; private set; } = [];
    /// <summary>Chests whose tip lists the possible contents.</summary>
    [Tunable("ChestShowItems")] public static List<int> chestDisplayItems { get; private set; } = [];

    /// <summary>
    /// Mystery shop: the refresh ticket, number of refreshes today → tickets for the next one, the price of a ticket, and the seconds until the
    /// shop refreshes by itself.
    /// </summary>
    [Tunable("MysteryShopRefresh")] public static int mysteryShopRefreshItem { get; private set; }
    [Tunable("MysteryShopRefresh", 2)] public static Dictionary<int, int> mysteryShopRefreshItemCount { get; private set; } = [];
    [Tunable("MysteryShopRefresh", 3)] public static int mysteryShopRefreshItemValue { get; private set; }
    [Tunable("MysteryShopRefresh", 4)] public static int mysteryShopRefreshInterval { get; private set; }
    [Tunable("AuctionItem")] public static int acutionItemHour { get; private set; }

    [Tunable("WingRealmLimit")] public static Dictionary<int, int> wingEquipLimits { get; private set; } = [];
    /// <summary>God weapon type → model that windows show.</summary>
    [Tunable("GodModel")] public static Dictionary<int, string> godWeaponMobs { get; private set; } = [];

    /// <summary>
    /// Drops with a light effect: hero level below which the rule applies → minimum item level, colour and stars. Two rarer kinds of items have
    /// rules of their own.
    /// </summary>
    [Tunable("ItemEquipmentEffect")] public static Dictionary<int, int[]> itemDropEffect { get; private set; } = [];
    [Tunable("ItemEquipmentEffect", 2)] public static Dictionary<int, int[]> xllyDropEffect { get; private set; } = [];
    [Tunable("ItemEquipmentEffect", 3)] public static Dictionary<int, int[]> xqryDropEffect { get; private set; } = [];
    /// <summary>Item colour → light effect, and the maximum number of effects at the same time.</summary>
    [Tunable("IeemEquipmentEffectQuality")] public static Dictionary<int, int> dropEffectQuality { get; private set; } = [];
    [Tunable("ItemMaskEffect")] public static int maxItemDropEffectCount { get; private set; }
    /// <summary>Item → the only maps on which its drop has a light effect.</summary>
    public static Dictionary<int, List<int>> DropItemEffectMapID { get; private set; } = [];
    [Tunable("DropItemEffectMapID")] static void ReadDropEffectMaps(string cell) =>
        DropItemEffectMapID = ParseJson<Dictionary<int, List<int>>>(cell).ToDictionary(item => item.Key, item => item.Value.Distinct().ToList());

    /// <summary>Items that always have a light effect below the hero level, as [id] or [first id, last id].</summary>
    public static Dictionary<int, List<int[]>> customDropEffect { get; private set; } = [];
    [Tunable("ItemEquipmentEffectItem")] static void ReadCustomDropEffects(string cell) =>
        customDropEffect = ParseJson<Dictionary<int, List<JToken>>>(cell).ToDictionary(level => level.Key, level => level.Value.ConvertAll(
            entry => entry is JArray range ? (int[])[(int)range[0], (int)range[1]] : [(int)entry]));
}
