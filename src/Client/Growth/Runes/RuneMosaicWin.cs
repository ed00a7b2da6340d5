using System.Collections;

namespace Vexal.UI;

/// <summary>The nine rune holes, with the attributes and the upgrade of the selected rune.</summary>
public class RuneMosaicWin : Window
{
    public enum RuneHoleState { Lock, UnEquip, Equiped }

    const int UnlockEffect = 3068, EffectQueue = 2500, White = 1, Blue = 2;
    const int InlayTab = 1, WarehouseTab = 3;
    internal const float OpenAnimationSeconds = 0.8f;

    RuneHoleBehaviour[] m_Holes;
    /// <summary>Lines between neighbouring holes. They light up when both holes are filled.</summary>
    TreeObject[] m_Links;
    TreeObject m_ContainerEquiped, m_ContainerUnEquip, m_ContainerLock, m_ContainerLevelUp, m_MaxLevel;
    ImageEx m_Icon;
    Label m_Name, m_Description, m_Cost, m_UnlockRemind, m_ReplaceText, m_SpecialCost, m_SpecialLevel;
    PropertyBehaviour[] m_Propertys;
    PressButton m_Replace, m_LevelUp, m_Preview, m_GetRunes, m_FindRunes, m_UnlockSpecial, m_OpenXB;
    RedpointBehaviour m_ReplaceRedpoint, m_LevelUpRedpoint;
    UIEffect m_SpecialEffect, m_LevelUpEffect;

    bool doLevelUp;
    Routine? openRoutine;

    public RuneHoleState selectHoleState { get; private set; }

    static RuneModel Model => RuneModel.Instance;

