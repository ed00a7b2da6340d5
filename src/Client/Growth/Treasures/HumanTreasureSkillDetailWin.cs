namespace Vexal.UI;

/// <summary>Details of a treasure's skill and its expert skills.</summary>
public class HumanTreasureSkillDetailWin : Window
{
    Label m_Name, m_Text, m_None, m_FormsTitle;
    Picture m_Icon;
    ExpertSkillWidget?[] m_Forms = [];
    PressButton? m_Preview;

    public static int treasureId { get; set; }

    /// <summary>Raised with true when the skill's preview window opens, and with false when it closes.</summary>
    public static event Action<bool>? onPreviewTreasureSkill;

    protected override void AddListeners()
    {
        m_Preview.AddListener(static () =>
        {
            if (!TreasureModel.Instance.TryGetTreasure(treasureId, out var treasure)) return;
            SkillPreviewWin.skillId = treasure.skillId;
            WindowCenter.Instance.Open<SkillPreviewWin>();
            Signals.RaiseEach(onPreviewTreasureSkill, true);
        });
        ListenWhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowAfterCloseEvent), OnClosed);
    }

    static void OnClosed(Window window) { if (window is SkillPreviewWin) Signals.RaiseEach(onPreviewTreasureSkill, false); }

    protected override void OnPreOpen()
    {
        m_Preview.SetActive(false);
        if (!TreasureModel.Instance.TryGetTreasure(treasureId, out var treasure) || SkillConfig.Get(treasure.skillId) is not { } skill) return;
        m_Icon.SetSprite(skill.IconName);
        m_Name.Write(skill.SkillName);
        m_Text.Write(skill.Description);
        m_Preview.SetActive(UI3DHeroSkillShow.CanShow(skill.SkillID));
        ExpertSkillWidget.Display(m_Forms, skill.SkillID);
        bool hasForms = m_Forms.FirstOrDefault().IfAlive() is { Owner.Active: true };
        m_None.SetActive(!hasForms);
        m_FormsTitle.SetActive(hasForms);
    }
}

/// <summary>One expert skill of a treasure's skill.</summary>
public class ExpertSkillWidget : Component
{
    Picture m_ReikiIcon, m_SkillIcon;
    Label m_SkillName;
    PressButton m_Func;

    /// <summary>Shows all expert skills of a skill, as far as there are cells.</summary>
    internal static void Display(ExpertSkillWidget?[] cells, int skill)
    {
        var expertSkills = TreasureSkillModel.Instance.TryGetSkill(skill, out var treasureSkill) ? treasureSkill.potentials : [];
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < expertSkills.Count);
            if (i < expertSkills.Count) cells[i].IfAlive()?.Display(expertSkills[i].id);
        }
    }

    public void Display(int skillId)
    {
        if (SkillConfig.Get(skillId) is not { } row) return;
        m_ReikiIcon.SetSprite($"XT_LGDT_{TalentHelper.RequireProperty(row)}");
        m_SkillIcon.SetSprite(row.IconName);
        m_SkillName.Write(row.SkillName);
        m_Func.SetListener(() =>
        {
            ExpertSkillSelectWin.skillId = skillId;
            WindowCenter.Instance.Open<ExpertSkillSelectWin>();
        });
    }
}
