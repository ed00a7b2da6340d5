namespace Vexal.UI;

// Computes the fight power and attributes of another player's mounts and pets. The server only sends their ids and levels.
public partial class RoleParticularModel
{
    const int PetAttack = 508, SingleMountEffect = 510, MountQualityEffect = 511, Health = (int)PropertyType.HP, Attack = (int)PropertyType.ATK,
        Speed = (int)PropertyType.MoveSpeed;
    const float TenThousand = 10000;

    string[]? qualityTitles;
    int[] qualitys = [];

    static IEnumerable<(int Property, int Value)> GetAttributes(HorseUpConfig row) => row.AttrType.Zip(row.AttrValue);
    static int SumFightPower(IEnumerable<int> skills) => skills.Sum(static skill => SkillConfig.Get(skill)?.FightPower ?? 0);

    static List<int> GetHorseSkills(int id, int level)
    {
        var skills = new List<int>();
        HorseUpConfig.GetHorseSkills(id, level, true, ref skills);
        return skills;
    }

    static List<int> GetPetSkills(int id, int level)
    {
        var skills = new List<int>();
        PetInfoConfig.GetPetSkills(id, level, true, skills);
        return skills;
    }

    /// <summary>A skill row has six effects with three values each.</summary>
    static (int Kind, int First, int Second, int Third)[] GetEffects(SkillConfig row) =>
    [
        (row.Effect1, row.EffectValue11, row.EffectValue12, row.EffectValue13),
        (row.Effect2, row.EffectValue21, row.EffectValue22, row.EffectValue23),
        (row.Effect3, row.EffectValue31, row.EffectValue32, row.EffectValue33),
        (row.Effect4, row.EffectValue41, row.EffectValue42, row.EffectValue43),
        (row.Effect5, row.EffectValue51, row.EffectValue52, row.EffectValue53),
        (row.Effect6, row.EffectValue61, row.EffectValue62, row.EffectValue63),
    ];

    public int GetHorseFightPower(List<HorseInfo> horses) => horses.Sum(horse => GetHorseFightPower(horse.id, horse.lv));
    public int GetHorseSkillFightPower(int id, int lv) => SumFightPower(GetHorseSkills(id, lv));

    public int GetHorseFightPower(int id, int lv)
    {
        if (HorseUpConfig.GetHorseIDAndLV(id, lv) is not { } row) return 0;
        var attributes = new Dictionary<int, int>();
        foreach (var (property, value) in GetAttributes(row)) if (property is Health or Attack)
            attributes[property] = attributes.GetValueOrDefault(property) + value;
        return GetHorseSkillFightPower(id, lv) + UIHelper.GetFightPower(attributes) + (HorseConfig.Get(id)?.InitFightPower ?? 0);
    }

    /// <summary>The attributes of all mounts together. Speed is not summed: the fastest mount counts.</summary>
    public void GetHorseProperty(List<HorseInfo> horses, Dictionary<int, int>? attributes)
    {
        if (attributes is null) return;
        attributes.Clear();
        foreach (var horse in horses)
        {
            if (HorseUpConfig.GetHorseIDAndLV(horse.id, horse.lv) is not { } row) continue;
            GetHorseProperty(horse.id, horse.lv, attributes);
            foreach (var (property, value) in GetAttributes(row))
                attributes[property] = !attributes.TryGetValue(property, out int before) ? value : property == Speed ? Math.Max(before, value)
                    : before + value;
        }
    }

    /// <summary>Adds the attributes from the skills of one mount.</summary>
    public void GetHorseProperty(int id, int lv, Dictionary<int, int> attributes)
    {
        foreach (int skill in GetHorseSkills(id, lv))
        {
            if (SkillConfig.Get(skill) is not { } row) continue;
            foreach (int kind in (int[])[SingleMountEffect, MountQualityEffect])
                if (Array.FindLast(GetEffects(row), effect => effect.Kind == kind) is { Kind: not 0 } effect)
                    PastePropertyDict(GetHorseSkillProperty(effect.First, effect.Second, effect.Third, kind == SingleMountEffect), attributes);
        }
    }

    /// <summary>Skills add a percentage of the health or attack of one mount, or of all mounts of one quality.</summary>
    public Dictionary<int, int> GetHorseSkillProperty(int condition, int property, int percent, bool single)
    {
        var gains = new Dictionary<int, int> { [Health] = 0, [Attack] = 0 };
        var horses = GetViewPlayerData(viewPlayer)?.rolePlusData.horses ?? [];
        var affectedHorses = single ? horses.Where(horse => horse.id == condition).Take(1)
            : horses.Where(horse => HorseConfig.Get(horse.id)?.Quality == condition);
        if (!gains.ContainsKey(property)) return gains;
        foreach (var horse in affectedHorses)
            foreach (var (horseProperty, value) in HorseUpConfig.GetHorseIDAndLV(horse.id, horse.lv) is { } row ? GetAttributes(row) : [])
                if (horseProperty == property) gains[property] += (int)(percent / TenThousand * value);
        return gains;
    }

    public static void PastePropertyDict(Dictionary<int, int> source, Dictionary<int, int> target)
    {
        foreach (var (property, value) in source) target[property] = target.GetValueOrDefault(property) + value;
    }

    public int GetPetFightPower(List<PetInfo> pets) => pets.Sum(pet => GetPetFightPower(pet.id, pet.lv));

    public int GetPetFightPower(int id, int lv)
    {
        int power = Numbers.ReadOr<int>(PetInfoConfig.Get(id)?.InitFightPower);
        if (PetClassCostConfig.GetPetIdAndRank(id, lv) is { } rank)
            power += UIHelper.GetFightPower(new() { [(int)PropertyType.PetMinAtk] = rank.AtkAdd, [(int)PropertyType.PetMaxAtk] = rank.AtkAdd });
        return power + SumFightPower(GetPetSkills(id, lv));
    }

    static int GetBaseAttack(PetInfo pet) => PetClassCostConfig.GetPetIdAndRank(pet.id, pet.lv)?.AtkAdd ?? 0;

    public int GetPetAtkProperty(List<PetInfo> pets) => pets.Sum(pet => GetPetAtkProperty(pet.id, pet.lv, pets));
    public int GetPetAtkProperty(int id, int lv, List<PetInfo> pets) =>
        GetBaseAttack(new(id, lv)) + GetPetSkills(id, lv).Sum(skill => GetPetAtkSkillProperty(skill, pets));

    public int GetPetAtkSkillProperty(int skillId, List<PetInfo> pets) =>
        SkillConfig.Get(skillId) is { } row && Array.Find(GetEffects(row), static effect => effect.Kind == PetAttack) is { Kind: PetAttack } effect
            ? GetPetAttack(effect.First, effect.Second, pets) : 0;

    public int GetPetAttack(int quality, int value, List<PetInfo> pets) =>
        (int)(value / TenThousand * pets.Where(pet => PetInfoConfig.Get(pet.id)?.Quality == quality).Sum(GetBaseAttack));

    /// <summary>Name of a quality of mounts and pets.</summary>
    [PublicApi] public string GetQualityDisplay(int quality)
    {
        if (qualityTitles is null && FuncConfigConfig.Get("PetQuality") is { } row)
        {
            qualitys = ConfigParse.GetMultipleStr<int>(row.Numerical1) ?? [];
            qualityTitles = ConfigParse.GetMultipleStr(row.Numerical2) ?? [];
        }
        return qualityTitles?.ElementAtOrDefault(Array.IndexOf(qualitys, quality)) ?? "";
    }
}
