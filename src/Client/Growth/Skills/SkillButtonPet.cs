namespace Vexal.UI;

/// <summary>Icon of a pet or mount skill. Clicking it shows the skill's effect and its owner.</summary>
public class SkillButtonPet : CellView
{
    public enum SkillType { PetSkill, MountSkill }

    PressButton skillBtn;
    ImageEx skillIcon;
    TreeObject lockObj;
    /// <summary>Effect around the most important skills.</summary>
    TreeObject m_Shine;
    Label lockLvText;

    static PetModel petModel => PetModel.Instance;
    static MountModel mountModel => MountModel.Instance;

    /// <param name="skillUnlock">Level at which the skill is learned.</param>
    /// <param name="isAll">Whether the icon represents a group of equal skills from several pets or mounts.</param>
    public void SetModel(int skillId, int skillUnlock, bool isUnlock, int petId, SkillType skillType, bool isAll)
    {
        if (SkillConfig.Get(skillId) is not { } row) return;
        skillIcon.SetSprite(row.IconName);
        m_Shine.Active = (skillType == SkillType.MountSkill ? mountModel.ListEffectSkill : petModel.ListEffectSkill).Contains(skillId);
        lockObj.Active = !isUnlock;
        lockLvText.Owner.Active = !isUnlock && !isAll;
        lockLvText.Text = Language.Get("Companion_Rank", skillUnlock);
        skillBtn.SetListener(() => { if (skillType == SkillType.MountSkill) ShowMountSkill(row); else ShowPetSkill(row); });
    }

    static void ShowMountSkill(SkillConfig row)
    {
        const SkillDetails.SkillSourceType source = SkillDetails.SkillSourceType.MountSkill;
        if (mountModel.GetMountSkillAndItem.TryGetValue(row.SkillID, out var horseSkill))
        {
            Show(row, source, HorseConfig.Get(horseSkill.HorseID)?.Name, mountModel.GetSkillUnlockLevel(row.SkillID));
            return;
        }
        mountModel.TryGetHorseSkills(SkillConfig.GetSkillEffectValue(row), out var sameEffect);
        ShowGroupTotal(row, source, sameEffect.Where(mountModel.IsSkillUnlock), mountModel.GetSkillEffectGroup);
    }

    static void ShowPetSkill(SkillConfig row)
    {
        const SkillDetails.SkillSourceType source = SkillDetails.SkillSourceType.PetSkill;
        if (petModel.TryGetPetId(row.SkillID, out int pet))
        {
            Show(row, source, PetInfoConfig.Get(pet)?.Name, petModel.GetSkillUnlockLevel(row.SkillID));
            return;
        }
        petModel.TryGetPetSkills(SkillConfig.GetSkillEffectValue(row), out var sameEffect);
        ShowGroupTotal(row, source, sameEffect.Where(petModel.IsSkillUnlock), petModel.GetSkillEffectGroup);
    }

    static void Show(SkillConfig row, SkillDetails.SkillSourceType source, string? owner, int level) =>
        SkillDetails.ShowSkillDetails(row.SkillID, source,
        row.FightPower, owner is null ? ["", ""]
            : [Language.Get(source == SkillDetails.SkillSourceType.MountSkill ? "Companion_WhileRidden" : "Companion_WhileSummoned", row.Description),
                Language.Get("pet_SkillTipLv", owner, level)]);

    /// <summary>Shows the total effect of all skills of the group.</summary>
    static void ShowGroupTotal(SkillConfig row, SkillDetails.SkillSourceType source, IEnumerable<int> skills,
        Func<int, SkillConfig.SkillEffectGroup> getEffects)
    {
        var sums = new float[SkillConfig.GetSkillEffectValue(row).effects.Count(static effect => effect > 0)];
        int power = 0;
        foreach (int skill in skills)
        {
            var values = getEffects(skill).valueGroups;
            for (int i = 0; i < sums.Length && i < values?.Length; i++) sums[i] += values[i].value1;
            power += SkillConfig.Get(skill)?.FightPower ?? 0;
        }
        SkillDetails.ShowSkillDetails(row.SkillID, source, power, [SkillConfig.GetSkillDescription(row.Description, sums), ""]);
    }
}
