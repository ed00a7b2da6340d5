namespace Vexal.UI;

/// <summary>Guild skills ("Method" in the names): the attributes of each, and the price of its next level.</summary>
public class MethodToWin : Window, IGuildMemberWindow
{
    const int None = -1, ContributionCurrency = 6, GuideType = 100;

    ScrollerController m_ScrollerController;
    Label _SkillLevelText, m_PrimaryAttribute, m_LowerCurrentAttribute, m_Properties, _NeedNum;
    ImageEx _SkillImage;
    TreeObject m_gameObject;
    PressButton _UpSkillBtn, m_ApproachButton;
    RedpointBehaviour m_RedpointBehaviourUpBtn;
    AchievementGuideEffect? AchievementGuideEffect1;

    [Tunable("FamilyTechIcon")] Dictionary<int, string> _dicFamilyIcon { get; set; } = [];
    [Tunable("FamilyTechIcon", 2)] Dictionary<int, string> _dicFamilyName { get; set; } = [];
    int indexID = None;
    /// <summary>The next level costs more, so a second press before the answer must not buy it.</summary>
    readonly PriceChangeGuard upgradePrice = new();

    static PlayerMethodData GuildSkills => PlayerDatas.Instance.method;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static SkillsInformation? GetSkill(int id) => GuildSkills._DicSkill.GetValueOrDefault(id);
    static int GetNeededLevel(int id) => GuildSkills.MethodDataNeedLVDic.GetValueOrDefault(id);

    protected override void BindController() => TunableReader.Fill(this);

    protected override void AddListeners()
    {
        _UpSkillBtn.AddListener(UpSkillButton);
        m_ApproachButton.AddListener(ShowSources);
        m_ScrollerController.OnRefreshCell += OnRefreshCell;
    }

    static void ShowSources() =>
        ItemTipUtility.Show(PlayerMainDate.Instance.GetCurrencyItemID.GetValueOrDefault(ContributionCurrency));

    protected override void OnPreOpen()
    {
        PlayerMethodData.Event_CepaContribution += RefreshCells;
        PlayerMethodData.EventHA504 += OnSkillUpgraded;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
        var upgradableIds = GuildSkills._DicSkill.Keys.Where(static id =>
            GuildSkills.MethodRedPointBtnDic.GetValueOrDefault(id) is { state: RedPointState.Simple })
            .ToArray();
        indexID = upgradableIds.Length > 0 ? upgradableIds[0] : 1;
        m_ScrollerController.Refresh();
        foreach (int id in GuildSkills._DicSkill.Keys) m_ScrollerController.AddCell(ScrollerDataType.Normal, id, Select);
        m_ScrollerController.Restart();
        if (upgradableIds.Length > 0) m_ScrollerController.JumpIndex(indexID - 1);
    }

    protected override void OnAfterOpen() => ShowGuide();
    protected override void OnPreClose() => indexID = None;

    protected override void OnAfterClose()
    {
        PlayerMethodData.Event_CepaContribution -= RefreshCells;
        PlayerMethodData.EventHA504 -= OnSkillUpgraded;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
        EndGuide();
    }

    void OnSkillUpgraded()
    {
        upgradePrice.OnAnswer();
        RefreshCells();
    }

    void RefreshCells() => m_ScrollerController.m_Scorller.RefreshVisible();

