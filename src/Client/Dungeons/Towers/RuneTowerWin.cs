using DailyQuestState = Vexal.UI.DailyQuestModel.DailyQuestState;

namespace Vexal.UI;

/// <summary>
/// The rune tower that the hero is climbing: its floors, the boss and rewards of the selected floor, and the progress in all towers.
/// </summary>
public class RuneTowerWin : Window
{
    public enum ShowType { BossInfo, RewardInfo, PassedInfo }

    const int Essence = 2106, MagicEssence = 4307, ClimbAchievement = 42;
    const float UnselectedScale = 0.8f;
    static readonly Vector3 bossAngles = new(0, 30, 0);

    /// <summary>Set by a caller that wants the button to be marked when the window opens.</summary>
    public static bool guideChallenge { get; set; }
    public static bool guideSweep { get; set; }

    RuneTowerBehaviour m_Tower;
    TreeObject m_ContainerBoss, m_ContainerReward;
    UIAlphaTween m_BossTween, m_RewardTween, m_PassedTween;
    ImageEx m_BossRealm, m_ChallengeIcon;
    ModelView m_BossPortrait;
    Label m_BossName, m_BossLevel, m_FightPower, m_RewardTitle, m_SweepDescription, m_SweepTip;
    ItemBehaviour m_ProductRune, m_RuneEssence, m_RuneMagicEssence;
    RunePreviewGroup m_Preview;
    RuneTowerPassedInfoPanel m_PassedInfo;
    PressButton m_ViewRune, m_ViewDrops, m_Boss, m_Reward, m_Passed, m_Challenge, m_Sweep;
    TreeObject m_BossLit, m_RewardLit, m_PassedLit;
    UIEffect m_BossChallengeable;

    int runeSweepActionId;

    public ShowType showType { get; private set; } = ShowType.RewardInfo;

    static RuneTowerModel Model => RuneTowerModel.Instance;
    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;
    static bool IsNext => !Model.allTowerCompleted && Model.selectedFloor == Model.currentFloor;

    protected override void AddListeners()
    {
        m_Boss.SetListener(PopupBossInfo);
        m_Reward.SetListener(PopupRewardInfo);
        m_Passed.SetListener(PopupTowerPassInfo);
        m_Challenge.SetListener(ChallengeTower);
        m_Sweep.SetListener(SweepTower);
        m_ViewRune.SetListener(ViewRuneProduct);
        m_ViewDrops.SetListener(static () => WindowCenter.Instance.Open<RuneTowerDropPreviewWin>());
        ListenWhileOpen(Model, nameof(RuneTowerModel.selectedFloorEvent), OnSelectedFloorChange);
        ListenWhileOpen(DailyQuests, nameof(DailyQuestModel.dailyQuestProgressUpdateEvent), OnRuneTowerSweepResult);
    }

    protected override void OnPreOpen()
    {
        Pointer.IsEnabled = true;
        Model.selectedFloor = Model.currentFloor;
        m_ChallengeIcon.gray = !IsNext;
        m_PassedInfo.Display();
        UpdateBossInfo();
        UpdateFloorRewardInfo();
        UpdateFightPower();
        runeSweepActionId = DailyQuestConfig.Get(DailyQuestType.RuneTowerSweep)?.RelatedID ?? 0;
        OnRuneTowerSweepResult(runeSweepActionId);
    }

    protected override void OnActived()
    {
        base.OnActived();
        PopupRewardInfo();
        if (Model.wannaShowUnlockTower < 1) m_Tower.Display(Model.currentTower);
        else
        {
            Pointer.IsEnabled = false;
            m_Tower.TowerCollapseShow(Model.wannaShowUnlockTower, Model.currentTower, OnTowerCollapseCompleted);
        }
        CheckTaskGuide();
        CheckSweepGuide();
        CheckAchievementGuide();
    }

