using Vexal.UI;

// Score of an item: a single number for its quality.
public partial class ItemLogicUtility
{
    const int VariantEffect = 220, LevelWithoutCap = 100;

    [Tunable("EquipGSFormula")] string normalGSFormula { get; set; } = "";
    [Tunable("EquipGSFormula", 3)] string dogzGSFormula { get; set; } = "";
    /// <summary>Attributes from the item table that count for the score.</summary>
    [Tunable("EquipGSFormula", 2)] List<int> equipBaseProperties { get; set; } = [];
    [Tunable("EquipGSFormula", 4)] Dictionary<int, int> equipSkillScores { get; set; } = [];
    /// <summary>Some attributes of wings, guards and jades grow with the hero's level, up to a maximum.</summary>
    [Tunable("OutOfPrintValue", 2)] Dictionary<int, string> specialSpiritPropertyFormula { get; set; } = [];
    [Tunable("OutOfPrintValueDes")] Dictionary<int, int> specialSpiritPropertyMaxLevels { get; set; } = [];

    /// <summary>Sum of an item's attributes by id. The order in which they were added is kept.</summary>
    public class EquipSorceProperties
    {
        readonly OrderedDictionary<int, int> properties = [];

        public int this[int id] { get => properties.GetValueOrDefault(id); set => properties[id] = value; }
        [PublicApi] public bool ContainsKey(int id) => properties.ContainsKey(id);
        public List<int> Keys => [.. properties.Keys];

        public void Add(int id, int value) => this[id] += value;
        public void AddRange(Dictionary<int, int>? more) { foreach (var (id, value) in more ?? []) Add(id, value); }
        public void AddRange(IReadOnlyList<int>? ids, IReadOnlyList<int>? values)
        {
            for (int i = 0; i < Math.Min(ids?.Count ?? 0, values?.Count ?? 0); i++) Add(ids![i], values![i]);
        }

        /// <summary>Adds the attributes from the item table that are in the reference list.</summary>
        public void AddBaseProperties(int itemId, List<int> reference)
        {
            if (ItemConfig.Get(itemId) is not { } row) return;
            foreach (var (effect, value) in row.Effects)
                if (effect != 0 && reference.Contains(effect)) Add(effect, value);
        }

        public void AddCustomProperties(int itemId) =>
            AddRange(AppointItemConfig.Get(itemId)?.LegendAttrID, AppointItemConfig.Get(itemId)?.LegendAttrValue);
    }

    /// <summary>True if the item is a variant of another item, with fixed attributes.</summary>
    public bool IsCustomItem(int itemId) => ItemConfig.Get(itemId) is { Effect1: VariantEffect };

    /// <summary>Score of an item, including its individual attributes from the user data.</summary>
    /// <param name="isPreview">The item doesn't exist yet: uses the attributes that such an item usually has.</param>
    public int GetEquipScore(int itemId, Dictionary<int, List<int>>? useDataDic, bool isPreview)
    {
        if (ItemConfig.Get(itemId) is not { EquipPlace: not 0 } row) return 0;
        var properties = new EquipSorceProperties();
        if (IsCustomItem(itemId))
        {
            properties.AddBaseProperties(row.EffectValueA1, equipBaseProperties);
            properties.AddCustomProperties(itemId);
            return CalculateEquipScore(row.EffectValueA1, properties, null);
        }
        properties.AddBaseProperties(itemId, equipBaseProperties);
        if (!isPreview)
        {
            Add(ItemUseDataKey.legendAttrID, ItemUseDataKey.legendAttrValue);
            Add(ItemUseDataKey.outOfPrintAttrID, ItemUseDataKey.outOfPrintAttrValue);
        }
        else if (row.EquipPlace is >= 1 and <= 12) properties.AddRange(GetEquipLegendProperties(itemId));
        return CalculateEquipScore(itemId, properties, isPreview ? null : useDataDic);

        void Add(int ids, int values) => properties.AddRange(useDataDic?.GetValueOrDefault(ids), useDataDic?.GetValueOrDefault(values));
    }

