namespace Vexal.UI;

/// <summary>The button of the strongest skill of the hero's job. It is only visible while the skill is ready.</summary>
public partial class XpSkill : Component, ITakesDown, ITakesUp
{
    /// <summary>Seconds for which the button must be held to show the skill's description.</summary>
    const float LongTime = 1;

    TreeObject XpSkillBtn, XpButton;
    ImageEx XpBtnImage;
    LongPressShowPanel Tran;
    ScaleTween? m_ScaleTween;

    SkillConfig? _XpSkill;
    float _currentime;
    bool BoolOPen, hasShownHint;
    int m_PlayerXpSkillId;

    static PlayerDatas Data => PlayerDatas.Instance;
    static PlayerMainDate MainData => PlayerMainDate.Instance;

    public void Init()
    {
        HidePanel();
        hasShownHint = false;
        Skill.OnSkillCDFinished += OnSkillCDFinished;
        Skill.OnSkillCast += OnSkillCast;
        PlayerMainDate.Event_XpSkill += OPenXpSkill;
        XpSkillBtn.Active = !GeneralDefine.NoXpDungeons.Contains(Data.baseData.MapID);
        m_PlayerXpSkillId = ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("XpSkillID")?.Numerical1) is { } skills
            && skills.TryGetValue(Data.baseData.Job, out int skill) ? skill : 0;
        XpButton.Active = false;
        if (MainData.SkillID == 0) return;
        Show();
        XpButton.Active = Data.hero?.SkillMgr.Get(MainData.SkillID)?.IsValid() == true;
    }

    /// <summary>A button that was hidden while it was pressed has its full size again.</summary>
    protected override void OnEnabled() => m_ScaleTween.IfAlive()?.Reset();

    public void Unit()
    {
        HidePanel();
        Skill.OnSkillCDFinished -= OnSkillCDFinished;
        Skill.OnSkillCast -= OnSkillCast;
        PlayerMainDate.Event_XpSkill -= OPenXpSkill;
    }

    void Show()
    {
        _XpSkill = SkillConfig.Get(MainData.SkillID);
        if (_XpSkill is not null) XpBtnImage.SetSprite(_XpSkill.IconName);
        XpButton.Active = true;
    }

    void OPenXpSkill() { if (MainData.SkillID != 0) Show(); }

    void HidePanel() => (BoolOPen, _currentime, Tran.Owner.Active) = (false, 0, false);

    void OnSkillCast(uint caster, int skill)
    {
        if (skill == 0 || caster != Data.PlayerId || skill != m_PlayerXpSkillId) return;
        HidePanel();
        Pointer.IgnoreLatePress(XpButton);
        XpButton.Active = false;
    }

    void OnSkillCDFinished(int skill)
    {
        if (skill == 0 || skill != m_PlayerXpSkillId) return;
        XpButton.Active = true;
        BoolOPen = false;
    }

    void ITakesDown.OnDown(PointerEvent at)
    {
        m_ScaleTween.IfAlive()?.Play();
        (BoolOPen, _currentime) = (true, 0);
    }

    void ITakesUp.OnUp(PointerEvent at)
    {
        m_ScaleTween.IfAlive()?.Play(true);
        if (BoolOPen) Cast();
        HidePanel();
    }

    /// <summary>Called for the button and for the key E. Does nothing while the skill isn't ready.</summary>
    internal void Cast() { if (XpButton.IsActiveInTree && _XpSkill is { } row) Data.hero?.CastSkill(row.SkillID); }

    /// <summary>Tells each player once, in a fight, what the button is for. It looks like a switch.</summary>
    void ShowHintOnce()
    {
        if (hasShownHint || !XpButton.IsActiveInTree || _XpSkill is null || !PreFightMission.Instance.IsFinished()
            || Data.hero is not { } hero || HeroControl.GetOpponent(hero) is null) return;
        hasShownHint = true;
        string key = $"UltimateSkillHint{Data.PlayerId}";
        if (LocalSave.GetBool(key, false)) return;
        LocalSave.SetBool(key, true);
        SysNotifyMgr.Instance.ShowTip("UltimateSkill_Ready");
    }

    protected override void OnLateStep()
    {
        ShowHintOnce();
        if (!BoolOPen || Tran.Owner.Active || (_currentime += Clocks.Step) < LongTime || _XpSkill is not { } row) return;
        Tran.Owner.Active = true;
        Tran.Display(row.SkillID);
    }
}
