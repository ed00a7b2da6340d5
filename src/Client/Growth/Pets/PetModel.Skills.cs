using SkillEffectGroup = SkillConfig.SkillEffectGroup;

namespace Vexal.UI;

// Skills of pets, and the awakened look of pets and mounts.
public partial class PetModel
{
    /// <summary>Skill id → pet that has it.</summary>
    public readonly OrderedDictionary<int, int> petSkills = [];
    /// <summary>Skill id → its effect.</summary>
    public readonly Dictionary<int, SkillEffectGroup> petSkillEffectValues = [];
    /// <summary>Pet skills with the same effect are grouped, and one common skill represents each group.</summary>
    public readonly Dictionary<SkillEffectGroup, int> integrationSkills = [];
    public readonly Dictionary<SkillEffectGroup, List<int>> integrationPetSkills = [];
    /// <summary>Skill type → highest-level skill of that type that any of the hero's pets has.</summary>
    public readonly Dictionary<int, int> _PetSkillAcquire = [];
    /// <summary>Skills that windows highlight with an effect.</summary>
    [Tunable("PetSkillEffect")] public List<int> ListEffectSkill { get; private set; } = [];
    [Tunable("PetHorseSkillIntegration")] List<int> CommonSkills { get; set; } = [];

    void LoadSkills()
    {
        foreach (int skill in CommonSkills) if (SkillConfig.Get(skill) is { } row)
            integrationSkills.TryAdd(SkillConfig.GetSkillEffectValue(row), skill);
        foreach (var pet in allPetConfigs)
            foreach (int skill in pet.SkillID)
            {
                petSkills[skill] = pet.ID;
                if (SkillConfig.Get(skill) is not { } row) continue;
                var group = petSkillEffectValues[skill] = SkillConfig.GetSkillEffectValue(row);
                if (!integrationSkills.ContainsKey(group)) continue;
                if (!integrationPetSkills.TryGetValue(group, out var sameEffect)) integrationPetSkills[group] = sameEffect = [];
                sameEffect.Add(skill);
            }
    }

    void AddAcquiredSkills(List<int>? skills)
    {
        foreach (int skill in skills ?? [])
            if (SkillConfig.Get(skill) is { } row
                && (SkillConfig.Get(_PetSkillAcquire.GetValueOrDefault(row.SkillTypeID))?.SkillLV ?? -1) < row.SkillLV)
                _PetSkillAcquire[row.SkillTypeID] = skill;
    }

    /// <summary>Skill to show in lists: the common skill of its group, or the skill itself.</summary>
    internal int GetListedSkill(int skill) => TryGetIntegrationSkill(GetSkillEffectGroup(skill), out int common) ? common : skill;

    /// <summary>All pet skills without duplicates: unlocked ones first, then in the order of the pets.</summary>
    public List<int> GetListedSkills() => [.. petSkills.Keys.Select(GetListedSkill).Distinct().OrderByDescending(IsSkillUnlock)
        .ThenBy(skill => TryGetPetId(skill, out _))
        .ThenBy(skill => TryGetPetId(skill, out int pet) ? PetInfoConfig.Get(pet)!.Sort : SkillConfig.Get(skill)?.Effect1)];

    [PublicApi] public List<int> GetPetTotalSkills() => [.. petSkills.Keys];
    /// <summary>Finds the pet that has this skill. Common skills of a group belong to no single pet.</summary>
    public bool TryGetPetId(int skillId, out int petId) => petSkills.TryGetValue(skillId, out petId);
    public bool TryGetIntegrationSkill(SkillEffectGroup group, out int skillId) => integrationSkills.TryGetValue(group, out skillId);
    /// <summary>All skills of the group.</summary>
    public bool TryGetPetSkills(SkillEffectGroup group, out List<int> skills) =>
        integrationPetSkills.TryGetValue(group, out skills!) || (skills = []) is null;
    public SkillEffectGroup GetSkillEffectGroup(int skillId) => petSkillEffectValues.GetValueOrDefault(skillId);

    /// <summary>Class at which the pet learns the skill.</summary>
    public int GetSkillUnlockLevel(int skillId) => TryGetPetId(skillId, out int pet) ? PetInfoConfig.GetPetSkillCondition(pet, skillId) : 0;
    public int GetPetSkillMaxLv(int petId) => PetInfoConfig.Get(petId)?.SkillUnLock is [.., var last] ? last : 0;

    public bool IsSkillUnlock(int skillId)
    {
        if (SkillConfig.Get(skillId) is not { } row) return false;
        if (TryGetPetSkills(SkillConfig.GetSkillEffectValue(row), out var sameEffect) && !sameEffect.Contains(skillId))
            return sameEffect.Exists(IsSkillUnlock);
        return TryGetPetId(skillId, out int pet) && _DicPetBack.TryGetValue(pet, out var backpack)
            && backpack.PetClass >= GetSkillUnlockLevel(skillId);
    }

    /// <summary>Implemented by the script that manages awakened pets and mounts.</summary>
    public interface IPetHorseAwaking
    {
        event Action onFuncStateUpdate;
        bool IsOpen();
        int GetPetHorseEffect(int id, int skinIndex);
        string GetPetHorseEffectNode(int id, int skinIndex);
    }

    /// <summary>Null if the script isn't loaded.</summary>
    internal static IPetHorseAwaking? AwakeningScript => LuaUtility.Global.Get<IPetHorseAwaking>("PetHorseAwakingModel");

    /// <summary>Effect of an awakened pet or mount.</summary>
    public int GetPetHorseEffect(int horseId, int skinIndex) => AwakeningScript?.GetPetHorseEffect(horseId, skinIndex) ?? 0;
    /// <summary>The bone to which the effect of an awakened pet or mount is attached.</summary>
    public string GetPetHorseEffectNode(int horseId, int skinIndex) => AwakeningScript?.GetPetHorseEffectNode(horseId, skinIndex) ?? "";
}
