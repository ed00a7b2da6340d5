// What a tip is made of. A section that does not apply keeps its zero value.
public static partial class ItemTipUtility
{
    public enum TipType { Item, Equip, Dogz, GatherSoul, KingTreasure, PetMount, SpiritWeapon, PeerlessChest }

    public class TipData
    {
        /// <summary>The owned thing; empty for a kind.</summary>
        public string guid = "";
        /// <summary>What the store sells it as, and whose exchanges are listed; 0 for none.</summary>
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
        /// <summary>The buttons, in their order.</summary>
        public List<ItemOperateType>? operates;
        public WingRefineMaterials refineMaterials;
        public GetWay getWay;
        public GatherSoulInfo gatherSoul;
    }

    public record struct BaseInfo
    {
        public int itemId, count;
        /// <summary>The hero wears this very piece; it is a kind, not a thing that somebody owns.</summary>
        public bool isAuction, isEquiped, isPreview;
        /// <summary>-1 for a piece that is not worn: stars belong to the place.</summary>
        public int star;
        public int strengthenLevel, score;
        public bool isOverdue;
        /// <summary>Seconds.</summary>
        public int auctionSurplusTime, overdueSurplusTime;
        public int levelLimit, realmLimit, moneyLimit, evolveLevel;
    }

    /// <summary>Pairs of attribute and value; the stars add theirs.</summary>
    public record struct BaseProperty
    {
        public List<Int2>? baseProperties;
        public int star;
        public List<Int2>? starProperties;
    }

    /// <summary>Attribute, value and the quality in whose colour it shines.</summary>
    public record struct SpiritWeaponProperty { public int itemId; public List<Int3>? properties; }
    public record struct ShenProperty { public bool isPreview; public int itemId; public List<Int3>? properties; }

    public record struct LegendProperty
    {
        /// <summary>What a piece of the kind may get; it gets so many of them.</summary>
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
        /// <summary>-1 for a piece that is not worn.</summary>
        public int maxSuitLevel;
        public List<int>? places;
        public Dictionary<int, int>? placeStars;
        /// <summary>By star tier: 0, 3, 6, 9.</summary>
        public Dictionary<int, EquipSuitPropertyEntry>? twoSuitProperties, fiveSuitProperties;
        public Dictionary<int, bool>? eightSuits;
    }

    public record struct StarInfo { public Int2 equipPosition; public int starLevel, maxLevel; }
    public record struct StrengthenProperty { public int strengthenLevel; public List<Int2>? properties; public int evolveLevel, equipPlace; }
    /// <summary>By hole.</summary>
    public record struct GemInfo { public Dictionary<int, bool>? activeStates; public Dictionary<int, int>? gems; }
    public record struct TrainProperty { public int level; public List<Int2>? properties; }
    public record struct WingRefineMaterials { public List<Int2>? materials; }
    public record struct GetWay { public bool defaultUnfold; public int itemId; public List<int>? ways; }
    public record struct GatherSoulInfo { public PackType packType; public int index, level; }

    /// <summary>What a window wants to know of a kind of thing.</summary>
    public record struct ItemViewInfo
    {
        public int itemId;
        /// <summary>Beside what the hero wears there; with the ways to get it open.</summary>
        public bool compare, unfoldGetWay;
        /// <summary>A piece in the auction house has attributes and a score already.</summary>
        public bool isAuctionEquip;
        public LegendProperty legendProperty;
        public int score;
    }

    /// <summary>Everything about a piece that is not the hero's own.</summary>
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

    /// <summary>A piece as players send it into the chat, in JSON.</summary>
    public class CustomItemPlus
    {
        public int ItemID, count;
        /// <summary>1 = its owner wears it.</summary>
        public int Equipped;
        /// <summary>1 = only its kind matters, not this very piece.</summary>
        public int Preview;
        public int Star, PlusLV, EvolveLV;
        public string? UserData;
        public int[]? Stone;
        public CustomEquipWash? Wash;
        /// <summary>What the owner wears: item and star.</summary>
        public int[][]? Equips;
        public int[]? suitPlaces, suitLevels, placeStars;
    }

    public class CustomEquipWash
    {
        public int LV;
        public int[]? Value;
    }
}
