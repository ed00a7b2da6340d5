namespace Vexal.UI;

/// <summary>Tab of one talent series with the points spent in it.</summary>
public class TalentSeriesBehaviour : Component
{
    /// <summary>Series number, set in the layout. 0 disables the tab.</summary>
    public int talentSeries;
    PressButton m_Button;
    Picture? m_Icon;
    Label m_TalentType, m_TalentPoint;
    UIRect m_ContainerSelect;

    static TalentModel Model => TalentModel.Instance;

    protected override void OnCreated() => m_Button.AddListener(() => { if (talentSeries != 0) Model.selectSeries = talentSeries; });

    public void Display()
    {
        Dispose();
        Model.selectSeriesEvent += DisplaySelected;
        Model.selectTalentTypeEvnet += DisplayTalentPoint;
        Model.talentSkillUpdate += OnTalentUpdate;
        DisplaySelected();
        m_TalentType.Write(Language.Get($"TalentBtnSeries_{talentSeries}"));
        DisplayTalentPoint();
    }

    void DisplaySelected() => m_ContainerSelect.SetActive(talentSeries == Model.selectSeries);
    void OnTalentUpdate(int id) => DisplayTalentPoint();
    public void DisplayTalentPoint() => m_TalentPoint.Write($"（{Model.GetSeriesPoint(Model.selectTalentType, talentSeries)}）");

    public void Dispose()
    {
        Model.selectSeriesEvent -= DisplaySelected;
        Model.selectTalentTypeEvnet -= DisplayTalentPoint;
        Model.talentSkillUpdate -= OnTalentUpdate;
    }
}

/// <summary>One talent in its tree.</summary>
public class TalentSkillBehaviour : Component
{
    const int LevelUpEffect = 3069, EffectQueue = 2500;

    public int skillId { get; private set; }
    ImageEx m_Icon, m_Ground;
    Label m_Level, m_Name;
    PressButton m_Button;
    UIRect m_ContainerSelect;

    static TalentModel Model => TalentModel.Instance;

    protected override void OnCreated() => m_Button.AddListener(() => { if (skillId != 0) Model.selectSkill = skillId; });

    public void Display(int skill)
    {
        skillId = skill;
        Dispose();
        Model.talentSkillUpdate += OnTalentUpdate;
        Model.selectSkillEvent += DisplaySelected;
        Model.talentPointUpdate += DisplayState;
        Model.talentSkillLevelUp += OnLevelUp;
        Display();
    }

    public void Display()
    {
        if (!Model.TryGetTalent(skillId, out var talent)) return;
        if (SkillConfig.Get(skillId) is { } row)
        {
            m_Icon.SetSprite(row.IconName);
            m_Name.Write(row.SkillName);
        }
        m_Level.Write($"{talent.level}/{talent.maxLevel}");
        DisplayState();
        DisplaySelected();
    }

    /// <summary>Draws the talent in grey while no point can be spent on it.</summary>
    public void DisplayState()
    {
        if (!Model.TryGetTalent(skillId, out var talent)) return;
        bool closed = talent.level == 0 && !Model.SatisfyLevelUp(skillId, out _);
        foreach (var image in new[] { m_Icon, m_Ground }) if (image.IfAlive() is { } live) live.gray = closed;
    }

    void DisplaySelected() => m_ContainerSelect.SetActive(skillId == Model.selectSkill);

    /// <summary>A point spent on another talent may have made this one available.</summary>
    void OnTalentUpdate(int id) { if (id == skillId) Display(); else DisplayState(); }

    void OnLevelUp(int id) { if (id == skillId) EffectMgr.Instance.PlayUIEffect(LevelUpEffect, EffectQueue, At, false); }

    public void Dispose()
    {
        Model.talentSkillUpdate -= OnTalentUpdate;
        Model.selectSkillEvent -= DisplaySelected;
        Model.talentPointUpdate -= DisplayState;
        Model.talentSkillLevelUp -= OnLevelUp;
    }
}
