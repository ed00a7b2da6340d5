namespace Vexal.UI;

/// <summary>Gear skills of the hero's job, with the required equipment and their effect.</summary>
public class SablecrestSkillWin : Window
{
    const float Milliseconds = 1000;

    ScrollerController m_Controller;
    Label m_Description, m_FightPower, m_SkillName;
    ImageEx m_SkillIcon, m_DescriptionIcon;
    FrameEffect m_FrameEffect;
    FunctionUnlockFlyObjectTarget? flyTarget;

    static SablecrestSkillModel Model => SablecrestSkillModel.Instance;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as SablecrestSkillCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        RemoveFlyTarget();
        int ready = Model.mySkills.Find(static one => Model.GetSkillState(one) == SablecrestSkillState.Unlockable);
        Model.selectSkill = ready > 0 ? ready : Model.mySkills.FirstOrDefault();
        DisplaySkillDetail();
        Model.selectSkillRefresh += OnSelected;
        Model.skillRefresh += OnSkillRefresh;
        ActivateShow.prepareFlySkillEvent += OnFlyStart;
        ActivateShow.complelteFlySkillEvent += OnFlyComplete;
    }

    protected override void OnAfterOpen()
    {
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int skill in Model.mySkills) list.AddCell(ScrollerDataType.Header, skill, static cell => Model.selectSkill = cell.index);
        list.Restart();
        ScrollToSkill(Model.selectSkill);
    }

    protected override void OnPreClose()
    {
        Model.selectSkillRefresh -= OnSelected;
        Model.skillRefresh -= OnSkillRefresh;
        ActivateShow.prepareFlySkillEvent -= OnFlyStart;
        ActivateShow.complelteFlySkillEvent -= OnFlyComplete;
        RemoveFlyTarget();
    }

    void ScrollToSkill(int skill)
    {
        if (m_Controller.IfAlive()?.m_Scorller is { } list && Model.mySkills.IndexOf(skill) is >= 0 and var skillIndex)
            list.Position = Math.Clamp(list.GetRowStart(skillIndex), 0, MathF.Max(0, list.ScrollLength));
    }

    void RefreshCells() => m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    void OnSkillRefresh(int skill) => RefreshCells();

    void OnSelected(int skill)
    {
        DisplaySkillDetail();
        RefreshCells();
    }

    void DisplaySkillDetail()
    {
        int skill = Model.selectSkill;
        if (SkillConfig.Get(skill) is not { } row) return;
        m_SkillIcon.SetSprite(row.IconName);
        m_SkillName.Write(row.SkillName);
        m_Description.Write(UIHelper.ReplaceNewLine(row.Description));
        m_FightPower.Write($"+{row.FightPower}");
        bool isAnimated = Model.TryGetSkillFrames(skill, out var frames);
        m_FrameEffect.SetActive(isAnimated);
        if (!isAnimated || m_FrameEffect.IfAlive() is not { } frameEffect || SkillFrameAnimationConfig.Get(skill) is not { } animation) return;
        frameEffect.SetSprites([.. frames!.OfType<Sprite>()], animation.totalTime / Milliseconds);
        m_DescriptionIcon.SetSprite(animation.descriptionIcon);
        (frameEffect.Get<UIRect>()!.SizeDelta, frameEffect.At.LocalPosition) =
            (new(animation.sizeDelta.X, animation.sizeDelta.Y), animation.position);
    }

    /// <summary>The icon of a newly unlocked skill flies to its cell in the list.</summary>
    void OnFlyStart(ActivateShow.ActivateFunc kind, int skill)
    {
        if (kind != ActivateShow.ActivateFunc.SablecrestSkill || !Model.mySkills.Contains(skill)) return;
        ScrollToSkill(skill);
        var cells = m_Controller.IfAlive()?.m_Scorller.VisibleCells.OfType<SablecrestSkillCell>() ?? [];
        if (cells.FirstOrDefault(cell => cell.index == skill)?.skillIcon.IfAlive() is not { } icon) return;
        flyTarget = icon.Owner.GetOrAdd<FunctionUnlockFlyObjectTarget>();
        (flyTarget.IdList, flyTarget.Z_UnLockType) = ([skill], FunctionUnlockType.Skill);
        FunctionUnlockFlyObjectTargetCenter.Register(FunctionUnlockType.Skill, [skill], flyTarget);
    }

    void OnFlyComplete(ActivateShow.ActivateFunc kind)
    {
        if (kind != ActivateShow.ActivateFunc.SablecrestSkill) return;
        RemoveFlyTarget();
        RefreshCells();
    }

    void RemoveFlyTarget()
    {
        flyTarget.IfAlive()?.Destroy();
        flyTarget = null;
    }
}

/// <summary>One skill in the list.</summary>
public class SablecrestSkillCell : CellView
{
    ImageEx m_SkillIcon;
    Label m_SkillName, m_Condition;
    Label?[] m_Places = [];
    PressButton m_Unlock, m_View;
    UIRect m_ContainerSelect, m_SkillLock, m_ContainerLocked, m_ContainerUnlockable, m_ContainerUnlocked;

    internal ImageEx? skillIcon => m_SkillIcon;
    static SablecrestSkillModel Model => SablecrestSkillModel.Instance;

    public void Display(int skill)
    {
        m_ContainerSelect.SetActive(skill == Model.selectSkill);
        m_Unlock.RemoveAllListeners();
        m_View.RemoveAllListeners();
        if (SkillConfig.Get(skill) is { } row)
        {
            m_SkillIcon.SetSprite(row.IconName);
            m_SkillName.Write(row.SkillName);
            m_View.AddListener(() => SkillDetails.ShowSkillDetails(skill, SkillDetails.SkillSourceType.SablecrestSkill, row.FightPower, []));
        }
        var state = Model.GetSkillState(skill);
        m_SkillLock.SetActive(state != SablecrestSkillState.Unlocked);
        m_ContainerLocked.SetActive(state == SablecrestSkillState.Lock);
        m_ContainerUnlockable.SetActive(state == SablecrestSkillState.Unlockable);
        m_ContainerUnlocked.SetActive(state == SablecrestSkillState.Unlocked);
        if (state == SablecrestSkillState.Unlockable)
            m_Unlock.AddListener(() => GameNetSystem.Instance.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)skill }));
        DisplayCondition(skill, state);
    }

    void DisplayCondition(int skill, SablecrestSkillState state)
    {
        bool hasCondition = Model.TryGetSkillCondition(skill, out var condition);
        m_Condition.Write(hasCondition ? Language.Get("SablecrestSkillContition", RealmModel.GetGearName(condition.level)) : "");
        for (int i = 0; i < m_Places.Length; i++)
        {
            bool shown = hasCondition && i < condition.equipPlaces.Count;
            m_Places[i].SetActive(shown);
            if (!shown) continue;
            int place = condition.equipPlaces[i];
            bool met = state == SablecrestSkillState.Unlocked || Model.IsSatisfyEquipLevel(place, condition.level);
            m_Places[i].Write(Language.Get($"{(RoleEquipType)place}"), UIHelper.GetUIColor(met ? TextColType.DarkGreen : TextColType.White, !met));
        }
    }
}
