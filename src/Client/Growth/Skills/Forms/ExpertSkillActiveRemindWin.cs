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
        if (!TreasureSkillModel.Instance.TryGetPotential(skillId, out var expertSkill)) return;
        TreasureSkillModel.Instance.TryGetExpertActiveLevel(skillId, out int activeLevel);
        var next = SkillConfig.Get(skillId + Math.Min(activeLevel, expertSkill.maxLevel - 1));
        int root = TalentHelper.RequireProperty(next), need = TalentHelper.RequirePropertyValue(next);
        bool isLevelTooLow = PlayerDatas.Instance.baseData.LV < expertSkill.limitLevel,
            enough = Roots.freePoint + Roots.GetReikiRootPoint(root) >= need;
        m_Remind.Write(isLevelTooLow ? Language.Get("ExpertSkillTooYoung", expertSkill.limitLevel)
            : Language.Get("ExpertSkillActiveRemind", PlayerPropertyConfig.Get(root)?.Name ?? "", need));
        m_GotoReiki.SetActive(!isLevelTooLow && enough);
        m_GetPath.SetActive(!isLevelTooLow && !enough && Roots.reikiRootGetWays.Length > 0);
    }

    void GetPath()
    {
        WindowCenter.Instance.CloseImmediately(Name);
        RealmRecommandEquipGetWayWin.Show(Roots.reikiRootGetWays);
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
