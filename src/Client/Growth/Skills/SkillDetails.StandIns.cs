namespace Vexal.UI;

/// <summary>Says in a window of its own what a skill does.</summary>
public static partial class SkillDetails
{
    public enum SkillSourceType { GodWeaponSkill, PetSkill = 2, MountSkill = 3, ViewHorsePet = 5, DogzSkill = 6 }

    /// <summary>The last one that was asked for.</summary>
    public static (int skillId, SkillSourceType type, int fightPower, string[] infos) Asked { get; private set; }
    [StandIn("the details of skills")]
    public static void ShowSkillDetails(int skillId, SkillSourceType type, int fightPower, string[] infos) => Asked = (skillId, type, fightPower, infos);
}
