namespace Vexal.UI;

/// <summary>Separate window for one expert skill with all its levels.</summary>
public class ExpertSkillSelectWin : Window
{
    const int Guide = 62;
    const float ScrollDelaySeconds = 0.5f;

    ImageEx m_SkillIcon, m_ReikiIcon;
    Label m_SkillName, m_ReikiPoint, m_MainSkill;
    ExpertSkillCyclicScroll m_CyclicScroll;
    PressButton? m_Active;
    UIEffect m_ActiveEffect;
    int m_CacheExpertLevel;
    bool firstActive, openFromOtherWindow;

    /// <summary>Expert skill to show. Must be set before the window opens.</summary>
    public static int skillId { get; set; }

    static TreasureSkillModel Model => TreasureSkillModel.Instance;

    protected override void AddListeners() => m_Active.AddListener(OnActiveSkill);

    protected override void OnPreOpen()
    {
        Model.expertActiveRefresh += ExpertActiveRefresh;
        openFromOtherWindow = WindowCenter.Instance.IsOpen("TreasureBaseWin") || WindowCenter.Instance.IsOpen("SkillMatchWin");
        firstActive = false;
    }

    protected override void OnActived()
    {
        base.OnActived();
        DisplayDetail();
    }

    protected override void OnPreClose()
    {
        m_CyclicScroll.IfAlive()?.Dispose();
        StopRoutines();
        Model.CloseExpertSkillSelectWinTime = 0;
        Model.expertActiveRefresh -= ExpertActiveRefresh;
    }

    void DisplayDetail()
    {
        Model.TryGetExpertActiveLevel(skillId, out m_CacheExpertLevel);
        DisplayButtonState();
        if (SkillConfig.Get(skillId) is not { } row) return;
        int root = TalentHelper.RequireProperty(row);
        m_SkillIcon.SetSprite(row.IconName);
        m_SkillName.Write(row.SkillName);
        m_MainSkill.Write(Language.Get("ExpertForm_For", SkillConfig.Get(TreasureSkillConfig.Get(skillId)?.limitSkillId ?? 0)?.SkillName));
        m_ReikiIcon.SetSprite($"XT_LG_{root}");
        m_ReikiPoint.Write(Language.Get("SkillTip2", PlayerPropertyConfig.Get(root)?.Name ?? "",
            UIHelper.AppendColor(TextColType.Green, $"{UIHelper.GetPropertyValue(root)}")));
        m_CyclicScroll.IfAlive()?.Dispose();
        m_CyclicScroll.IfAlive()?.Display(skillId, row.SkillMaxLV);
        if (m_CacheExpertLevel > 1) m_CyclicScroll.IfAlive()?.ScrollToLevel(m_CacheExpertLevel);
    }

    void DisplayButtonState()
    {
        if (!Model.TryGetPotential(skillId, out _)) return;
        bool ready = Model.SatisfyActiveExpert(skillId, out int error);
        bool isButtonShown = (ready || error == TreasureSkillModel.RootTooLow) && !firstActive && !openFromOtherWindow;
        m_Active.SetActive(isButtonShown);
        ExpertSkillSelectBehaviour.WriteActivate(m_Active, error);
        if (m_ActiveEffect.IfAlive() is { } effect)
        {
            if (isButtonShown && ready && !effect.IsPlaying) effect.Play();
            else if (!ready && effect.IsPlaying) effect.StopImediatly();
        }
        if (isButtonShown) Model.CloseExpertSkillSelectWinTime = 0;
    }

    static void OnActiveSkill() { if (ExpertSkillSelectBehaviour.TryActivate(skillId)) Model.CloseExpertSkillSelectWinTime = Clocks.ExactReal; }

    void ExpertActiveRefresh(int id)
    {
        if (id != skillId) return;
        if (Model.TryGetExpertActiveLevel(id, out int activeLevel) && activeLevel > 1 && m_CacheExpertLevel < activeLevel)
            m_CyclicScroll.IfAlive()?.ScrollToLevel(activeLevel, Waits.Seconds(ScrollDelaySeconds));
        if (!NewBieCenter.Instance.IsGuideCompleted(Guide)) firstActive = true;
        DisplayButtonState();
    }
}