    protected override void AddListeners()
    {
        m_Replace.SetListener(static () => OpenRunePack(0));
        m_LevelUp.SetListener(OnLevelUp);
        m_Preview.SetListener(static () => WindowCenter.Instance.Open<RunePreviewWin>());
        m_GetRunes.SetListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RuneTower));
        m_FindRunes.SetListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.RuneXB));
        m_UnlockSpecial.SetListener(UnlockSpecialHole);
        m_OpenXB.SetListener(OpenXB);
        ListenWhileOpen(Model, nameof(RuneModel.onSelectHoleRefresh), ShowHole);
        ListenWhileOpen(Model, nameof(RuneModel.onRuneHoleRefresh), OnHolesRefresh);
        ListenWhileOpen(Model, nameof(RuneModel.onOpenNewHole), OnNewHole);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.RuneSplinters && selectHoleState == RuneHoleState.Equiped) ShowEquiped(); });
    }

    protected override void OnPreOpen()
    {
        Model.unlockingSpecialHole = false;
        if (NewBieCenter.Instance.inGuiding) Model.selectHole = 0;
        Model.selectHole = Model.specialHoleRedpoint.state == RedPointState.Simple ? Model.specialHole
            : Enumerable.Range(0, m_Holes.Length).FirstOrDefault(static hole =>
                Model.TryGetRedpoint(hole, out var points) && points.redpoint.state == RedPointState.Simple);
        for (int hole = 0; hole < m_Holes.Length; hole++) m_Holes[hole].Display(hole);
        ShowHole();
        ShowLinks();
        ShowRemind();
        ShowSpecialEffect();
    }

    protected override void OnAfterOpen()
    {
        GuideAchievement();
        Model.SetDayRemind();
        if (Model.TakeRuneToEquip() is not 0 and var wanted) OpenRunePack(wanted);
    }

    protected override void OnPreClose()
    {
        doLevelUp = false;
        foreach (var hole in m_Holes) hole.Release();
        if (openRoutine is not null) StopRoutine(openRoutine);
        openRoutine = null;
    }

    static void OpenRunePack(int firstRune)
    {
        (RunePackWin.selectHole, RunePackWin.firstRune) = (Model.selectHole, firstRune);
        WindowCenter.Instance.Open<RunePackWin>();
    }

    void ShowHole()
    {
        int hole = Model.selectHole;
        selectHoleState = !Model.IsOpen(hole) ? RuneHoleState.Lock : Model.TryGetRuneHoleItem(hole, out _) ? RuneHoleState.Equiped
            : RuneHoleState.UnEquip;
        if (Model.TryGetRedpoint(hole, out var points))
            (m_LevelUpRedpoint.redpointId, m_ReplaceRedpoint.redpointId) = (points.levelUpRedpoint.id, points.replaceRedpoint.id);
        m_ContainerEquiped.Active = selectHoleState == RuneHoleState.Equiped;
        m_ContainerUnEquip.Active = selectHoleState == RuneHoleState.UnEquip;
        m_ContainerLock.Active = selectHoleState == RuneHoleState.Lock && hole == Model.specialHole;
        m_Replace.SetActive(selectHoleState != RuneHoleState.Lock);
        m_ReplaceText.Text = Language.Get(selectHoleState == RuneHoleState.Equiped ? "Rune_Change" : "Rune_Set");
        m_LevelUp.SetActive(selectHoleState == RuneHoleState.Equiped);
        if (selectHoleState == RuneHoleState.Equiped) ShowEquiped();
        else if (m_ContainerLock.Active && Model.TryGetRuneHoleCondition(hole, out var condition))
        {
            m_SpecialCost.Text = Language.Get("RuneSpecialHoleCost", condition.diamond);
            m_SpecialLevel.Text = Language.Get("RuneSpecialHoleLevel", condition.playerLevel);
        }
    }

    void ShowEquiped()
    {
        if (!Model.TryGetRuneHoleItem(Model.selectHole, out var rune) || ItemConfig.Get(rune.id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Description.Text = Model.GetRunePropertyDescription(rune.id, rune.level);
        m_Name.Text = $"{row.ItemName} {Language.Get("Z1024", rune.level)}";
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        bool isMaxLevel = Model.IsRuneMaxLevel(rune.id, rune.level);
        m_MaxLevel.Active = isMaxLevel;
        m_ContainerLevelUp.Active = !isMaxLevel;
        m_LevelUp.SetActive(!isMaxLevel);
        if (isMaxLevel) return;
        int[] types = Model.Rules.GetAttributes(rune.id);
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < types.Length);
            if (i >= types.Length) continue;
            int now = Model.GetPropertyValue(rune.id, rune.level, types[i]);
            m_Propertys[i].DisplayUp(types[i], now, Model.GetPropertyValue(rune.id, rune.level + 1, types[i]) - now);
        }
        int held = PlayerDatas.Instance.extersion.runeEssence, cost = Model.GetLevelUpRequireRuneEssence(rune.id, rune.level);
        m_LevelUp.LooksDisabled = held < cost;
        m_Cost.Text = $"{UIHelper.AppendColor(held < cost ? TextColType.Red : TextColType.Green, $"{held}", true)} / {cost}";
    }

    void ShowLinks()
    {
        for (int i = 0; i < m_Links.Length; i++)
            m_Links[i].Active = Model.TryGetRuneHoleItem(i, out _) && Model.TryGetRuneHoleItem((i + 1) % m_Links.Length, out _);
    }

    /// <summary>Shows which tower floor opens the next hole.</summary>
    void ShowRemind()
    {
        for (int hole = 0; hole < Model.specialHole; hole++)
            if (!Model.IsOpen(hole))
            {
                if (Model.TryGetRuneHoleCondition(hole, out var condition))
                    m_UnlockRemind.Text = Language.Get("RuneUnlock", RuneTowerConfig.GetFloorInSentence(condition.runeTowerFloor));
                return;
            }
        m_UnlockRemind.Text = Model.IsUnlockAllMultiPropertyInlay(out int tower) ? Language.Get("L1060", Model.GetMultiPropertyInlayCount(0))
            : Language.Get("RuneDoubleAttr", RuneTowerConfig.GetFloorInSentence(tower), Model.GetMultiPropertyInlayCount(tower),
                Model.GetMultiPropertyInlayCount(0));
    }

    void ShowSpecialEffect()
    {
        m_SpecialEffect.StopImediatly();
        if (!Model.IsOpen(Model.specialHole)) m_SpecialEffect.Play();
    }

    void OnHolesRefresh()
    {
        if (Model.selectHole == Model.specialHole && Model.unlockingSpecialHole) return;
        ShowHole();
        ShowLinks();
        ShowRemind();
        if (doLevelUp) m_LevelUpEffect.Play();
        doLevelUp = false;
    }

    void OnNewHole(int hole)
    {
        if (hole != Model.specialHole) return;
        Model.unlockingSpecialHole = true;
        EffectMgr.Instance.PlayUIEffect(UnlockEffect, EffectQueue, m_Holes[hole].At, false);
        openRoutine = StartRoutine(ShowOpened());
    }

    IEnumerator ShowOpened()
    {
        yield return Waits.Seconds(OpenAnimationSeconds);
        openRoutine = null;
        Model.unlockingSpecialHole = false;
        ShowSpecialEffect();
        if (Model.selectHole == Model.specialHole) ShowHole();
    }

    void OnLevelUp()
    {
        if (!Model.TryGetRuneHoleItem(Model.selectHole, out var rune) || Model.IsRuneMaxLevel(rune.id, rune.level)) return;
        if (PlayerDatas.Instance.extersion.runeEssence < Model.GetLevelUpRequireRuneEssence(rune.id, rune.level))
        {
            SysNotifyMgr.Instance.ShowTip("RuneEssenceLack");
            return;
        }
        GameNetSystem.Instance.SendInfo(new CA565_tagCMRuneUp { PlaceType = (byte)rune.placeType, PlaceIndex = (ushort)rune.index });
        doLevelUp = true;
    }

    static void UnlockSpecialHole()
    {
        int hole = Model.specialHole;
        if (Model.selectHole != hole || Model.IsOpen(hole)) return;
        var condition = Model.TryGetRuneHoleCondition(hole, out var known) ? known : default;
        if (PlayerDatas.Instance.baseData.LV < condition.playerLevel)
            SysNotifyMgr.Instance.ShowTip("RuneSpecialHoleLevelError", condition.playerLevel);
        else if (Diamonds.CanPay(condition.diamond)) GameNetSystem.Instance.SendInfo(new CA513_tagCMUnlockRuneHole { HoleIndex = (byte)hole });
    }

    void OpenXB()
    {
        m_SpecialEffect.StopImediatly();
        if (!FuncOpen.Instance.IsFuncOpen(FuncIds.RuneHunt))
        {
            FuncOpen.Instance.ProcessorFuncErrorTip(FuncIds.RuneHunt);
            return;
        }
        var draws = HappyXBModel.Instance;
        bool nothingNew = draws.runeXBRed.state == RedPointState.None;
        MainScreenButton.OpenWindow(nameof(HappyXBWin), nothingNew && draws.xbWarehouseRed.state != RedPointState.None ? WarehouseTab : InlayTab);
    }

    /// <summary>If the player comes from an achievement, highlights the button to press, or tells what is missing.</summary>
    void GuideAchievement()
    {
        if (AchievementGoto.achievementType == AchievementGoto.RuneLevelUp)
        {
            AchievementGoto.achievementType = 0;
            int upgradableHole = Enumerable.Range(0, m_Holes.Length).FirstOrDefault(Model.SatisfyLevelUpHole, -1);
            if (upgradableHole < 0) { SysNotifyMgr.Instance.ShowTip("Achievement_45"); return; }
            Model.selectHole = upgradableHole;
            AchievementGuideEffectPool.Require(1, m_LevelUp);
            return;
        }
        int achievement = AchievementGoto.guideAchievementId;
        AchievementGoto.guideAchievementId = 0;
        if (achievement is not (AchievementGoto.EquipRune1 or AchievementGoto.EquipRune2)) return;
        if (!Model.TryEquipRuneByColor(achievement == AchievementGoto.EquipRune1 ? White : Blue, out int hole) || !Model.IsOpen(hole))
        {
            SysNotifyMgr.Instance.ShowTip("Achievement_44");
            return;
        }
        Model.selectHole = hole;
        AchievementGuideEffectPool.Require(1, m_Replace);
    }
}
