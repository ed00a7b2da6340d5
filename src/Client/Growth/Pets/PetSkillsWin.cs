namespace Vexal.UI;

/// <summary>All pet skills, and how many of them are unlocked.</summary>
public class PetSkillsWin : Window
{
    CompanionSkills m_Skills;
    Label m_Count;

    static PetModel Model => PetModel.Instance;

    protected override void OnPreOpen()
    {
        var skills = Model.GetListedSkills();
        m_Count.Write(Language.Get("Companion_Learned", skills.Count(Model.IsSkillUnlock), skills.Count));
        m_Skills.IfAlive()?.Show(skills, SkillButtonPet.SkillType.PetSkill, Model.IsSkillUnlock);
    }
}
