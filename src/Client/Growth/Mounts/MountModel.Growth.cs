using Vexal.UI;

// Feeding of mounts and the attributes that the hero gets from mounts.
public partial class MountModel
{
    const int Health = 6, Attack = 7, Defence = 8;

    [Tunable("HorseUpItem")] public int horseUpItemId { get; private set; }
    /// <summary>Experience that windows show for each food item.</summary>
    [Tunable("HorseUpItem", 2)] public int HorseDanExp { get; private set; }
    /// <summary>Pairs of attribute and value that each food item gives permanently.</summary>
    [Tunable("HorseUpItem", 3)] public List<List<int>> horseDanAttr { get; private set; } = [];
    /// <summary>The order in which windows list attributes.</summary>
    [Tunable("HorseUpItem", 4)] public List<int> HorseAttrSort { get; private set; } = [];
    public int horseUpItemCost { get; private set; } = 10;

    /// <summary>Total attributes from the mount level, feeding and unlocked mounts, and the additional fight power of unlocked mounts.</summary>
    public readonly Dictionary<int, int> HorseAllAttr = [];
    public int activeAllSkinAddPower { get; private set; }
    /// <summary>Attribute stone id → number used.</summary>
    public readonly OrderedDictionary<int, int> _DicMountItem = [];
    /// <summary>Attribute stone to select when its window opens.</summary>
    public int MountStoneItemId { get; set; }

    void UpdateAttributes()
    {
        HorseAllAttr.Clear();
        activeAllSkinAddPower = GetMountSkinAddFightPower();
        var steps = Enumerable.Range(1, HorseLV).Select(HorseLVUpConfig.Get).OfType<HorseLVUpConfig>().ToArray();
        int eaten = HorseEatCount + steps.Where(step => step.HorseLV < HorseLV).Sum(static step => step.NeedEatCount);
        foreach (var pair in horseDanAttr) HorseAllAttr[pair[0]] = eaten * pair[1];
        foreach (var step in steps) Add(HorseAllAttr, step.LVAttrType, step.LVAttrValue);
        foreach (var skin in ActiveSkins) Add(HorseAllAttr, skin.AttrType, skin.AttrValue);
    }

    static void Add(Dictionary<int, int> sum, int[] types, int[] values)
    {
        foreach (var (type, value) in types.Zip(values)) sum[type] = sum.GetValueOrDefault(type) + value;
    }

    IEnumerable<HorseSkinPlusConfig> ActiveSkins => HorseSkinPlusConfig.GetValues().Where(skin => isMountSkinActiveByID(skin.ID));

    public Dictionary<int, int> GetHorseAllAttr()
    {
        if (HorseAllAttr.Count == 0) UpdateAttributes();
        return HorseAllAttr;
    }

    public int GetHorseFightPower() => UIHelper.GetFightPower(GetHorseAllAttr()) + activeAllSkinAddPower;
    public int GetMountSkinAddFightPower() => ActiveSkins.Sum(static skin => skin.InitFightPower);

    /// <summary>Number of food items used by one feeding, or 0 at the highest level.</summary>
    public int GetTrainCount() => HorseLVUpConfig.Get(HorseLV) switch
    {
        null or { NeedEatCount: 0 } => 0,
        var step when HorseLVUpConfig.Get(HorseLV + 1) is { NeedEatCount: not 0 } => step.useCnt,
        var step => Math.Min(step.useCnt, step.NeedEatCount - HorseEatCount),
    };

    /// <summary>Attributes gained by the next feeding.</summary>
    public Dictionary<int, int> GetNextTrainAttr()
    {
        var (sum, batch) = (new Dictionary<int, int>(), GetTrainCount());
        if (batch == 0) return sum;
        foreach (var pair in horseDanAttr) sum[pair[0]] = batch * pair[1];
        if (batch + HorseEatCount >= HorseLVUpConfig.Get(HorseLV)!.NeedEatCount && HorseLVUpConfig.Get(HorseLV + 1) is { } next)
            Add(sum, next.LVAttrType, next.LVAttrValue);
        return sum;
    }

    HorseSkinPlusConfig? GetSkin(int mount) => mountSkin.TryGetValue(mount, out int skin) ? HorseSkinPlusConfig.Get(skin) : null;

    /// <summary>Permanent attributes from unlocking the mount.</summary>
    public Dictionary<int, int> GetMountAttrAddDict(int mountCode)
    {
        var sum = new Dictionary<int, int>();
        if (GetSkin(mountCode) is { } skin) Add(sum, skin.AttrType, skin.AttrValue);
        return sum;
    }

    public int GetMountSkinFightPower(int mountCode) =>
        UIHelper.GetFightPower(GetMountAttrAddDict(mountCode)) + (GetSkin(mountCode)?.InitFightPower ?? 0);

    public void MountHA339(HA339_tagMCAttrFruitEatCntList record)
    {
        const int AttributeStoneType = 22;
        foreach (var eaten in record.EatCntList ?? [])
        {
            int item = (int)eaten.ItemID;
            bool known = _DicMountItem.ContainsKey(item);
            if (!known && ItemConfig.Get(item)?.Type != AttributeStoneType) continue;
            _DicMountItem[item] = eaten.EatCnt;
            if (known) Signals.RaiseEach(Event_MountHA339U, record);
        }
        RefreshStonePoint();
    }

    /// <summary>Health, attack and defence from attribute stones.</summary>
    public Dictionary<int, int> Bonuses() => SumStoneAttributes(_DicMountItem);

    internal static Dictionary<int, int> SumStoneAttributes(IEnumerable<KeyValuePair<int, int>> eaten)
    {
        var sum = new Dictionary<int, int> { [Health] = 0, [Attack] = 0, [Defence] = 0 };
        foreach (var (stone, count) in eaten)
            foreach (var (effect, value) in ItemConfig.Get(stone)?.Effects ?? [])
                if (sum.ContainsKey(effect)) sum[effect] += value * count;
        return sum;
    }

    /// <summary>Attack from attribute stones and from the mounts' own levels.</summary>
    public int GetAllMountAttack() => Bonuses()[Attack]
        + _DicHorse.Sum(static mount => HorseUpConfig.GetHorseIDAndLV(mount.Key, mount.Value.Lv)?.AttrValue is [_, var attack, ..] ? attack : 0);
}
