using Vexal.UI;

/// <summary>Calculates the fight power of an equipment set: its pieces, strengthening, stars, gems, training and suits.</summary>
public class EquipFightPower : Singleton<EquipFightPower>
{
    readonly string propertyFormula = FuncConfigConfig.Get("FightpowerFormula")?.Numerical1 ?? "";
    readonly string scoreFormula = FuncConfigConfig.Get("FightpowerFormula")?.Numerical2 ?? "";

    static EquipModel Sets => GetModel<EquipModel>();
    static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    /// <summary>A piece that another player wears.</summary>
    public struct EquipInfo
    {
        public int itemId, score, strengthenLevel, evolveLevel, breakLevel, starLevel;
        public List<int> stones;
        public List<Int2> trainProperties;
    }

    /// <summary>Sums of attributes by id. The order in which they were added is kept.</summary>
    public class Properties
    {
        readonly OrderedDictionary<int, int> tables = [];
        public List<int> keys => [.. tables.Keys];
        public int this[int id] => tables[id];

        /// <summary>The attack attribute counts as both minimum and maximum attack.</summary>
        public void Add(int id, int value)
        {
            if (id != (int)PropertyType.ATK) { tables[id] = unchecked(tables.GetValueOrDefault(id) + value); return; }
            Add((int)PropertyType.MinAtk, value);
            Add((int)PropertyType.MaxAtk, value);
        }

        public void AddRange(IEnumerable<int>? ids, IEnumerable<int>? values)
        {
            foreach (var (id, value) in (ids ?? []).Zip(values ?? [])) Add(id, value);
        }

        internal void AddRange(IEnumerable<Int2>? pairs) { foreach (var pair in pairs ?? []) Add(pair.x, pair.y); }
    }

    /// <summary>Fight power of the hero's set of this level.</summary>
    public int CalculatePower(int level)
    {
        int score = GetScorePower(CountEquipScore(level));
        var sum = new Properties();
        CountProperties(level, sum);
        return GetPower(sum) + score + GetPower(CountEightSuitSkills(level));
    }

    /// <summary>Fight power of another player's pieces of one level.</summary>
    public int CalculatePower(int job, int level, List<EquipInfo> equipInfos)
    {
        var sum = new Properties();
        foreach (var piece in equipInfos)
        {
            if (ItemConfig.Get(piece.itemId) is not { } row) continue;
            CountStrengthenProperties(GetModel<EquipStrengthModel>().GetEquipStrengthType(row.EquipPlace), piece.strengthenLevel, sum);
            CountStarProperties(row.LV, row.EquipPlace, piece.starLevel, sum);
            foreach (int gem in piece.stones ?? []) CountGemItemProperties(gem, sum);
            sum.AddRange(piece.trainProperties);
        }
        int[] stars = [.. equipInfos.Where(static piece => ItemLogicUtility.Instance.IsSuitEquip(piece.itemId))
            .Select(static piece => piece.starLevel).OrderDescending()];
        int eight = GetReachedStars(EquipSuitType.EightSuit);
        CountSuitProperties(job, level, GetReachedStars(EquipSuitType.TwoSuit), GetReachedStars(EquipSuitType.FiveSuit), eight, sum);
        return GetScorePower(equipInfos.Sum(static piece => piece.score)) + GetPower(sum) + GetPower(CountEightSuitSkills(job, level, eight));

        int GetReachedStars(EquipSuitType type) => stars.Length >= (int)type ? stars[(int)type - 1] : -1;
    }

    [PublicApi] public int GetSpiritWeaponPower(int itemId) => GetScorePower(ItemLogicUtility.Instance.GetEquipScore(itemId, null, false));

    int GetScorePower(int total) => Equation.Calculate<int>(scoreFormula, ("equipScoreTotal", total));

    int GetPower(Properties sum)
    {
        Equation.Instance.Clear();
        foreach (int id in sum.keys) if (PlayerPropertyConfig.Get(id) is { } row) Equation.Instance.AddKeyValue(row.Parameter, sum[id]);
        return Equation.Instance.Eval<int>(propertyFormula);
    }

    static int GetPower(List<int> skills) => skills.Sum(static skill => SkillConfig.Get(skill)?.FightPower ?? 0);

    static IEnumerable<Int2> GetWornPositions(int level) =>
        EquipModel.realmEquipTypes.Select(place => new Int2(level, place)).Where(static position => Sets.GetEquip(position) != "");

    public int CountEquipScore(int level) =>
        GetWornPositions(level).Sum(static position => EquipModel.packModel.GetItemByGuid(Sets.GetEquip(position))?.score ?? 0);

