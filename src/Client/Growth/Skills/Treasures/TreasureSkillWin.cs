namespace Vexal.UI;

/// <summary>Upgradable skills of the hero, and the expert skills of the selected one.</summary>
public class TreasureSkillWin : Window
{
    const int FairyCategory = 3, Guide = 62;
    const float Milliseconds = 1000, ScrollOffset = 50;

    /// <summary>Description of the selected skill at its current level.</summary>
    public class SkillWidget(UIRect? container, Label? name, Label? level, Label? coolDown, Label? desc)
    {
        [PublicApi] public void SetActive(bool active) => container.SetActive(active);

        public void Display(int skillId, int level_)
        {
            if (!Model.TryGetSkill(skillId, out var skill) || skill.GetSkillConfig(level_) is not { } row) return;
            name.Write(row.SkillName);
            level.Write(SkillTexts.GetLevelText(level_));
            coolDown.Write(row.CoolDownTime == 0 ? "" : Language.Get("L1065", (int)(row.CoolDownTime / Milliseconds)));
            desc.Write(UIHelper.ReplaceNewLine(row.Description));
        }
    }

    ScrollerController? m_Controller;
    UIRect? m_Container;
    Label? m_SkillName, m_SkillLevel, m_SkillCoolDown, m_SkillDesc;
    SkillExpertBehaviour?[] m_SkillExpertBehaviours = [];
    ExpertSkillSelectBehaviour? m_ExpertSkillBehaviours;
    readonly List<int> displaySkills = [];

    SkillWidget m_SkillNow => field ??= new(m_Container, m_SkillName, m_SkillLevel, m_SkillCoolDown, m_SkillDesc);
    static TreasureSkillModel Model => TreasureSkillModel.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as TreasureSkillCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        SetDefaultSelect();
        Model.selectActivePriority = false;
        Model.treasureSkillRefresh += TreasureSkillRefresh;
        Model.skillLevelUpRefresh += TreasureSkillRefresh;
        Model.selectRefresh += SelectRefresh;
        Model.selectExpertSkillRefresh += OnExpertSkillSelect;
        Model.expertSkillRefresh += ExpertSkillRefresh;
        Model.expertActiveRefresh += OnExpertSkillActive;
    }

    protected override void OnPreClose()
    {
        Model.treasureSkillRefresh -= TreasureSkillRefresh;
        Model.skillLevelUpRefresh -= TreasureSkillRefresh;
        Model.selectRefresh -= SelectRefresh;
        Model.selectExpertSkillRefresh -= OnExpertSkillSelect;
        Model.expertSkillRefresh -= ExpertSkillRefresh;
        Model.expertActiveRefresh -= OnExpertSkillActive;
        if (NewBieCenter.Instance.currentGuide == Guide) NewBieCenter.Instance.FinishNewBieGuide(Guide);
        m_ExpertSkillBehaviours.IfAlive()?.OnClose();
    }

    protected override void OnAfterOpen()
    {
        DisplaySkills();
        ScrollToSelected();
        DisplaySkillDetial();
        SetDefaultExpertSkill();
        DisplayExpertSkills();
        DisplayExpertSkillDesc();
    }

    void DisplaySkills()
    {
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int skill in displaySkills) list.AddCell(ScrollerDataType.Header, skill);
        list.Restart();
    }

    void ScrollToSelected()
    {
        if (m_Controller.IfAlive()?.m_Scorller is not { } list || displaySkills.IndexOf(Model.selectSkill) is not (>= 0 and var skillIndex)) return;
        list.Position = Math.Clamp(list.GetRowStart(skillIndex) - list.ViewLength / 2 + ScrollOffset, 0, MathF.Max(0, list.ScrollLength));
    }

    void RefreshCells() => m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    void DisplaySkillDetial() { if (Model.TryGetSkill(Model.selectSkill, out var skill)) m_SkillNow.Display(skill.skillId, skill.level); }

    void DisplayExpertSkills()
    {
        if (!Model.TryGetSkill(Model.selectSkill, out var skill)) return;
        for (int i = 0; i < m_SkillExpertBehaviours.Length; i++)
        {
            m_SkillExpertBehaviours[i].SetActive(i < skill.potentials.Count);
            if (i >= skill.potentials.Count) continue;
            Model.TryGetExpertActiveLevel(skill.potentials[i].id, out int level);
            m_SkillExpertBehaviours[i].IfAlive()?.Display(skill.potentials[i].id, level);
        }
    }

    void DisplayExpertSkillDesc()
    {
        m_ExpertSkillBehaviours.IfAlive()?.OnClose();
        m_ExpertSkillBehaviours.IfAlive()?.OnShow();
    }

    /// <summary>Selects the expert skill in use, else one that can be activated, else the second one, because players tend to overlook it.</summary>
    static void SetDefaultExpertSkill()
    {
        if (!Model.TryGetSkill(Model.selectSkill, out var skill)) return;
        if (Model.TryGetExpertSkill(skill.skillId, out int used)) Model.selecttExpertSkill = used;
        else
        {
            var ready = skill.potentials.Find(static form => form.activeRedpoint.state != RedPointState.None);
            Model.selecttExpertSkill = (ready ?? skill.potentials.ElementAtOrDefault(1) ?? skill.potentials[0]).id;
        }
    }

    void SetDefaultSelect()
    {
        displaySkills.Clear();
        if (!Model.TryGetSkills(out var skills)) { Model.selectSkill = 0; return; }
        displaySkills.AddRange(skills);
        if (skills.Find(static one => TreasureConfig.Get(Treasures.GetTreasureBySkillId(one)) is { Category: FairyCategory }) is > 0 and var fairy)
        {
            displaySkills.Remove(fairy);
            displaySkills.Insert(Model.TryGetSkill(fairy, out var treasureSkill) && treasureSkill.level > 0 ? 0 : displaySkills.Count, fairy);
        }
        int chosen = 0;
        foreach (int id in displaySkills)
        {
            if (!Model.TryGetSkill(id, out var skill)) continue;
            if (chosen == 0 && skill.level > 0 || skill.redpoint.state == RedPointState.Simple) chosen = id;
            if (!Model.selectActivePriority || skill.expertRedpoint.state != RedPointState.Simple) continue;
            chosen = id;
            break;
        }
        Model.selectSkill = chosen == 0 ? skills[0] : chosen;
    }

    void TreasureSkillRefresh(int id)
    {
        RefreshCells();
        if (id == Model.selectSkill) DisplaySkillDetial();
    }

    void SelectRefresh()
    {
        RefreshCells();
        DisplaySkillDetial();
        SetDefaultExpertSkill();
    }

    void OnExpertSkillSelect()
    {
        DisplayExpertSkills();
        DisplayExpertSkillDesc();
    }

    void ExpertSkillRefresh()
    {
        DisplayExpertSkills();
        RefreshCells();
    }

    void OnExpertSkillActive(int id) => DisplayExpertSkills();
}

