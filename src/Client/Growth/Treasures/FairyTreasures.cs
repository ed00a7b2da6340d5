namespace Vexal.UI;

/// <summary>Treasure that raises the damage against monsters. It grows with the number of monsters killed.</summary>
public class FairyTreasureCollectPanelPattern2 : FairyTreasureCollect
{
    Label m_TreasureLevel, m_ExpProgress, m_Current, m_Next;
    SlideBar m_Exp;
    PositionTween m_SkillTween, m_RightTween;
    int levelBuf = -1;
    bool receivesUpdates;

    public override void GotoGet() => OpenVipWindow();

    public override void Display(int treasureId, bool tween)
    {
        base.Display(treasureId, tween);
        if (treasure is null) return;
        Play(m_SkillTween, tween);
        Play(m_RightTween, tween);
        ShowVipLevel();
        OnVIPKillNPCExpChange();
        Model.vipKillNPCTreasureEvent += OnVIPKillNPCExpChange;
        SetUpdates(true);
    }

    /// <summary>Turns the server's updates about killed monsters on or off. They are only needed while this view is open.</summary>
    void SetUpdates(bool on)
    {
        receivesUpdates = on;
        GameNetSystem.Instance.SendInfo(new CA805_tagCMVIPKillNPCLVInfoSwitch { IsOn = (byte)(on ? 1 : 0) });
    }

    void OnVIPKillNPCExpChange()
    {
        int level = IsOwn ? Math.Max(1, Model.vipKillNPCTreasure.level) : 1;
        m_TreasureLevel.Write(Language.Get("TreasureSkillLv", level));
        ShowPower(TreasureEffectModel.Instance.GetFightPower(treasureId, 1, level));
        if (VIPKillNPCConfig.Get(level) is not { } row) return;
        ulong neededExp = (ulong)row.NeedExp, now = IsOwn ? Model.vipKillNPCTreasure.currentExp : 0;
        if (m_Exp.IfAlive() is { } bar) bar.Value = neededExp > 0 ? (float)now / neededExp : 1;
        m_ExpProgress.Write(Language.Get("Growth_Experience", UIHelper.ReplaceLargeNum(now), UIHelper.ReplaceLargeNum(neededExp)));
        if (level == levelBuf) return;
        levelBuf = level;
        m_Current.Write(row.DamageText);
        m_Next.Write(VIPKillNPCConfig.Get(level + 1) is { } next ? next.DamageText : Language.Get("HallowsWin_Text_MaxLevel"));
    }

    public override void OnTreasureStateChange(int id) { if (id == treasureId) OnVIPKillNPCExpChange(); }

    public override void Dispose()
    {
        base.Dispose();
        if (receivesUpdates) SetUpdates(false);
        Model.vipKillNPCTreasureEvent -= OnVIPKillNPCExpChange;
        levelBuf = -1;
    }
}

/// <summary>Treasures that the hero gets by VIP level, or by wearing the required equipment.</summary>
public class FairyTreasureCollectPanelPattern3 : FairyTreasureCollect
{
    const int VipTreasure = 302, RootTreasure = 305;

    Label m_AddedEffect, m_ReikiEffect, m_PlayerLevel, m_ReikiPoint;
    PressButton m_UnlockTreasureBtn;
    PositionTween m_SkillTween, m_RightTween;
    bool isUnlockRequested;

    static ReikiRootModel Roots => ReikiRootModel.Instance;

    public override void Display(int treasureId, bool tween)
    {
        base.Display(treasureId, tween);
        m_LockedDescription.Write(Model.fairyTreasureGetDict.TryGetValue(treasureId, out int vipLevel)
            ? Language.Get("FairyTreasure_1", vipLevel) : "");
        isUnlockRequested = false;
        bool ready = treasureId != VipTreasure && TreasureFindHostModel.Instance.IsReachUnlock(treasureId, out _) && !IsOwn;
        m_UnlockTreasureBtn.SetActive(ready);
        m_UnlockTreasureBtn.SetListener(SendUnlock);
        if (ready) m_GotoGet.SetActive(false);
        m_SkillTween.SetActive(treasureId != RootTreasure);
        m_RightTween.SetActive(treasureId == RootTreasure);
        m_GotoBtnText.Write(Language.Get(treasureId == VipTreasure ? "Treasure_Honour" : "FairyTreasureGot"));
        if (treasureId != VipTreasure) m_ContainerLocked.SetActive(false);
        if (treasureId == RootTreasure) ShowRoots(); else ShowEffect();
        Play(m_SkillTween, tween);
        Play(m_RightTween, tween);
        ShowPower(Model.GetTreasureFightPower(treasureId, true));
    }

    void SendUnlock()
    {
        isUnlockRequested = true;
        GameNetSystem.Instance.SendInfo(new CA50E_tagCMOpenMagicWeapon { MWID = (uint)treasureId });
    }

    void ShowRoots()
    {
        int level = PlayerDatas.Instance.baseData.LV, pointsPerLevel = Roots.treasureAddPoint.point;
        m_ReikiEffect.Write(Language.Get("FairyTreasure_12", Roots.levelUpAddPoint, Roots.levelUpAddPoint + pointsPerLevel));
        m_PlayerLevel.Write(Language.Get("FairyTreasure_13", level));
        m_ReikiPoint.Write(Language.Get(IsOwn ? "FairyTreasure_15"
            : "FairyTreasure_14", Math.Max(0, level - Roots.reikiPointAutoAddLevel + 1) * pointsPerLevel));
    }

