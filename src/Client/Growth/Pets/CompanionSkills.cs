namespace Vexal.UI;

/// <summary>List of pet or mount skills with several in a row.</summary>
public class CompanionSkills : Component
{
    ScrollerController m_SkillController;
    int[] skills = [];
    SkillButtonPet.SkillType kind;
    Predicate<int> isUnlocked = static _ => true;

    public void Show(IEnumerable<int> all, SkillButtonPet.SkillType kind, Predicate<int> isSkillUnlocked)
    {
        (skills, this.kind, this.isUnlocked) = ([.. all], kind, isSkillUnlocked);
        if (m_SkillController.IfAlive() is not { } list) return;
        list.OnRefreshCell -= Fill;
        list.OnRefreshCell += Fill;
        list.Refresh();
        for (int row = 0; row * CompanionSkillRow.SkillsPerRow < skills.Length; row++) list.AddCell(ScrollerDataType.Header, row);
        list.Restart();
    }

    void Fill(ScrollerDataType type, CellView cell) =>
        (cell as CompanionSkillRow)?.Display([.. skills.Skip(cell.index * CompanionSkillRow.SkillsPerRow).Take(CompanionSkillRow.SkillsPerRow)], kind,
        isUnlocked);
}

/// <summary>One row of skills.</summary>
public class CompanionSkillRow : CellView
{
    internal const int SkillsPerRow = 4;

    SkillButtonPet?[] m_Skills = [];

    public void Display(int[] skills, SkillButtonPet.SkillType kind, Predicate<int> isSkillUnlocked)
    {
        for (int i = 0; i < m_Skills.Length; i++)
        {
            m_Skills[i].SetActive(i < skills.Length);
            if (i < skills.Length) m_Skills[i].IfAlive()?.SetModel(skills[i], 0, isSkillUnlocked(skills[i]), 0, kind, isAll: true);
        }
    }
}
