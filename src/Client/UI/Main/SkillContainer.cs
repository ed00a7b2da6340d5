namespace Vexal.UI;

/// <summary>The hero's blows and skills, under the thumb or under the keys: space strikes, the digits are the places of the bar.</summary>
public partial class SkillContainer : Component, IMainInterfacePart
{
    PressButton m_Attack;
    SkillButton[] m_Skills = [];

    void IMainInterfacePart.Init()
    {
        m_Attack.SetListener(Strike);
        PlayerSkillDatas.OnRefreshSkill += Show;
        PlayerSkillDatas.OnQuickSkillRefresh += Show;
        Show();
    }

    void IMainInterfacePart.UnInit()
    {
        PlayerSkillDatas.OnRefreshSkill -= Show;
        PlayerSkillDatas.OnQuickSkillRefresh -= Show;
    }

    void Show() { foreach (var skill in m_Skills) skill.Initialize(); }
    static void Strike() => PlayerDatas.Instance.hero?.ComAtk();

    protected override void OnStep()
    {
        if (Input.Down(Key.Space)) Strike();
        foreach (var skill in m_Skills) if (Input.Down(skill.m_Index == 0 ? Key.R : Key.N0 + skill.m_Index)) skill.Use();
    }
}
