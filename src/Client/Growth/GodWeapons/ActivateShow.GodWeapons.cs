using Vexal.UI;

public static partial class ActivateShow
{
    const string UnlockedTitleIcon = "UI_JH_12";

    /// <summary>Shows the unlocking of a god weapon with all its skills, or a skill that it has just learned.</summary>
    public static void GodWeaponActivate(int type, int lv, int beforeLv)
    {
        var weapons = MagicianModel.Instance;
        activateType = ActivateFunc.GodWeapon;
        godWeaponType = type;
        currentLv = lv;
        ActivateShow.beforeLv = beforeLv;
        skills.Clear();
        if (beforeLv == 0 && weapons.TryGetGodWeaponSkills(type, out var all)) skills.AddRange(all.Values);
        else if (weapons.TryGetUnlockSkill(type, beforeLv, lv, out int newSkill)) skills.Add(newSkill);
        var (before, after) = (GodWeaponConfig.GetConfig(type, beforeLv), GodWeaponConfig.GetConfig(type, lv));
        Compare(before?.AttrType, before?.AttrNum, after?.AttrType, after?.AttrNum);
        if (beforeLv > 0) fightPower += skills.Sum(static skill => SkillConfig.Get(skill)?.FightPower ?? 0);
        else if (weapons.TryGetExteriorPower(type, out int appearancePower)) fightPower += appearancePower;
        titleIconKey = beforeLv > 0 ? SkillTitleIcon : UnlockedTitleIcon;
        Open();
    }
}
