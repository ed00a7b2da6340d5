namespace Vexal.UI;

/// <summary>Base of the buttons in the skill area.</summary>
public abstract class SkillButtonInterface : Component, ITakesDown, ITakesUp
{
    public virtual void OnDown(PointerEvent at) { }
    public virtual void OnUp(PointerEvent at) { }
}

/// <summary>
/// One slot of the skill bar: the dodge roll, or a skill that the player has put there. Shows the cooldown and whether the skill can be used.
/// Holding the button shows the skill's description.
/// </summary>
public partial class SkillButton : SkillButtonInterface, ITakesExit
{
    /// <summary>Effects for a skill that was used and for one whose cooldown has ended, and their draw order.</summary>
    const int CastEffect = 1023, ReadyEffect = 1024, EffectOrder = 1500;
    const float SecondsUntilDescription = 1;
    /// <summary>For each slot the notice that says how its skill is unlocked.</summary>
    static readonly string[] unlockNotices =
    [
        "Skill1Btn_Unlock", "Skill2Btn_Unlock", "Skill3Btn_Unlock", "Skill4Btn_Unlock", "Skill5Btn_Unlock", "Skill6Btn_Unlock", "Skill7Btn_Unlock",
        "SkillXpBtn_Unlock",
    ];

    public int m_Index;
    /// <summary>Pointer events are passed on to it, because a swipe over the skills begins on one of the buttons.</summary>
    SkillTurnplate? m_SkillTurnplate;
    ImageEx m_Icon;
    TreeObject m_Locked;
    Label m_CoolDown;
    Picture? m_CoolDownMask;
    ScaleTween? m_ScaleTween;
    Picture? m_Selected;
    LongPressShowPanel? m_SkillTip;
    UIEffect? m_YinjiEffect;

    bool isExit, inCountDown;
    /// <summary>Seconds until the text is updated again.</summary>
    float timer;
    Clock? showSkillTipClock;

    public UIEvent skillEvent1 { get; } = new();
    public UIEvent skillEvent2 { get; } = new();
    /// <summary>0 if the slot is empty.</summary>
    public int skillId { get; private set; }
    public ImageEx icon => m_Icon;
    public TreeObject locked => m_Locked;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;
    LogicStruct<MainWinSkillController.SkillCD>? Cooldown => MainWinSkillController.Instance.GetSkillCD(m_Index);

    public void AddDownListener(Action action) => skillEvent1.Add(action);
    public void AddUpListener(Action action) => skillEvent2.Add(action);

    [PublicApi] public void RemoveAllListeners()
    {
        skillEvent1.RemoveAll();
        skillEvent2.RemoveAll();
    }

    protected override void OnCreated()
    {
        Skill.OnSkillCDFinished += OnCooldownEnded;
        Skill.OnSkillCast += OnCast;
    }

    protected override void OnDestroyed()
    {
        Dispose();
        Skill.OnSkillCDFinished -= OnCooldownEnded;
        Skill.OnSkillCast -= OnCast;
    }

    /// <summary>A button that was hidden while it was pressed, for example by a swipe, has its full size again.</summary>
    protected override void OnEnabled() => m_ScaleTween.IfAlive()?.Reset();

    void OnCooldownEnded(int skill) { if (Enabled && skill != 0 && skill == skillId) PlayEffect(ReadyEffect); }
    void OnCast(uint caster, int skill)
    {
        if (Enabled && skill != 0 && skill == skillId && caster == PlayerDatas.Instance.PlayerId) PlayEffect(CastEffect);
    }

    void PlayEffect(int effect) => EffectMgr.Instance.PlayUIEffect(effect, EffectOrder, At, false);

    public void Initialize(int skill)
    {
        skillId = skill;
        m_Locked.Active = skill == 0;
        m_Icon.Owner.Active = skill != 0;
        if (SkillConfig.Get(skill) is { } row) m_Icon.SetSprite(row.IconName);
        if (m_Selected.IfAlive() is { } selectionFrame) selectionFrame.Owner.Active = false;
        // Tells the icon of a newly unlocked skill which group of buttons it has to fly to.
        if (skill != 0 && FunctionUnlockFlyObjectTargetCenter.SetTarget(this, FunctionUnlockType.Skill, skill) is { } flyTarget)
            flyTarget.skillGroup = m_Index > SkillTurnplate.SkillsPerGroup ? 1 : 0;
        ShowCooldown(false);
        DisplaySkillDynamicInfo(true);
        HideSkillTip();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        if (YinJiModel.NeedsImprints(skill, out _)) PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        Enabled = true;
    }

