namespace Vexal.UI;

/// <summary>The active skills of the hero's job and the skill bar. The player drags skills to the bar, and can upgrade the selected one.</summary>
public partial class SkillAccordWin : Window
{
    const int UpgradeFuncId = FuncIds.RaisingSkills, DropSound = 28;

    FlipScroll? flipActScroll;
    UIRect m_ContainerSkillDetails, m_ContainerUnselect;
    Label? m_SkillNameTxt, m_TreasureNameTxt, m_SkillDescTxt, m_SkillCoolDownTxt, m_SkillLevel, m_Page, m_Damage, m_Reach, m_NextPrice;
    ImageEx? m_SkillIcon;
    PressButton m_Preview, m_LevelUp, m_LeftBtn, m_RightBtn, m_AutoUseXp, m_SkillMatch;
    RedpointBehaviour m_LevelRedpoint;
    List<SkillCell> m_QuickSkills = [];
    Picture m_DragImg, m_DragSkillImg, m_AutoXpCheck;

    List<int> skillListAct = [];
    bool m_IsAutoUseXp;
    SkillDrag? drag;

    static SkillModel Model => SkillModel.Instance;
    static TreasureSkillModel TreasureSkills => TreasureSkillModel.Instance;
    static PlayerSkillDatas Learned => PlayerDatas.Instance.skill;

    protected override void BindController() =>
        drag = new(rectTransform, m_DragImg, m_DragSkillImg, flipActScroll, m_QuickSkills.ConvertAll(static cell => cell.Get<UIRect>()), Drop);

    protected override void AddListeners()
    {
        m_LevelUp.AddListener(OpenUpgrade);
        m_Preview.AddListener(static () =>
        {
            SkillPreviewWin.skillId = Model.presentSltSkillID;
            WindowCenter.Instance.Open<SkillPreviewWin>();
        });
        m_LeftBtn.AddListener(() => FlipPage(static list => list.FlipLeft()));
        m_RightBtn.AddListener(() => FlipPage(static list => list.FlipRight()));
        m_AutoUseXp.AddListener(() => m_AutoXpCheck.SetActive(m_IsAutoUseXp = !m_IsAutoUseXp));
        m_SkillMatch.AddListener(OpenSkillMatch);
        if (flipActScroll.IfAlive() is not { } list) return;
        list.OnRefreshData += FillPage;
        list.OnTweenCompt += ShowPageButtons;
    }

    void FlipPage(Action<FlipScroll> flip)
    {
        if (flipActScroll.IfAlive() is { } list) flip(list);
        ShowPageButtons();
    }

    protected override void OnPreOpen()
    {
        Model.presentSltSkillID = 0;
        drag!.Stop();
        PlayerSkillDatas.OnQuickSkillRefresh += ShowQuickSkills;
        PlayerSkillDatas.OnRefreshSkill += UpdateSltSkill;
        Model.OnRefreshSltSkill += UpdateSltSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
        TreasureSkills.treasureSkillRefresh += OnTreasureSkillRefresh;
        FillList();
        Model.presentSltSkillID = skillListAct.FirstOrDefault();
        int first = Enumerable.Range(0, m_QuickSkills.Count).FirstOrDefault(static pos => Learned.GetQuickSkillByPos(pos) is not null, -1);
        if (first >= 0) OnQuickSkillClick(first);
        ShowQuickSkills();
        UpdateSltSkill();
        ShowLevelUpButton();
        m_AutoXpCheck.SetActive(m_IsAutoUseXp = Model.AutoUseXp());
    }

    protected override void OnAfterOpen() => GuideToSkill();

    protected override void OnActived()
    {
        base.OnActived();
        ShowPageButtons();
    }

    protected override void OnPreClose()
    {
        drag!.Stop();
        PlayerSkillDatas.OnQuickSkillRefresh -= ShowQuickSkills;
        PlayerSkillDatas.OnRefreshSkill -= UpdateSltSkill;
        Model.OnRefreshSltSkill -= UpdateSltSkill;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChange;
        TreasureSkills.treasureSkillRefresh -= OnTreasureSkillRefresh;
        TreasureSkills.SetAlreadyRemind();
    }

