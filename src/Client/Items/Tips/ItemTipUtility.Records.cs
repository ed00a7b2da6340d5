// Data of a details window, by section. Sections that don't apply keep their default value.
public static partial class ItemTipUtility
{
    public enum TipType { Item, Equip, Dogz, GatherSoul, KingTreasure, PetMount, SpiritWeapon, PeerlessChest }

    public class TipData
    {
        /// <summary>Guid of an owned item; empty if only the item type is shown.</summary>
        public string guid = "";
        /// <summary>Item id, id in the store, and the item whose exchanges are listed; 0 for none.</summary>
        public int itemId, goodId, exchangeItemId;
        public BaseInfo baseInfo;
        public BaseProperty baseProperty, petMountBaseProperty;
        public SpiritWeaponProperty spiritWeaponProperty;
        public ShenProperty shenProperty;
        public LegendProperty legendProperty;
        public SkillInfo skillInfo;
        public SuitInfo suitInfo;
        public StarInfo starInfo;
        public StrengthenProperty strengthenProperty;
        public GemInfo gemInfo;
        public TrainProperty trainProperty;
        /// <summary>Buttons in their order.</summary>
        public List<ItemOperateType>? operates;
        public WingRefineMaterials refineMaterials;
        public GetWay getWay;
        public GatherSoulInfo gatherSoul;
    }

    public record struct BaseInfo
    {
        public int itemId, count;
        /// <summary>isEquiped: the hero wears this piece. isPreview: only the item type is shown, not an owned item.</summary>
        public bool isAuction, isEquiped, isPreview;
        /// <summary>-1 if the piece isn't equipped, because stars belong to the slot.</summary>
        public int star;
        public int strengthenLevel, score;
        public bool isOverdue;
        /// <summary>In seconds.</summary>
        public int auctionSurplusTime, overdueSurplusTime;
        public int levelLimit, realmLimit, moneyLimit, evolveLevel;
    }

    /// <summary>Pairs of attribute and value, and those that the stars add.</summary>
    public record struct BaseProperty
    {
        public List<Int2>? baseProperties;
        public int star;
        public List<Int2>? starProperties;
    }

    /// <summary>Attribute, value and the quality that defines its colour.</summary>
    public record struct SpiritWeaponProperty { public int itemId; public List<Int3>? properties; }
    public record struct ShenProperty { public bool isPreview; public int itemId; public List<Int3>? properties; }

    public record struct LegendProperty
    {
        /// <summary>isPreview: the properties are those that such a piece can have; it gets trueCount of them.</summary>
        public bool isPreview;
        public int itemId, trueCount;
        public List<Int2>? properties;
        public int score;
    }

    public record struct SkillInfo { public List<int>? skills; }

    public record struct SuitInfo
    {
        public int job;
        public string? name;
        public int level;
        /// <summary>-1 if the piece isn't equipped.</summary>
        public int maxSuitLevel;
        public List<int>? places;
        public Dictionary<int, int>? placeStars;
        /// <summary>By star tier: 0, 3, 6 or 9.</summary>
        public Dictionary<int, EquipSuitPropertyEntry>? twoSuitProperties, fiveSuitProperties;
        public Dictionary<int, bool>? eightSuits;
    }

    public record struct StarInfo { public Int2 equipPosition; public int starLevel, maxLevel; }
    public record struct StrengthenProperty { public int strengthenLevel; public List<Int2>? properties; public int evolveLevel, equipPlace; }
    /// <summary>By gem socket.</summary>
    public record struct GemInfo { public Dictionary<int, bool>? activeStates; public Dictionary<int, int>? gems; }
    public record struct TrainProperty { public int level; public List<Int2>? properties; }
    public record struct WingRefineMaterials { public List<Int2>? materials; }
    public record struct GetWay { public bool defaultUnfold; public int itemId; public List<int>? ways; }
    public record struct GatherSoulInfo { public PackType packType; public int index, level; }

    /// <summary>What to show about an item type that the player doesn't have to own.</summary>
    public record struct ItemViewInfo
    {
        public int itemId;
        /// <summary>
        /// compare: also shows the piece that the hero wears in the same slot. unfoldGetWay: opens the list of ways to get the item.
        /// </summary>
        public bool compare, unfoldGetWay;
        /// <summary>
        /// True for auctioned equipment, whose own attributes and score are in <see cref="legendProperty"/> and <see cref="score"/>.
        /// </summary>
        public bool isAuctionEquip;
        public LegendProperty legendProperty;
        public int score;
    }

    /// <summary>Description of equipment that belongs to another player.</summary>
    public class CustomEquipInfo
    {
        public int job, itemId, score;
        public bool isEquiped;
        public List<Int2>? legendProperties;
        public List<int> suitPlaces = [];
        public Dictionary<int, int> placeStars = [];
        public Dictionary<EquipSuitType, int> suitLevels = [];
        public int strengthenLevel, starLevel, evolveLevel;
        public List<Int2>? trainProperties;
        public Dictionary<int, bool> gemHoleActiveStates = [];
        public Dictionary<int, int> gems = [];
        public List<int> equipSkillList = [];
    }

    /// <summary>Equipment that a player has linked in the chat, as JSON.</summary>
    public class CustomItemPlus
    {
        public int ItemID, count;
        /// <summary>1 if the owner wears it.</summary>
        public int Equipped;
        /// <summary>1 if only the item type is shown, not this individual piece.</summary>
        public int Preview;
        public int Star, PlusLV, EvolveLV;
        public string? UserData;
        public int[]? Stone;
        public CustomEquipWash? Wash;
        /// <summary>Equipment that the owner wears: pairs of item id and stars.</summary>
        public int[][]? Equips;
        public int[]? suitPlaces, suitLevels, placeStars;
    }

    public class CustomEquipWash
    {
        public int LV;
        public int[]? Value;
    }
}
