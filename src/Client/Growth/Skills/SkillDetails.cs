namespace Vexal.UI;

/// <summary>Data for the window with a skill's details. Used for skills of heroes, pets, mounts and other sources.</summary>
public static class SkillDetails
{
    public enum SkillSourceType { GodWeaponSkill, PlayerSkill, PetSkill, MountSkill, BlastFurnace, ViewHorsePet, DogzSkill, SablecrestSkill }

    public static SkillSourceType sourceType { get; private set; }
    public static SkillConfig? skillConfig { get; private set; }
    public static List<string> skillDescriptions { get; } = [];
    /// <summary>First line of the window. Empty if it shows the skill's name.</summary>
    public static string skillSource { get; private set; } = "";
    public static int fightPower { get; private set; }

    /// <param name="infos">Two additional texts for god weapons, pets, mounts and furnaces. Unused for other sources.</param>
    public static void ShowSkillDetails(int skillId, SkillSourceType type, int fightPower, string[] infos)
    {
        (SkillDetails.fightPower, sourceType, skillConfig) = (fightPower, type, SkillConfig.Get(skillId));
        skillDescriptions.Clear();
        var (first, second) = (infos.ElementAtOrDefault(0) ?? "", infos.ElementAtOrDefault(1) ?? "");
        if (type is SkillSourceType.GodWeaponSkill or SkillSourceType.BlastFurnace) skillSource = first;
        else if (type == SkillSourceType.PlayerSkill) skillSource = skillConfig?.SkillName ?? "";
        skillDescriptions.AddRange(type switch
        {
            SkillSourceType.GodWeaponSkill => [Description, second],
            SkillSourceType.PetSkill or SkillSourceType.MountSkill => [first, .. GetSignInLines(skillId), second],
            SkillSourceType.ViewHorsePet => [first, second],
            _ => [Description],
        });
        if (!WindowCenter.Instance.IsOpen("SkillDetailsWin")) WindowCenter.Instance.Open("SkillDetailsWin");
    }

    static string Description => UIHelper.ReplaceNewLine(skillConfig?.Description ?? "");

    /// <summary>Additional line for skills that grow with each day on which the player has signed in.</summary>
    static IEnumerable<string> GetSignInLines(int skillId)
    {
        if (!GeneralDefine.signInPromoteSkills.Contains(skillId) || skillConfig is not { } row) return [];
        bool isUnlocked = sourceType == SkillSourceType.PetSkill ? PetModel.Instance.IsSkillUnlock(skillId)
            : MountModel.Instance.IsSkillUnlock(skillId);
        int days = SignInModel.Instance.totalSignInCount;
        var line = Language.Get(isUnlocked ? "SignInPromoteSkill_2" : "SignInPromoteSkill_1", days, row.EffectValue12 * days,
            PlayerPropertyConfig.Get(row.EffectValue11)?.Name ?? "");
        return line == "" ? [] : [line];
    }
}
