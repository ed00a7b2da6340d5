namespace Vexal.UI;

public enum RidingAndPetActivation { MountActivation, MountSkillActivates, PetActivation, PetSkillActivates, MountRankUp = 5 }
public enum PropertyTip { Mount, Pet }

/// <summary>
/// Data of the latest unlock or level-up of a mount or pet, for the window that shows it. Also calculates the attributes that pet and mount
/// skills give, and the amount of food for automatic feeding.
/// </summary>
public class RidingAndPetActivationModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public enum RidingAndPetProperty { PetAttack = 508, PetLife, MountProperty1, MountProperty2 }

    const int Health = 6, Attack = 7;
    const float RatioUnit = 10000;

    static PetModel Pets => PetModel.Instance;
    static MountModel Mounts => MountModel.Instance;

    public RidingAndPetActivation RidingAndPetActivation1 { get; private set; }
    /// <summary>Id of the mount or pet.</summary>
    public int ActivateID1 { get; private set; }
    public int SkillID1 { get; set; }
    public int Lv { get; private set; } = 1;

    /// <summary>Mount or pet whose current and next level are compared in <see cref="TargetPetAttrWin"/>.</summary>
    public PropertyTip property { get; set; }
    public int RidingId { get; set; }

    /// <summary>
    /// Amount of food for one automatic feeding (PetAndMountNumList), chosen by the experience that the next class needs (PetAndMountExpList).
    /// </summary>
    public List<int> PetAndMountExpList { get; private set; } = [];
    public List<int> PetAndMountNumList { get; private set; } = [];

    public void OnBeforePlayerDataInitialize() { }

    public void OnPlayerLoginOk()
    {
        PetAndMountExpList = [.. ConfigParse.GetMultipleStr<int>(GeneralDefine.GetInputString("MountPetDan", 1)) ?? []];
        PetAndMountNumList = [.. ConfigParse.GetMultipleStr<int>(GeneralDefine.GetInputString("MountPetDan", 2)) ?? []];
    }

    public void RidingAndPetActivationSet(RidingAndPetActivation kind, int ActivateID, int SkillID, int lv)
    {
        RidingAndPetActivation1 = kind;
        ActivateID1 = ActivateID;
        SkillID1 = SkillID;
        Lv = lv;
        WindowCenter.Instance.Open<RidingAndPetActivationWin>();
    }

    /// <summary>Food for one automatic feeding. Above the last threshold, the table means the first amount.</summary>
    public int PetAndHorseNeedDanNum(int exp) =>
        PetAndMountNumList.ElementAtOrDefault(Math.Max(0, PetAndMountExpList.FindIndex(threshold => threshold > exp))) is > 0 and var count
            ? count : 1;

    /// <summary>Values of the skill's first effect of this kind, or null if it has none.</summary>
    static (int first, int second, int third)? FindEffectValues(int skill, RidingAndPetProperty effect, int second = 0)
    {
        if (SkillConfig.Get(skill) is not { } row) return null;
        var group = SkillConfig.GetSkillEffectValue(row);
        for (int i = 0; i < group.effects.Length; i++)
            if (group.effects[i] == (int)effect && group.valueGroups[i] is var values && (second == 0 || values.value2 == second))
                return (values.value1, values.value2, values.value3);
        return null;
    }

    /// <summary>Share of the total attack of all pets of a quality. The value is in ten-thousandths.</summary>
    public float GetPetAttack(int Quality, int Value) => Value / RatioUnit * Pets._DicPetBack
        .Where(pet => PetInfoConfig.Get(pet.Key)?.Quality == Quality).Sum(static pet => PetModel.GetAttack(pet.Key, pet.Value.PetClass));

    public float GetPetSkillAddAttack(int PetSkill) =>
        FindEffectValues(PetSkill, RidingAndPetProperty.PetAttack) is { } effect ? GetPetAttack(effect.first, effect.second) : 0;
    public float GetPetSkillAddLife(int PetSkill) =>
        FindEffectValues(PetSkill, RidingAndPetProperty.PetLife) is { } effect ? GetPetAttack(effect.first, effect.second) : 0;
    public float GetOnePetAddAttack(int PetID) => GetLearnedSkills(PetID).Sum(GetPetSkillAddAttack);
    public float GetOnePetAddLife(int PetID) => GetLearnedSkills(PetID).Sum(GetPetSkillAddLife);
    public float GetAllPetAddAttack() => Pets._DicPetBack.Keys.Sum(GetOnePetAddAttack);
    [PublicApi] public float GetAllPetAddLife() => Pets._DicPetBack.Keys.Sum(GetOnePetAddLife);

    static List<int> GetLearnedSkills(int pet)
    {
        var skills = new List<int>();
        if (Pets._DicPetBack.TryGetValue(pet, out var backpack)) PetInfoConfig.GetPetSkills(pet, backpack.PetClass, true, skills);
        return skills;
    }

    /// <summary>Share of one attribute that the mount gives at its level. The value is in ten-thousandths.</summary>
    public Dictionary<int, float> GetMountProperty(int mountID, int ValueKey, int Value)
    {
        var sum = CreateEmptyAttributes();
        if (sum.ContainsKey(ValueKey) && Mounts._DicHorse.TryGetValue(mountID, out var mount)
            && HorseUpConfig.GetHorseIDAndLV(mountID, mount.Lv) is { } row)
            for (int i = 0; i < row.AttrType.Length; i++) if (row.AttrType[i] == ValueKey) sum[ValueKey] = Value / RatioUnit * row.AttrValue[i];
        return sum;
    }

    public Dictionary<int, float> GetMountSkillAddProperty(int MountSkill) =>
        FindEffectValues(MountSkill, RidingAndPetProperty.MountProperty1) is { } effect ? GetMountProperty(effect.first, effect.second, effect.third)
        : CreateEmptyAttributes();

    public Dictionary<int, float> GetOneMountProperty(int MountID) => Sum(GetMountSkills(MountID).Select(GetMountSkillAddProperty));
    [PublicApi] public Dictionary<int, float> GetAllMountProperty() => Sum(Mounts._DicHorse.Keys.Select(GetOneMountProperty));

    public Dictionary<int, float> GetMountPropertyQuality(int Quality, int ValueKey, int Value) =>
        Sum(Mounts._DicHorse.Keys.Where(mount => HorseConfig.Get(mount)?.Quality == Quality)
            .Select(mount => GetMountProperty(mount, ValueKey, Value)));

    public Dictionary<int, float> GetMountSkillAddPropertyQuality(int MountSkill, int value) =>
        FindEffectValues(MountSkill, RidingAndPetProperty.MountProperty2, value) is { } effect
            ? GetMountPropertyQuality(effect.first, effect.second, effect.third) : CreateEmptyAttributes();

    public Dictionary<int, float> GetOneMountPropertyQuality(int MountID) =>
        Sum(GetMountSkills(MountID)
            .SelectMany(skill => (Dictionary<int, float>[])[GetMountSkillAddPropertyQuality(skill, Health),
            GetMountSkillAddPropertyQuality(skill, Attack)]));

    [PublicApi] public Dictionary<int, float> GetAllMountPropertyQuality() => Sum(Mounts._DicHorse.Keys.Select(GetOneMountPropertyQuality));

    static Dictionary<int, float> CreateEmptyAttributes() => new() { [Health] = 0, [Attack] = 0 };

    static IEnumerable<int> GetMountSkills(int mount) => Mounts._DicHorse.TryGetValue(mount, out var horse)
        ? Mounts.GetMountSkillAndItem.Values.Where(skill => skill.HorseID == mount && skill.HorseLV <= horse.Lv)
            .Select(static skill => skill.SkillID) : [];

    static Dictionary<int, float> Sum(IEnumerable<Dictionary<int, float>> parts)
    {
        var sum = CreateEmptyAttributes();
        foreach (var part in parts) foreach (var (attribute, value) in part) sum[attribute] += value;
        return sum;
    }
}