    public int CalculateEquipScore(int itemId, EquipSorceProperties properties, Dictionary<int, List<int>>? useDataDic)
    {
        if (ItemConfig.Get(itemId) is not { } row || !GeneralDefine.CompareEquipPlaces.Contains(row.EquipPlace)) return 0;
        properties.AddRange(GetEquipShenProperties(itemId));
        int attack = properties[(int)PropertyType.ATK];
        properties.Add((int)PropertyType.MinAtk, attack);
        properties.Add((int)PropertyType.MaxAtk, attack);
        Equation.Instance.Clear();
        var weights = EquipGSParamConfig.GetTagGsProValueDict(row.LV, row.ItemColor, row.SuiteiD > 0 ? 1 : 0, row.StarLevel);
        foreach (int id in properties.Keys)
            if (PlayerPropertyConfig.Get(id) is { } attribute)
                Equation.Instance.AddKeyValue(attribute.Parameter, (float)(properties[id] * GetWeight((PropertyType)id, weights)));
        if (IsDogzEquip(itemId)) return Equation.Instance.Eval<int>(dogzGSFormula);
        return SkillScore(row, useDataDic) + (SpiritWeaponConfig.Get(itemId)?.AttrScore ?? 0) + Equation.Instance.Eval<int>(normalGSFormula);
    }

    /// <summary>Some attributes have the same weight on all items.</summary>
    static int GetWeight(PropertyType id, Dictionary<int, int>? weights) => id switch
    {
        PropertyType.ATKSPEED or PropertyType.MinAtk or PropertyType.MaxAtk or PropertyType.AddFinalHurt or PropertyType.ReduceFinalHurt => 1,
        PropertyType.OnlyFinalHurt or PropertyType.PVPAtkBackHP => 1,
        _ => weights?.GetValueOrDefault((int)id, 1) ?? 1,
    };

    int SkillScore(ItemConfig row, Dictionary<int, List<int>>? useDataDic) =>
        (useDataDic?.GetValueOrDefault(ItemUseDataKey.equipSkills) ?? [row.AddSkill1, row.AddSkill2])
            .Sum(skill => equipSkillScores.GetValueOrDefault(skill));

    public Dictionary<int, int> GetEquipLegendProperties(int itemId)
    {
        var found = new Dictionary<int, int>();
        var pairs = LegendPropertyUtility.GetLegendProFromEquipShen(itemId) ?? LegendPropertyUtility.GetEquipProperties(itemId);
        foreach (var int2 in pairs ?? []) found[int2.x] = int2.y;
        return found;
    }

    public Dictionary<int, int> GetEquipShenProperties(int itemId)
    {
        var found = new Dictionary<int, int>();
        foreach (var int3 in ShenPropertyUtility.GetEquipShenProperties(itemId) ?? []) found[int3.x] = int3.y;
        return found;
    }

    /// <summary>1 if the item is better than the one the hero wears, -1 if it is worse, 0 if he can't wear it.</summary>
    public int IsFightUp(int itemId, int score)
    {
        if (!IsJobCompatibleItem(itemId) || Equipment.GetItemServerEquipPlace(itemId) is not (>= 0 and var place)) return 0;
        return score.CompareTo(Packs.GetItemByIndex(PackType.Equip, place)?.score ?? 0);
    }

    /// <summary>True while the hero wears borrowed equipment in the item's slot. When its time is over, he needs his own again.</summary>
    public bool ReplacesBorrowed(ItemModel item) => IsJobCompatibleItem((int)item.itemId)
        && Packs.GetItemByIndex(PackType.Equip, Equipment.GetItemServerEquipPlace((int)item.itemId)) is { config.ExpireTime: > 0 };

    /// <summary>Value of the attribute at the hero's level.</summary>
    public int GetSpecialSpiritPropertyValue(int itemId)
    {
        if (SpiritWeaponConfig.Get(itemId) is not { AttrIDList: { } ids } row) return 0;
        int at = Array.FindIndex(ids, static id => id is (int)PropertyType.OnlyFinalHurt or (int)PropertyType.PVPAtkBackHP);
        if (at < 0 || at >= row.AttrValueList.Length || !specialSpiritPropertyFormula.TryGetValue(ids[at], out var formula)) return 0;
        return Equation.Calculate<int>(formula, ("maxOOPValue", row.AttrValueList[at]),
            ("lv", Math.Min(specialSpiritPropertyMaxLevels.GetValueOrDefault(row.Level, LevelWithoutCap), (int)Hero.LV)));
    }

    public int GetSpecialSpiritPropertyMaxLevel(int itemId) =>
        SpiritWeaponConfig.Get(itemId) is { } row ? specialSpiritPropertyMaxLevels.GetValueOrDefault(row.Level) : 0;
}
