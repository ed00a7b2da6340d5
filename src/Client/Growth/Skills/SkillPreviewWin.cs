namespace Vexal.UI;

/// <summary>Plays a skill's animation, also for skills that the hero hasn't learned yet.</summary>
public partial class SkillPreviewWin : Window
{
    ModelView m_Stage;
    Label m_Name;
    PressButton m_Close;

    public static int skillId { get; set; }

    protected override void OnPreOpen()
    {
        m_Name.Text = Language.Get("SkillPreview_Title", SkillConfig.Get(skillId)?.SkillName);
        UI3DHeroSkillShow.Instance.Begin(m_Stage, skillId);
    }

    protected override void LateUpdate() { if (IsShown) UI3DHeroSkillShow.Instance.UpdateAnimation(); }

    protected override void OnPreClose()
    {
        UI3DHeroSkillShow.Instance.End();
        m_Stage.Show((TreeObject?)null);
    }
}
