/*
 * Shows the picture, attributes, first skill and remaining time of the title selected in
 * TitleModel. The selection is read once, on opening, so it must be set before the window is
 * opened. LateUpdate then rewrites only the time, and only for titles with a limited duration.
 */
namespace Vexal.UI;

/// <summary>Details of one title.</summary>
public class TitleDetailsWin : Window
{
    /// <summary>
    /// Half a second, shorter than the countdown's steps of one second, so the text follows each
    /// step closely.
    /// </summary>
    const float delay = 0.5f;

    PropertyBehaviour?[] m_Propertys = [];
    Label m_TitleDescription, m_TitleTime, m_SkillDescription;
    Picture m_TitleIcon;
    UIRect m_ContainerSkill;
    [Kept] string m_SkillNameHexColor = "f3a65c";
    DienstgradConfig? titleConfig;
    float timer;

    static TitleModel Model => TitleModel.Instance;

    protected override void OnPreOpen()
    {
        titleConfig = DienstgradConfig.Get(Model.presentSelectTitle);
        if (titleConfig is not { } row) return;
        DisplayTitleTime(row);
        m_TitleIcon.SetSprite(row.Image);
        m_TitleDescription.Write(UIHelper.ReplaceNewLine(row.Content));
        var attributes = row.Attributes.ToArray();
        // Runs over the slots, not the attributes: with 2 attributes and 3 slots the third slot is
        // hidden, and attributes beyond the last slot are not shown.
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < attributes.Length);
            if (i < attributes.Length) m_Propertys[i].IfAlive()?.DisplayUpper(attributes[i].Property, attributes[i].Value);
        }
        m_ContainerSkill.SetActive(row.Skills is { Length: > 0 });
        if (row.Skills is [var first, ..] && SkillConfig.Get(first) is { } skill)
            m_SkillDescription.Write(TitleSkillCell.FormatSkill(skill, m_SkillNameHexColor));
    }

    protected override void LateUpdate()
    {
        timer += Clocks.Step;
        if (timer < delay || titleConfig is not { Prescription: > 0 } row) return;
        timer = 0;
        DisplayTitleTime(row);
    }

    void DisplayTitleTime(DienstgradConfig row)
    {
        bool isValid = Model.IsTitleGain(row.ID);
        // Also 0 for a title without a time limit, so Prescription is tested before it below;
        // otherwise a permanent title would read as run out. With 90 seconds left, a limited title
        // shows the countdown in green.
        int left = Model.GetTitleSurplusSeconds(row.ID);
        var text = !isValid ? Language.Get("L1057")
            : row.Prescription == 0 ? row.OutTimeDesc is { Length: > 0 } customText ? customText : Language.Get("L1058")
            : left > 0 ? TimeUtility.SecondsToTitleDHMS(left) + Language.Get("TitleCoolDown") : Language.Get("TitleOutTime");
        bool isOwned = isValid && (row.Prescription == 0 || left > 0);
        m_TitleTime.Write(isOwned ? Language.Get("Role_TitleOwned", text) : text,
            UIHelper.GetUIColor(isOwned ? TextColType.Green : TextColType.Red, true));
    }
}
