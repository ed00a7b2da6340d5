using Vexal.UI;
using SkillEffectGroup = SkillConfig.SkillEffectGroup;

// Skills of mounts, and the level that each mount has of its own.
public partial class MountModel
{
    /// <summary>Unlocked mounts by id.</summary>
    public readonly OrderedDictionary<int, HorseClass> _DicHorse = [];
    public readonly OrderedDictionary<int, HorseSkillClass> GetMountSkillAndItem = [];
    /// <summary>Mount skills with the same effect are grouped, and one common skill represents each group.</summary>
    public readonly Dictionary<SkillEffectGroup, List<int>> integrationHorseSkills = [];
    public readonly Dictionary<SkillEffectGroup, int> integrationSkills = [];
    public readonly Dictionary<int, SkillEffectGroup> horseSkillEffectValues = [];
    [Tunable("MountSkillEffect")] public List<int> ListEffectSkill { get; private set; } = [];
    [Tunable("PetHorseSkillIntegration", 2)] List<int> CommonSkills { get; set; } = [];

    void LoadSkills()
    {
        foreach (int skill in CommonSkills) if (SkillConfig.Get(skill) is { } row)
            integrationSkills.TryAdd(SkillConfig.GetSkillEffectValue(row), skill);
        foreach (var row in HorseUpConfig.GetValues())
        {
            if (row.SkillID is not [not 0 and var skill, ..]
                || !GetMountSkillAndItem.TryAdd(skill, new() { SkillID = skill, HorseID = row.HorseID, HorseLV = row.LV })) continue;
            if (SkillConfig.Get(skill) is not { } skillRow) continue;
            var group = horseSkillEffectValues[skill] = SkillConfig.GetSkillEffectValue(skillRow);
            if (!integrationSkills.ContainsKey(group)) continue;
            if (!integrationHorseSkills.TryGetValue(group, out var sameEffect)) integrationHorseSkills[group] = sameEffect = [];
            sameEffect.Add(skill);
        }
    }

    public bool TryGetIntegrationSkill(SkillEffectGroup group, out int skillId) => integrationSkills.TryGetValue(group, out skillId);
    public bool TryGetHorseSkills(SkillEffectGroup group, out List<int> skills) =>
        integrationHorseSkills.TryGetValue(group, out skills!) || (skills = []) is null;
    public SkillEffectGroup GetSkillEffectGroup(int skillId) => horseSkillEffectValues.GetValueOrDefault(skillId);

    /// <summary>Skill to show in lists: the common skill of its group, or the skill itself.</summary>
    internal int GetListedSkill(int skill) => TryGetIntegrationSkill(GetSkillEffectGroup(skill), out int common) ? common : skill;

    public bool IsSkillUnlock(int skillId)
    {
        if (SkillConfig.Get(skillId) is not { } row) return false;
        if (TryGetHorseSkills(SkillConfig.GetSkillEffectValue(row), out var sameEffect) && !sameEffect.Contains(skillId))
            return sameEffect.Exists(IsSkillUnlock);
        return GetMountSkillAndItem.TryGetValue(skillId, out var horseSkill) && _DicHorse.TryGetValue(horseSkill.HorseID, out var mount)
            && mount.Lv >= horseSkill.HorseLV;
    }

    IEnumerable<HorseSkillClass> GetSkills(int mount) => GetMountSkillAndItem.Values.Where(skill => skill.HorseID == mount);
    /// <summary>Level at which the mount learns the skill, or 0 if no mount has it.</summary>
    public int GetSkillUnlockLevel(int skillId) => GetMountSkillAndItem.GetValueOrDefault(skillId)?.HorseLV ?? 0;
    [PublicApi] public int GetMountSkillMaxLV(int MountId) => GetSkills(MountId).Select(static skill => skill.HorseLV).DefaultIfEmpty().Max();
    /// <summary>Level at which the mount learns its next skill, or 0 if there is none.</summary>
    public int GetSkillLvDis(int MountId) =>
        _DicHorse.TryGetValue(MountId, out var mount) ? GetSkills(MountId).FirstOrDefault(skill => skill.HorseLV > mount.Lv)?.HorseLV ?? 0 : 0;

    /// <summary>The mount that needs the least experience to learn its next skill, or 0 for none.</summary>
    [PublicApi] public int GetRedPointMountID(List<int> MountList)
    {
        int next = MountList.Select(GetSkillLvDis).Where(static level => level != 0).DefaultIfEmpty().Min();
        return next == 0 ? 0 : MountList.Where(mount => GetSkillLvDis(mount) == next)
            .MinBy(mount => GetTotalExp(mount, next) - GetTotalExp(mount, _DicHorse[mount].Lv) - _DicHorse[mount].Exp);

        static int GetTotalExp(int mount, int level) => HorseUpConfig.GetHorseIDAndLV(mount, level)?.NeedExpTotal ?? 0;
    }

    public bool IsHorseUnlock(int horseId) => _DicHorse.ContainsKey(horseId);
    public bool IsHorseMaxLevel(int horseId) => _DicHorse.TryGetValue(horseId, out var mount) && mount.Lv >= (HorseConfig.Get(horseId)?.MaxLV ?? 0);
}