    public void CountProperties(int level, Properties container)
    {
        CountSuitProperties(level, container);
        CountStrengthenProperties(level, container);
        CountStarProperties(level, container);
        CountGemProperties(level, container);
        CountTrainProperties(level, container);
    }

    public void CountSuitProperties(int level, Properties container) => CountSuitProperties(PlayerDatas.Instance.baseData.Job, level,
        Sets.GetSuitLevel(level, EquipSuitType.TwoSuit), Sets.GetSuitLevel(level, EquipSuitType.FiveSuit),
        Sets.GetSuitLevel(level, EquipSuitType.EightSuit), container);

    static void CountSuitProperties(int job, int level, int twoLevel, int fiveLevel, int eightLevel, Properties container)
    {
        (EquipSuitType Type, int Level)[] reached =
            [(EquipSuitType.TwoSuit, twoLevel), (EquipSuitType.FiveSuit, fiveLevel), (EquipSuitType.EightSuit, eightLevel)];
        foreach (int star in EquipSet.StarTiers.Reverse())
            foreach (var (type, stars) in reached)
                if (stars >= star) container.AddRange(GetSuitRow(job, level, type, star)?.attr);
    }

    static EquipSuitConfig? GetSuitRow(int job, int level, EquipSuitType type, int star) =>
        EquipSuitConfig.GetConfigs(job, level, (int)type)?.Find(row => row.star == star);

    public void CountStrengthenProperties(int level, Properties container)
    {
        var strengthModel = GetModel<EquipStrengthModel>();
        foreach (var position in GetWornPositions(level))
            CountStrengthenProperties(strengthModel.GetEquipStrengthType(position.y), strengthModel.GetStrengthLevel(level, position.y), container);
    }

    public void CountStrengthenProperties(int type, int strengthenLevel, Properties container)
    {
        if (ItemPlusConfig.GetTypeAndLevel(type, strengthenLevel) is { } row) container.AddRange(row.attType, row.attValue);
    }

    public void CountStarProperties(int level, Properties container)
    {
        foreach (var position in GetWornPositions(level))
            CountStarProperties(level, position.y, GetModel<EquipStarModel>().GetEquipStarLevel(position), container);
    }

    public void CountStarProperties(int level, int place, int star, Properties container)
    {
        if (EquipStarConfig.Get(level, place, star) is not { } row) return;
        container.AddRange(row.BaseAttrInfo);
        container.AddRange(row.StarAttrInfo);
    }

    public void CountGemProperties(int level, Properties container)
    {
        var gems = GetModel<EquipGemModel>();
        foreach (var position in GetWornPositions(level))
        {
            int place = EquipSet.ClientPlaceToServerPlace(position);
            if (!gems.TryGetEquipGems(place, out var slotGems)) continue;
            for (int hole = 0; hole < slotGems!.Length; hole++)
                if (gems.IsEquipGemHoleOpen(place, hole)) CountGemItemProperties(slotGems[hole], container);
        }
    }

    /// <summary>Starts with the second effect: the first effect of a gem isn't an attribute.</summary>
    public void CountGemItemProperties(int gem, Properties container)
    {
        if (ItemConfig.Get(gem) is not { } row) return;
        Int2[] effects = [new(row.Effect2, row.EffectValueA2), new(row.Effect3, row.EffectValueA3), new(row.Effect4, row.EffectValueA4),
            new(row.Effect5, row.EffectValueA5)];
        container.AddRange(effects.Where(static one => one.x > 0));
    }

    /// <summary>Only the first two attributes of training count.</summary>
    public void CountTrainProperties(int level, Properties container)
    {
        var training = GetModel<EquipTrainModel>();
        foreach (var position in GetWornPositions(level))
        {
            if (training.GetTrainLevel(position) is not (> 0 and var trained)
                || EquipWashConfig.Get(training.GetTrainType(position.y), trained)?.config is not { } row) continue;
            var values = training.GetTrainedProperties(position);
            container.Add(row.attType1, Math.Min(row.attMax1, values.x));
            container.Add(row.attType2, Math.Min(row.attMax2, values.y));
        }
    }

    public List<int> CountEightSuitSkills(int level) =>
        CountEightSuitSkills(PlayerDatas.Instance.baseData.Job, level, Sets.GetSuitLevel(level, EquipSuitType.EightSuit));

    public List<int> CountEightSuitSkills(int job, int level, int eightSuitLevel) =>
        [.. EquipSet.StarTiers.Reverse().Where(star => star <= eightSuitLevel)
        .Select(star => GetSuitRow(job, level, EquipSuitType.EightSuit, star)?.skillID ?? 0).Where(static skill => skill > 0)];
}
