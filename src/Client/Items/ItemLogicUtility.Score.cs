using Vexal.UI;

// How good a piece of equipment is: one number.
public partial class ItemLogicUtility
{
    const int StandsForAnother = 220, LevelWithoutCap = 100;

    [Tunable("EquipGSFormula")] string normalGSFormula { get; set; } = "";
    [Tunable("EquipGSFormula", 3)] string dogzGSFormula { get; set; } = "";
    /// <summary>Attributes that a piece has by itself and that count.</summary>
    [Tunable("EquipGSFormula", 2)] List<int> equipBaseProperties { get; set; } = [];
    [Tunable("EquipGSFormula", 4)] Dictionary<int, int> equipSkillScores { get; set; } = [];
    /// <summary>Some attributes of pieces with a life of their own grow with the hero, up to a level.</summary>
    [Tunable("OutOfPrintValue", 2)] Dictionary<int, string> specialSpiritPropertyFormula { get; set; } = [];
    [Tunable("OutOfPrintValueDes")] Dictionary<int, int> specialSpiritPropertyMaxLevels { get; set; } = [];

    /// <summary>Attributes collected from all that a piece has, in the order in which they came.</summary>
    public class EquipSorceProperties
    {
        readonly OrderedDictionary<int, int> properties = [];

        public int this[int id] { get => properties.GetValueOrDefault(id); set => properties[id] = value; }
        public bool ContainsKey(int id) => properties.ContainsKey(id);
        public List<int> Keys => [.. properties.Keys];

        public void Add(int id, int value) => this[id] += value;
        public void AddRange(Dictionary<int, int>? more) { foreach (var (id, value) in more ?? []) Add(id, value); }
        public void AddRange(IReadOnlyList<int>? ids, IReadOnlyList<int>? values)
        {
            for (int i = 0; i < Math.Min(ids?.Count ?? 0, values?.Count ?? 0); i++) Add(ids![i], values![i]);
        }

        /// <summary>What the table gives it, as far as it is in the list.</summary>
        public void AddBaseProperties(int itemId, List<int> reference)
        {
            if (ItemConfig.Get(itemId) is not { } row) return;
            foreach (var (effect, value) in row.Effects)
                if (effect != 0 && reference.Contains(effect)) Add(effect, value);
        }

        public void AddCustomProperties(int itemId) =>
            AddRange(AppointItemConfig.Get(itemId)?.LegendAttrID, AppointItemConfig.Get(itemId)?.LegendAttrValue);
    }

    /// <summary>It stands for another piece, with attributes that are always the same.</summary>
    public bool IsCustomItem(int itemId) => ItemConfig.Get(itemId) is { Effect1: StandsForAnother };

    /// <summary>How good a piece is, with what its user data add to it.</summary>
    /// <param name="isPreview">It is no piece that somebody has: it gets what its kind usually has.</param>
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
                Equation.Instance.AddKeyValue(attribute.Parameter, (float)(properties[id] * WeightOf((PropertyType)id, weights)));
        if (IsDogzEquip(itemId)) return Equation.Instance.Eval<int>(dogzGSFormula);
        return SkillScore(row, useDataDic) + (SpiritWeaponConfig.Get(itemId)?.AttrScore ?? 0) + Equation.Instance.Eval<int>(normalGSFormula);
    }

    /// <summary>Some attributes count the same on every piece.</summary>
    static int WeightOf(PropertyType id, Dictionary<int, int>? weights) => id switch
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
        foreach (var one in pairs ?? []) found[one.x] = one.y;
        return found;
    }

    public Dictionary<int, int> GetEquipShenProperties(int itemId)
    {
        var found = new Dictionary<int, int>();
        foreach (var one in ShenPropertyUtility.GetEquipShenProperties(itemId) ?? []) found[one.x] = one.y;
        return found;
    }

    /// <summary>1 when it beats what the hero wears in its place, -1 when it is worse; 0 for what he could not wear.</summary>
    public int IsFightUp(int itemId, int score)
    {
        if (!IsJobCompatibleItem(itemId) || Equipment.GetItemServerEquipPlace(itemId) is not (>= 0 and var place)) return 0;
        return score.CompareTo(Packs.GetItemByIndex(PackType.Equip, place)?.score ?? 0);
    }

    /// <summary>What the attribute that grows with the hero has reached.</summary>
    public int GetSpecialSpiritPropertyValue(int itemId)
    {
        if (SpiritWeaponConfig.Get(itemId) is not { AttrIDList: { } ids } row) return 0;
        int at = Array.FindIndex(ids, static id => id is (int)PropertyType.OnlyFinalHurt or (int)PropertyType.PVPAtkBackHP);
        if (at < 0 || at >= row.AttrValueList.Length || !specialSpiritPropertyFormula.TryGetValue(ids[at], out var formula)) return 0;
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue("maxOOPValue", row.AttrValueList[at]);
        Equation.Instance.AddKeyValue("lv", Math.Min(specialSpiritPropertyMaxLevels.GetValueOrDefault(row.Level, LevelWithoutCap), (int)Hero.LV));
        return Equation.Instance.Eval<int>(formula);
    }

    public int GetSpecialSpiritPropertyMaxLevel(int itemId) =>
        SpiritWeaponConfig.Get(itemId) is { } row ? specialSpiritPropertyMaxLevels.GetValueOrDefault(row.Level) : 0;
}
