namespace Vexal.UI;

/// <summary>Passive skills. The player drags them into slots. Locked slots show their unlock condition.</summary>
public partial class SkillPassWin : Window
{
    FlipScroll? flipScroll;
    UIRect m_ContainerSkillDetails, m_ContainerUnselect, m_ContainerGetWay;
    Label? m_SkillNameTxt, m_SkillSourceTxt, m_SkillDescTxt, m_SkillCoolDownTxt, m_Page;
    ImageEx? m_SkillIcon;
    PressButton m_LeftBtn, m_RightBtn, m_GetWay, m_ImmediatelyUnlock;
    Picture m_DragImg, m_DragSkillImg;
    ScrollerController m_GetWays;
    List<PassiveHole> equipPassSkills = [];
    List<PressButton> m_PageBtns = [];
    float m_EffectDuration = 1;

    List<int> skillListPass = [];
    int presentSltEquipIndex = -1;
    Clock? unlockNotice;
    SkillDrag? drag;

    static SkillModel Model => SkillModel.Instance;
    static PlayerMainDate MainData => PlayerMainDate.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void BindController() =>
        drag = new(rectTransform, m_DragImg, m_DragSkillImg, flipScroll, equipPassSkills.ConvertAll(static cell => cell.Get<UIRect>()), Drop);

    protected override void AddListeners()
    {
        m_LeftBtn.AddListener(() => FlipPage(static list => list.FlipLeft()));
        m_RightBtn.AddListener(() => FlipPage(static list => list.FlipRight()));
        m_GetWay.AddListener(ShowGetWays);
        m_ImmediatelyUnlock.AddListener(GoToQuest);
        foreach (var (hole, cell) in equipPassSkills.Index()) cell.m_SkillBtn.AddListener(() => ClickHole(hole, true));
        foreach (var (page, button) in m_PageBtns.Index()) button.AddListener(() => SelectPage(page));
        // The server sends the skills in the slots before it says which slots are unlocked.
        RefreshAfterReconnect(OnHolesChanged);
        if (m_GetWays.IfAlive() is { } ways) ways.OnRefreshCell += static (_, cell) => (cell as PassiveWayCell)?.Display(cell.index);
        if (flipScroll.IfAlive() is not { } list) return;
        list.OnRefreshData += FillPage;
        list.OnTweenCompt += ShowArrows;
    }

    void FlipPage(Action<FlipScroll> flip)
    {
        if (flipScroll.IfAlive() is { } list) flip(list);
        ShowArrows();
    }

    protected override void OnPreOpen()
    {
        drag!.Stop();
        foreach (var component in new Component?[] { m_ContainerGetWay, m_GetWay, m_ImmediatelyUnlock }) component.SetActive(false);
        PlayerSkillDatas.OnRefreshSkill += RefreshList;
        Model.OnRefreshSltSkill += OnSelectionChanged;
        Model.UpdatePassEquipSkillEvent += OnHolesChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Model.presentSltPage = Model.presentEquipPage;
        FillList();
        ShowPages();
        OnUpdateSltSkillInfo();
        OnHolesChanged();
        Clock.Stop(unlockNotice);
    }

    protected override void OnAfterOpen()
    {
        DisplayEffect();
        Model.taskUnlockUpdate += DisplayEffect;
    }

    protected override void OnActived()
    {
        base.OnActived();
        ShowArrows();
        if (MainData.Skill_Index > 0 && !Model.IsPassSkillHoleOpen(MainData.Skill_Index - 1)) ClickHole(MainData.Skill_Index - 1, false);
    }

    protected override void OnPreClose()
    {
        drag!.Stop();
        PlayerSkillDatas.OnRefreshSkill -= RefreshList;
        Model.OnRefreshSltSkill -= OnSelectionChanged;
        Model.UpdatePassEquipSkillEvent -= OnHolesChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        Model.taskUnlockUpdate -= DisplayEffect;
        Model.UnlockPassHole = MainData.Skill_Index = 0;
        Clock.Stop(unlockNotice);
    }

    /// <summary>Requests that the selected page of slots takes effect.</summary>
    protected override void OnAfterClose() => Model.SendEquipPage();

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown) drag!.Step();
    }

    void Drop(int hole) { if (CheckOpenGetWays(hole) == HoleState.Open) Model.SendEquipPassSkills(Model.skillDragId, hole); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is PlayerDataType.LV or PlayerDataType.VIPLv or PlayerDataType.LVEx or PlayerDataType.LV2) UpdateEquipPassSkill();
    }

    void RefreshList() => flipScroll.IfAlive()?.RefreshActive();

    void FillList()
    {
        skillListPass = SkillModel.GetShownSkills(SkillConfig.GetSkillWithOccpyAndType(1 << Hero.Job, SkillModel.PASS_SKILL_TYPE)?.Values);
        if (skillListPass.Count == 0) return;
        Model.presentSltSkillID = skillListPass[0];
        if (flipScroll.IfAlive() is { } list) list.pageCnt = (skillListPass.Count + SkillModel.PASS_SKILL_NUM - 1) / SkillModel.PASS_SKILL_NUM;
        RefreshList();
    }

    void FillPage(int page, UIRect container)
    {
        for (int i = 0; i < container.At.Children.Length; i++)
        {
            var cell = container.At.Children[i].Owner;
            int skill = skillListPass.ElementAtOrDefault(page * SkillModel.PASS_SKILL_NUM + i);
            cell.Active = skill != 0;
            if (skill != 0) cell.Get<SkillCell>()?.Refresh(skill);
        }
    }

    void ShowArrows()
    {
        if (flipScroll.IfAlive() is not { } list) return;
        m_LeftBtn.SetActive(list.Page > 0);
        m_RightBtn.SetActive(list.Page + 1 < list.pageCnt);
        m_Page.Write(list.pageCnt > 1 ? $"{list.Page + 1} / {list.pageCnt}" : "");
    }

    void OnUpdateSltSkillInfo()
    {
        var row = SkillConfig.Get(Model.presentSltSkillID);
        m_ContainerSkillDetails.SetActive(row is not null);
        m_ContainerUnselect.SetActive(row is null);
        if (row is null) return;
        SkillTexts.Show(row, m_SkillIcon, m_SkillNameTxt, m_SkillSourceTxt, m_SkillDescTxt, m_SkillCoolDownTxt);
    }

    void SelectPage(int page)
    {
        Model.presentSltPage = page;
        ShowPages();
        OnHolesChanged();
    }

    void ShowPages()
    {
        foreach (var (page, button) in m_PageBtns.Index())
            if (button.Target is Picture image) image.SetSprite(page == Model.presentSltPage ? "SkillRightbtn_A" : "Skillbtnbtn_A");
    }
}