    protected override void OnPreClose()
    {
        guideChallenge = guideSweep = false;
        Pointer.IsEnabled = true;
        m_Tower.Dispose();
        UI3DModelExhibition.Instance.StopShow();
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    static void OnTowerCollapseCompleted() => Pointer.IsEnabled = true;

    public void PopupBossInfo()
    {
        UpdateUIElement(ShowType.BossInfo);
        UpdateBossInfo();
        m_BossTween.Play();
    }

    public void PopupRewardInfo()
    {
        UpdateUIElement(ShowType.RewardInfo);
        UpdateFloorRewardInfo();
        UpdateFightPower();
        m_RewardTween.Play();
    }

    public void PopupTowerPassInfo()
    {
        UpdateUIElement(ShowType.PassedInfo);
        m_PassedTween.Play();
    }

    void UpdateUIElement(ShowType type)
    {
        showType = type;
        foreach (var (kind, page, tab, highlight) in ((ShowType, TreeObject, PressButton, TreeObject)[])
        [
            (ShowType.BossInfo, m_ContainerBoss, m_Boss, m_BossLit), (ShowType.RewardInfo, m_ContainerReward, m_Reward, m_RewardLit),
            (ShowType.PassedInfo, m_PassedInfo.Owner, m_Passed, m_PassedLit),
        ])
        {
            page.Active = highlight.Active = kind == type;
            tab.At.Scale = new(kind == type ? 1 : UnselectedScale);
        }
    }

    void OnSelectedFloorChange(int floor)
    {
        m_ChallengeIcon.gray = !IsNext;
        if (showType == ShowType.RewardInfo)
        {
            UpdateFloorRewardInfo();
            UpdateFightPower();
        }
        else if (showType == ShowType.BossInfo) UpdateBossInfo();
    }

    void UpdateBossInfo()
    {
        int id = RuneTowerFloorConfig.Get(Model.selectedFloor)?.BossId ?? 0;
        if (NPCConfig.Get(id) is not { } npc) return;
        var realm = npc.Realm > 0 ? RealmConfig.Get(npc.Realm) : null;
        m_BossRealm.SetActive(realm is not null);
        if (realm is not null) m_BossRealm.SetSprite(realm.Img);
        m_BossName.Text = npc.charName;
        m_BossLevel.Text = Language.Get("HeadUpName_Monster", npc.NPCLV);
        UI3DModelExhibition.Instance.ShowNPC(id, bossAngles, m_BossPortrait);
        if (IsNext) m_BossChallengeable.Play(); else m_BossChallengeable.StopImediatly();
    }

    void UpdateFloorRewardInfo()
    {
        if (RuneTowerFloorConfig.Get(Model.selectedFloor) is not { } floor) return;
        m_RewardTitle.Text = string.Format(floor.RewardTitle, floor.Number);
        m_ProductRune.SetItem(floor.RuneDrop, 0);
        Show(m_RuneEssence, Essence, floor.RuneEssence);
        Show(m_RuneMagicEssence, MagicEssence, floor.RuneMagicEssence);
        m_Preview.Display(Model.selectedFloor, Model.GetNextUnLockFloor(Model.selectedFloor));

        static void Show(ItemBehaviour cell, int item, int count)
        {
            cell.SetActive(count > 0);
            if (count > 0) cell.SetItem(item, count);
        }
    }

    void UpdateFightPower()
    {
        int requiredPower = RuneTowerFloorConfig.Get(Model.selectedFloor)?.Fightpower ?? 0;
        m_FightPower.Text = $"{requiredPower}";
        m_FightPower.Colour = UIHelper.GetUIColor(PlayerDatas.Instance.baseData.FightPoint < requiredPower
            ? TextColType.Red : TextColType.Green, true);
    }

    /// <summary>Also called when a sweep has been bought or finished.</summary>
    void OnRuneTowerSweepResult(int action)
    {
        if (action != runeSweepActionId) return;
        bool canSweep = Model.yesterdayPassFloor > 0, isUsedUp = canSweep
            && DailyQuests.GetQuestState(DailyQuestType.RuneTowerSweep) == DailyQuestState.Completed;
        m_Sweep.SetActive(canSweep);
        m_Sweep.Interactable = !isUsedUp;
        bool costsDiamonds = DailyQuests.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep) > 0;
        int highest = RuneTowerFloorConfig.Get(Model.yesterdayPassFloor)?.Number ?? 0;
        m_SweepTip.Text = !canSweep ? Language.Get("RuneTower4") : isUsedUp ? Language.Get("RuneTower7")
            : Language.Get(costsDiamonds ? "RuneTower_SweepPaid" : "RuneTower6", highest, GeneralDefine.runeTowerSweepBuyPrice);
        m_SweepDescription.Text = Language.Get(!isUsedUp && costsDiamonds ? "RuneTower20" : "RuneTower22");
    }

    public void ChallengeTower()
    {
        if (!IsNext || RuneTowerFloorConfig.Get(Model.currentFloor) is not { } floor) return;
        if (PlayerDatas.Instance.baseData.FightPoint >= floor.Fightpower) Model.RequestChallengeTower();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
            Language.Get("RuneTower25", floor.Fightpower, PlayerDatas.Instance.baseData.FightPoint),
            static ok => { if (ok) Model.RequestChallengeTower(); });
    }

    public void SweepTower()
    {
        if (Model.yesterdayPassFloor < 1) SysNotifyMgr.Instance.ShowTip("RuneTowerNoChalleng");
        else if (DailyQuests.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep) > 0) WindowCenter.Instance.Open<RuneTowerSweepBuyWin>();
        // If the button is pressed again before the answer, no second request is sent, because it would cost diamonds.
        else DungeonModel.Instance.RequestSweep(new(MapIds.RuneTower, 0));
    }

    static void ViewRuneProduct()
    {
        RuneInfoWin.runeId = RuneTowerFloorConfig.Get(Model.selectedFloor)?.RuneDrop ?? 0;
        WindowCenter.Instance.Open<RuneInfoWin>();
    }

    void CheckTaskGuide() { if (guideChallenge) AchievementGuideEffectPool.Require(1, m_Challenge); }
    void CheckSweepGuide() { if (guideSweep && m_Sweep.Owner.Active) AchievementGuideEffectPool.Require(1, m_Sweep); }
    void CheckAchievementGuide() { if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: ClimbAchievement }) AchievementGuideEffectPool.Require(1, m_Challenge); }
}