/// <summary>One skill in the list, with the reiki root of its expert skill in use.</summary>
public class TreasureSkillCell : CellView
{
    const int HumanCategory = 1, FairyCategory = 3;

    ImageEx m_SkillIcon, m_ReikiIcon;
    Label m_SkillName, m_SkillLevel, m_SkillCondition, m_ReikiNone;
    UIRect m_ContainerLock, m_ContainerReiki, m_ContainerSelect;
    PressButton m_Func;
    RedpointBehaviour m_Redpoint;
    int skillId;

    static TreasureSkillModel Model => TreasureSkillModel.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;

    public void Display(int skill)
    {
        skillId = skill;
        m_Func.SetListener(OnFunc);
        if (SkillConfig.Get(skill) is not { } row) return;
        m_SkillIcon.SetSprite(row.IconName);
        m_SkillName.Write(row.SkillName);
        m_SkillCondition.Write(GetConditionText(row));
        bool learned = Model.TryGetSkill(skill, out var treasureSkill) && treasureSkill.level > 0;
        if (treasureSkill is not null && m_Redpoint.IfAlive() is { } dot) dot.redpointId = treasureSkill.redpoint.id;
        if (m_SkillIcon.IfAlive() is { } icon) icon.gray = !learned;
        m_SkillLevel.Write(learned ? Language.Get("SkillActLevel", treasureSkill!.level) : "");
        m_ContainerLock.SetActive(!learned);
        m_ContainerSelect.SetActive(skill == Model.selectSkill);
        m_ContainerReiki.SetActive(learned);
        bool hasExpertSkill = Model.TryGetExpertSkill(skill, out int expertSkill);
        m_ReikiNone.SetActive(!hasExpertSkill);
        m_ReikiIcon.SetActive(hasExpertSkill);
        if (hasExpertSkill) m_ReikiIcon.SetSprite($"XT_LG_{TalentHelper.RequireProperty(SkillConfig.Get(expertSkill))}");
    }

    /// <summary>Text for how to get the skill. Skills that don't come from a treasure use the text from their table row.</summary>
    static string GetConditionText(SkillConfig row) =>
        GetUnlockTexts(row) is { } unlockTexts ? Language.Get(unlockTexts.Text, unlockTexts.Of) : row.Skillsource;

    /// <summary>Text key, notice key and argument for the treasure that brings the skill, or null if there is none.</summary>
    static (string Text, string Notice, object Of)? GetUnlockTexts(SkillConfig row)
    {
        int treasure = Treasures.GetTreasureBySkillId(row.SkillID);
        return TreasureConfig.Get(treasure) switch
        {
            { Category: FairyCategory } when Treasures.fairyTreasureGetDict.TryGetValue(treasure, out int rank) =>
                ("FairyTreasure_1", "TreasureSkillUnlock_Vip", rank),
            { Category: HumanCategory } known => ("TreasureSkillUnlock", "TreasureSkillUnlock", known.Name),
            _ => null,
        };
    }

    void OnFunc()
    {
        if (!Model.TryGetSkill(skillId, out var skill) || SkillConfig.Get(skillId) is not { } row) return;
        if (skill.level > 0) Model.selectSkill = skillId;
        else if (GetUnlockTexts(row) is { } unlockTexts) SysNotifyMgr.Instance.ShowTip(unlockTexts.Notice, unlockTexts.Of);
        else ServerTipDetails.DisplayNormalTip(Language.Get("L1115", row.Skillsource));
    }
}
