namespace Vexal.UI;

/// <summary>What a treasure does by itself, and which forms of the hero's own skills it may bring.</summary>
public class HumanTreasureSkillDetailWin : Window
{
    Label m_Name, m_Text, m_None;
    Picture m_Icon;
    ExpertSkillWidget?[] m_Forms = [];
    PressButton? m_Preview;

    public static int treasureId { get; set; }

    /// <summary>The hero begins to show the skill in a window of his own; he has ended.</summary>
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
        WhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowAfterCloseEvent), OnClosed);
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
        m_None.SetActive(m_Forms.FirstOrDefault().Live() is not { Owner.Active: true });
    }
}

/// <summary>One form that a treasure's skill may wake.</summary>
public class ExpertSkillWidget : Component
{
    Picture m_ReikiIcon, m_SkillIcon;
    Label m_SkillName;
    PressButton m_Func;

    /// <summary>All forms of a skill, in as many places as there are.</summary>
    internal static void Display(ExpertSkillWidget?[] places, int skill)
    {
        var forms = TreasureSkillModel.Instance.TryGetSkill(skill, out var own) ? own.potentials : [];
        for (int i = 0; i < places.Length; i++)
        {
            places[i].SetActive(i < forms.Count);
            if (i < forms.Count) places[i].Live()?.Display(forms[i].id);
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