    protected override void OnAfterClose() => Model.SetAutoUseXp(m_IsAutoUseXp);

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown) drag!.Step();
    }

    /// <summary>Puts the dragged skill on the bar. Only places that already hold a skill accept another one.</summary>
    void Drop(int pos)
    {
        if (Learned.GetQuickSkillByPos(pos) is not { } current || current.id == Model.skillDragId) return;
        Learned.SetQuickSkill(pos, Model.skillDragId);
        SoundPlayer.Instance.PlayUIAudio(DropSound);
        Model.RefreshSltSkill();
    }

    void FillList()
    {
        skillListAct = Model.GetActSkills();
        if (flipActScroll.IfAlive() is { } list) list.pageCnt = (skillListAct.Count + SkillModel.ACT_SKILL_NUM - 1) / SkillModel.ACT_SKILL_NUM;
    }

    void FillPage(int page, UIRect container)
    {
        for (int i = 0; i < container.At.Children.Length; i++)
        {
            var cell = container.At.Children[i].Owner;
            int skill = skillListAct.ElementAtOrDefault(page * SkillModel.ACT_SKILL_NUM + i);
            cell.Active = skill != 0;
            if (skill == 0) continue;
            cell.Get<SkillCell>()?.Refresh(skill);
            if (skill == highlightedSkill && AchievementGuideEffectPool.Require(SkillGuideEffect, cell.Get<SkillCell>()!) is not null)
                highlightedSkill = 0;
        }
    }

    void ShowPageButtons()
    {
        if (flipActScroll.IfAlive() is not { } list) return;
        m_LeftBtn.SetActive(list.Page > 0);
        m_RightBtn.SetActive(list.Page + 1 < list.pageCnt);
        m_Page.Write(list.pageCnt > 1 ? $"{list.Page + 1} / {list.pageCnt}" : "");
    }

    void ShowQuickSkills()
    {
        var defaultSkills = Model.GetQuickBaseSkillArray(PlayerDatas.Instance.baseData.Job);
        foreach (var (pos, cell) in m_QuickSkills.Index())
        {
            var skill = Learned.GetQuickSkillByPos(pos);
            int shown = skill?.id ?? defaultSkills?.ElementAtOrDefault(pos) ?? 0;
            cell.skillData.SetSkillData(shown);
            cell.skillData.SetActive(skill is not null);
            cell.m_LockImg.SetActive(skill is null && Learned.GetSKillById(shown) is null);
            cell.m_SkillBtn.SetListener(() => OnQuickSkillClick(pos));
        }
        MarkQuickSkills();
    }

    void MarkQuickSkills()
    {
        foreach (var cell in m_QuickSkills)
            cell.m_SelectImg.SetActive(cell.skillData.skillId == Model.presentSltSkillID && Learned.GetSKillById(cell.skillData.skillId) is not null);
    }

    void OnQuickSkillClick(int pos)
    {
        if (Learned.GetQuickSkillByPos(pos) is { } skill)
        {
            Model.presentSltSkillID = skill.id;
            Model.RefreshSltSkill();
        }
        else if (SkillConfig.Get(Model.GetQuickSkillIdByPos(pos)) is { } row)
            ServerTipDetails.DisplayNormalTip(Language.Get("L1115", row.Skillsource));
    }

    void UpdateSltSkill()
    {
        flipActScroll.IfAlive()?.RefreshActive();
        MarkQuickSkills();
        OnUpdateSltSkillInfo();
    }

    /// <summary>After an upgrade the skill has a new id, which is selected now.</summary>
    void OnTreasureSkillRefresh(int skill)
    {
        if (SkillConfig.Get(Model.presentSltSkillID) is { } row && TreasureSkills.TryGetSkill(row.SkillTypeID, out var treasureSkill)
            && treasureSkill.GetSkillConfig(treasureSkill.level) is { } now)
            Model.presentSltSkillID = now.SkillID;
        FillList();
        UpdateSltSkill();
    }

    void OnFuncStateChange(int id) { if (id == UpgradeFuncId) ShowLevelUpButton(); }
    void ShowLevelUpButton()
    {
        if (m_LevelUp.IfAlive()?.Target is ImageEx ground) ground.gray = !FuncOpen.Instance.IsFuncOpen(UpgradeFuncId);
    }

    void OpenUpgrade()
    {
        if (!FuncOpen.Instance.IsFuncOpen(UpgradeFuncId)) { FuncOpen.Instance.ProcessorFuncErrorTip(UpgradeFuncId); return; }
        if (SkillConfig.Get(Model.presentSltSkillID) is not { } row) return;
        TreasureSkillLevelUpWin.skillId = row.SkillTypeID;
        WindowCenter.Instance.Open<TreasureSkillLevelUpWin>();
    }

    static void OpenSkillMatch()
    {
        WindowCenter.Instance.Open("SkillMatchWin");
        if (Model.skillMatchRedpointable) Model.skillMatchRedpointable = false;
    }

    /// <summary>Selects the ultimate skill (XP skill).</summary>
    [PublicApi] public void OnXpClick()
    {
        if (Learned.GetSKillById(Model.GetXpSkillID()) is not { } xpSkill) return;
        Model.presentSltSkillID = xpSkill.id;
        Model.RefreshSltSkill();
    }
}
