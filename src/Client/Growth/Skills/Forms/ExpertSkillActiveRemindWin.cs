namespace Vexal.UI;

/// <summary>Tells the player that the hero's level or reiki root is too low for an expert skill, with links for getting more points.</summary>
public class ExpertSkillActiveRemindWin : Window
{
    Label m_Remind;
    PressButton? m_GotoReiki, m_GetPath;

    public static int skillId { get; set; }

    static ReikiRootModel Roots => ReikiRootModel.Instance;

    protected override void AddListeners()
    {
        m_GotoReiki.AddListener(GotoReiki);
        m_GetPath.AddListener(GetPath);
    }

    protected override void OnPreOpen()
    {
        if (!TreasureSkillModel.Instance.TryGetPotential(skillId, out var form)) return;
        TreasureSkillModel.Instance.TryGetExpertActiveLevel(skillId, out int woken);
        var next = SkillConfig.Get(skillId + Math.Min(woken, form.maxLevel - 1));
        int root = TalentHelper.RequireProperty(next), need = TalentHelper.RequirePropertyValue(next);
        bool tooYoung = PlayerDatas.Instance.baseData.LV < form.limitLevel, enough = Roots.freePoint + Roots.GetReikiRootPoint(root) >= need;
        m_Remind.Write(tooYoung ? Language.Get("ExpertSkillTooYoung", form.limitLevel)
            : Language.Get("ExpertSkillActiveRemind", PlayerPropertyConfig.Get(root)?.Name ?? "", need));
        m_GotoReiki.SetActive(!tooYoung && enough);
        m_GetPath.SetActive(!tooYoung && !enough && Roots.reikiRootGetWays.Length > 0);
    }

    void GetPath()
    {
        WindowCenter.Instance.CloseImmediately(Name);
        MainScreenButton.OpenWindow("RealmRecommandEquipGetWayWin");
    }

    void GotoReiki()
    {
        WindowCenter.Instance.CloseImmediately(Name);
        WindowCenter.Instance.CloseImmediately("ExpertSkillSelectWin");
        Roots.selectReikiRoot = TalentHelper.RequireProperty(SkillConfig.Get(skillId));
        Roots.openFromTreasureSkill = true;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RolePoint);
    }
}