    public void Dispose()
    {
        HideDescription();
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        Enabled = false;
    }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_YinjiCount) PlayYinjiEffect(); }

    protected override void OnLateStep()
    {
        DisplaySkillDynamicInfo(false);
        if (!inCountDown || Cooldown is not { } cooldown) return;
        ShowCooldown(true);
        if (m_CoolDownMask.IfAlive() is { } shade) shade.Fill = cooldown.value.GetCountDownFillAmount();
        if ((timer -= Clocks.Step) < 0)
        {
            SetCooldownText(cooldown.value.GetCountDown(), 1);
            timer++;
        }
        inCountDown = IsCountingDown(cooldown.value);
        if (inCountDown) return;
        ShowCooldown(false);
        PlayYinjiEffect();
    }

    /// <summary>
    /// The dodge can interrupt an attack, so its button doesn't show the cooldown that all skills share. It would look as if the hero had dodged.
    /// </summary>
    bool IsCountingDown(MainWinSkillController.SkillCD cooldown) => m_Index == 0 ? cooldown.IsExclusiveCountDown() : cooldown.IsCountDown();

    void ShowCooldown(bool on)
    {
        m_CoolDown.Owner.Active = on;
        if (m_CoolDownMask.IfAlive() is { } shade) shade.Owner.Active = on;
    }

    void SetCooldownText(float seconds, float above) =>
        m_CoolDown.Text = seconds > above && MathF.Round(seconds) is >= 1 and var rounded ? $"{rounded}" : "";

    /// <summary>Updates the cooldown and the greyed-out state if they have changed.</summary>
    public void DisplaySkillDynamicInfo(bool force)
    {
        if (Cooldown is { } cooldown && (cooldown.dirty || force))
        {
            var now = cooldown.Fetch();
            inCountDown = IsCountingDown(now);
            if (!inCountDown) ShowCooldown(false);
            SetCooldownText(now.GetCountDown(), 0);
            timer = 1;
            PlayYinjiEffect();
        }
        if (MainWinSkillController.Instance.GetSkillForbid(m_Index) is { } forbidden && (forbidden.dirty || force)) m_Icon.gray = forbidden.Fetch();
    }

    /// <summary>Plays an effect while there are enough imprints for a skill that uses them.</summary>
    public void PlayYinjiEffect()
    {
        if (m_YinjiEffect.IfAlive() is not { } effect) return;
        bool shouldPlay = skillId != 0 && YinJiModel.Instance.IsSkillYinjiEnough(skillId) && Cooldown?.value.IsExclusiveCountDown() != true;
        if (shouldPlay && !effect.IsPlaying) effect.Play();
        else if (!shouldPlay && effect.IsPlaying) effect.StopImediatly();
    }

    /// <summary>Shows why the skill can't be used.</summary>
    public void ProcessForbid()
    {
        if (skillId == 0)
        {
            if (m_Index > 0) SysNotifyMgr.Instance.ShowTip(unlockNotices[m_Index - 1]);
        }
        else if (Hero?.SkillMgr.Get(skillId)?.IsValid() == false) SysNotifyMgr.Instance.ShowTip("SkillBtn_CD");
    }

    public override void OnDown(PointerEvent at)
    {
        m_SkillTurnplate.IfAlive()?.OnDown(at);
        // Keys don't show this notice: a player who fights with them presses them all the time and sees the cooldown on the button.
        if (skillId != 0) ProcessForbid();
        Press();
        if (skillId == 0 || m_Index == 0) return;
        Clock.Stop(showSkillTipClock);
        showSkillTipClock = Clock.AlarmAfter(SecondsUntilDescription, ShowSkillTip);
    }

    public override void OnUp(PointerEvent at)
    {
        m_SkillTurnplate.IfAlive()?.OnUp(at);
        Release(!isExit);
    }

    void ITakesExit.OnExit(PointerEvent at) => isExit = true;

    /// <summary>Called when the player presses the button or its key.</summary>
    public void Press()
    {
        if (skillId == 0)
        {
            ProcessForbid();
            return;
        }
        m_ScaleTween.IfAlive()?.Play();
        if (m_Selected.IfAlive() is { } selectionFrame) selectionFrame.Owner.Active = true;
        skillEvent1.Raise();
        isExit = false;
    }

    /// <param name="counts">False if the pointer has left the button, so that the skill isn't used.</param>
    public void Release(bool counts)
    {
        if (skillId == 0) return;
        m_ScaleTween.IfAlive()?.Play(true);
        if (m_Selected.IfAlive() is { } selectionFrame) selectionFrame.Owner.Active = false;
        if (counts) skillEvent2.Raise();
        HideDescription();
    }

    void HideDescription()
    {
        Clock.Stop(showSkillTipClock);
        showSkillTipClock = null;
        if (m_Index != 0) HideSkillTip();
    }

    public void ShowSkillTip()
    {
        if (skillId == 0 || m_SkillTip.IfAlive() is not { } tip) return;
        tip.Owner.Active = true;
        tip.Display(skillId);
    }

    public void HideSkillTip() { if (m_SkillTip.IfAlive() is { } tip) tip.Owner.Active = false; }
}
