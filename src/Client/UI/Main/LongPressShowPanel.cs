namespace Vexal.UI;

/// <summary>Shows what a skill does while its button is held.</summary>
public partial class LongPressShowPanel : Component
{
    Label m_Name, m_Describe;
    ImageEx m_Icon;

    public void Display(int skillId)
    {
        if (SkillConfig.Get(skillId) is not { } row) return;
        (m_Name.Text, m_Describe.Text) = (row.SkillName, row.Description);
        int treasure = TreasureModel.Instance.GetTreasureBySkillType(row.SkillTypeID);
        m_Icon.SetSprite(treasure != 0 ? TreasureModel.GetIcon(treasure) : row.IconName);
    }
}