    void ShowEffect()
    {
        if (treasure?.treasureStages is not [var first, ..]) return;
        if (first.unlockType == TreasureStageUnlock.Skill) m_AddedEffect.Write(SkillConfig.Get(treasure.skillId)?.Description ?? "");
        if (first is not { unlockType: TreasureStageUnlock.Property, propertyDict.Count: > 0 }) return;
        var (property, value) = (first.propertyDict.GetAt(0).Key, first.propertyDict.GetAt(0).Value / 100);
        if (property switch { 18 => 9, 19 => 3, 37 => 11, 46 => 2, 60 => 4, _ => 0 } is > 0 and var text)
            m_AddedEffect.Write(Language.Get($"FairyTreasure_{text}", value));
    }

    public override void OnTreasureStateChange(int id)
    {
        base.OnTreasureStateChange(id);
        if (id != treasureId) return;
        if (isUnlockRequested)
        {
            WindowCenter.Instance.Close<TreasureBaseWin>();
            WindowCenter.Instance.Open<MainInterfaceWin>();
        }
        isUnlockRequested = false;
        ShowPower(Model.GetTreasureFightPower(treasureId, true));
    }

    public override void GotoGet()
    {
        if (treasureId == VipTreasure) { OpenVipWindow(); return; }
        if (!FuncOpen.Instance.IsFuncOpen(FuncIds.EquipmentTreasures))
        {
            FuncOpen.Instance.ProcessorFuncErrorTip(FuncIds.EquipmentTreasures);
            return;
        }
        TreasureFindHostModel.Instance.jumpTreasureId = treasureId;
        WindowCenter.Instance.Close<TreasureBaseWin>();
        WindowCenter.Instance.Open<TreasureFindHostWin>();
    }

    public override void Dispose()
    {
        base.Dispose();
        m_UnlockTreasureBtn.RemoveAllListeners();
    }
}

/// <summary>Treasure that gives attributes for each day on which the player has signed in.</summary>
public class FairyTreasureCollectPanelPattern4 : FairyTreasureCollect
{
    Label m_SignPropertyEffect, m_SignInTotalDays, m_ProerptyValue, m_SignInTip;
    PositionTween m_RightTween;

    static SignInModel SignIns => SignInModel.Instance;

    public override void GotoGet() => OpenVipWindow();

    public override void Display(int treasureId, bool tween)
    {
        base.Display(treasureId, tween);
        ShowPower(Model.GetTreasureFightPower(treasureId, true));
        ShowVipLevel();
        Play(m_RightTween, tween);
        OnSignRefresh();
        SignIns.OnSignRefresh -= OnSignRefresh;
        SignIns.OnSignRefresh += OnSignRefresh;
    }

    public override void Dispose()
    {
        base.Dispose();
        SignIns.OnSignRefresh -= OnSignRefresh;
    }

    void OnSignRefresh()
    {
        if (Model.GetSignInPropertys() is not { Count: > 0 } attributes) return;
        var (property, value) = attributes.First();
        string name = PlayerPropertyConfig.Get(property)?.Name ?? "";
        m_SignPropertyEffect.Write(Language.Get("FairyTreasure_5", value, name));
        m_SignInTotalDays.Write(Language.Get("FairyTreasure_6", SignIns.totalSignInCount));
        m_ProerptyValue.Write(Language.Get(IsOwn ? "FairyTreasure_8" : "FairyTreasure_7", name, value * SignIns.totalSignInCount));
        m_SignInTip.Write(Language.Get(IsOwn ? "SignInTreasureTip2" : "SignInTreasureTip1"));
    }

    public override void OnTreasureStateChange(int id)
    {
        base.OnTreasureStateChange(id);
        if (id != treasureId) return;
        OnSignRefresh();
        ShowPower(Model.GetTreasureFightPower(treasureId, true));
    }
}

/// <summary>Treasure that brings a skill. Also shows the skill's expert skills.</summary>
public class FairyTreasureCollectPanelPattern6 : FairyTreasureCollect
{
    Picture m_SkillIcon;
    Label m_SkillName;
    PressButton m_SkillButton;
    ExpertSkillWidget?[] m_ExpertSkills = [];
    PositionTween m_PositionTween;

    public override void GotoGet() => OpenVipWindow();

    public override void Display(int treasureId, bool tween)
    {
        base.Display(treasureId, tween);
        if (treasure is null) return;
        Play(m_PositionTween, tween);
        m_SkillButton.SetListener(() =>
        {
            HumanTreasureSkillDetailWin.treasureId = treasureId;
            WindowCenter.Instance.Open<HumanTreasureSkillDetailWin>();
        });
        ShowVipLevel();
        m_FightPower.Write($"{Model.GetTreasureFightPower(treasureId, true)}");
        var skill = SkillConfig.Get(treasure.skillId);
        m_SkillIcon.SetSprite(skill?.IconName ?? "");
        m_SkillName.Write(skill?.SkillName ?? "");
        ExpertSkillWidget.Display(m_ExpertSkills, treasure.skillId);
    }

    public override void OnTreasureStateChange(int id) { }
}