    void OnHeroValueChanged(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) RefreshCells(); else if (indexID != None) Basic_Attribute(indexID);
    }

    void Select(CellView cell)
    {
        EndGuide();
        indexID = cell.index;
        RefreshCells();
    }

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        if (GetSkill(cell.index) is not { } skill) return;
        ((MethodToButton)cell).Display(skill, _dicFamilyName.GetValueOrDefault(skill.id, ""), _dicFamilyIcon.GetValueOrDefault(skill.id, ""),
            GetNeededLevel(skill.id), skill.id == indexID);
        if (skill.id != indexID) return;
        m_RedpointBehaviourUpBtn.redpointId = GuildSkills.MethodRedPointBtnDic.GetValueOrDefault(skill.id)?.id ?? 0;
        DynamicAssignment(skill);
    }

    void DynamicAssignment(SkillsInformation skill)
    {
        Basic_Attribute(skill.id);
        _SkillImage.SetSprite(_dicFamilyIcon.GetValueOrDefault(skill.id, ""));
        var (now, next) = (FamilyTechConfig.Get(skill.SkillID), PlayerMethodData.GetNextLevel(skill));
        string level = skill.SkillLV > 0 ? Language.Get("Z1024", skill.SkillLV) : "";
        _SkillLevelText.Text = $"{_dicFamilyName.GetValueOrDefault(skill.id)} {level}".TrimEnd();
        if (PlayerPropertyConfig.Get((now ?? next)?.attrType ?? 0) is not { } property) return;
        m_LowerCurrentAttribute.Text = Language.Get("MethodTo_A", property.Name, FormatValue(property, now?.attrValue ?? 0));
        m_Properties.Text = next is null ? Language.Get("L1055") : Language.Get("MethodTo_B", property.Name, FormatValue(property, next.attrValue));
        m_gameObject.Active = next is not null;
        _UpSkillBtn.LooksDisabled = !Conditional(skill);
        if (next is null) return;
        var colour = GuildSkills._ContributionNumber < next.needPoint ? "#fa0101" : "#109d06";
        string owned = UIHelper.ReplaceLargeNum(GuildSkills._ContributionNumber);
        _NeedNum.Text = Language.Get("Guild_SkillCost", next.needPoint, $"<color={colour}>{owned}</color>");
    }

    static string FormatValue(PlayerPropertyConfig property, int value) =>
        Numbers.Text(UIHelper.ReplacePercentage(value, property.ISPercentage)) + (property.ISPercentage == 1 ? "%" : "");

    /// <summary>The attributes that the skill gives now. A percentage is also shown as the amount that it adds.</summary>
    void Basic_Attribute(int id)
    {
        if (FamilyTechConfig.Get(PlayerMethodData.Skill_ID(id, 1)) is not { } first || id is < 1 or > 7) return;
        bool isShare = PlayerPropertyConfig.Get(first.attrType) is { ISPercentage: not 0 };
        var fight = PlayerDatas.Instance.extersion;
        long value = !isShare ? (long)UIHelper.GetPropertyValue((PropertyType)first.attrType) : id switch
        {
            1 => Hero.BasicsMaxAttack,
            2 => Hero.BasicsLife,
            3 => Hero.BasicsDefense,
            4 => Hero.BasicsScoreAHit,
            5 => Hero.BasicsDodge,
            6 => fight.realATK,
            _ => fight.realDEF,
        };
        m_PrimaryAttribute.Text = Language.Get($"MethodTo_{(char)('B' + id)}", value);
    }

    /// <summary>True if the hero can upgrade the skill now.</summary>
    static bool Conditional(SkillsInformation skill) =>
        PlayerMethodData.GetNextLevel(skill) is { } next && GuildSkills._ContributionNumber >= next.needPoint
            && (skill.SkillLV > 0 || Hero.LV >= GetNeededLevel(skill.id));

    void UpSkillButton()
    {
        if (GetSkill(indexID) is not { } skill) return;
        if (PlayerMethodData.GetNextLevel(skill) is null) ScrollTip.ShowTip(Language.Get("FullHeart_Z"));
        else if (Hero.LV < GetNeededLevel(skill.id)) ScrollTip.ShowTip(Language.Get("SkillNotUnlocked_Z"));
        else if (!Conditional(skill)) ShowSources();
        else if (upgradePrice.TryBeginWithoutPause()) GameNetSystem.Instance.SendInfo(new CA607_tagCMFamilyTechLVUP { TechID = (uint)skill.id });
    }

    void ShowGuide()
    {
        if (AchievementGoto.achievementType != GuideType
            || SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Condition: [var skillId, ..] } achievement) return;
        indexID = skillId;
        m_ScrollerController.JumpIndex(skillId - 1);
        RefreshCells();
        if (achievement.ID is not (216 or 217 or 218) || GetSkill(skillId) is not { } skill) return;
        if (!Conditional(skill)) SysNotifyMgr.Instance.ShowTip("MethodShowTipAchievement1 ");
        else AchievementGuideEffect1 = AchievementGuideEffectPool.Require(1, _UpSkillBtn);
    }

    void EndGuide()
    {
        if (AchievementGuideEffect1.IfAlive() is { } guide) AchievementGuideEffectPool.Recycle(guide);
        AchievementGuideEffect1 = null;
    }
}

/// <summary>A guild skill in the list.</summary>
public class MethodToButton : CellView
{
    Picture SelectedImage;
    Label SkillName, LV_Text;
    ImageEx SkillIcom;
    RedpointBehaviour RedPoint;

    internal void Display(SkillsInformation skill, string name, string icon, int neededLevel, bool isSelected)
    {
        RedPoint.redpointId = PlayerDatas.Instance.method.MethodRedPointDic.GetValueOrDefault(skill.id)?.id ?? 0;
        SelectedImage.SetActive(isSelected);
        SkillIcom.SetSprite(icon);
        SkillName.Text = name;
        bool isLocked = PlayerDatas.Instance.baseData.LV < neededLevel;
        string state = isLocked ? Language.Get("Z1040", neededLevel) : skill.SkillLV < 1 ? Language.Get("Z1039")
            : $"<color=#109d06>{Language.Get("Z1024", skill.SkillLV)}</color>";
        int attribute = FamilyTechConfig.Get(PlayerMethodData.Skill_ID(skill.id, 1))?.attrType ?? 0;
        LV_Text.Text = PlayerPropertyConfig.Get(attribute) is { } property ? $"{property.Name}: {state}" : state;
    }
}
