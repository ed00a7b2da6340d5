using System.Collections;
using System.Text.RegularExpressions;

namespace Vexal.UI;

// Trips to the goal of a quest, started by the server or by the player's click on the quest.
public partial class TaskModel
{
    /// <summary>Id of the quest to continue when the hero has left the dungeon, or 0 for none.</summary>
    int retainTaskID;
    /// <summary>Id of the quest that the hero is about to set out for.</summary>
    int m_NextTrip;

    /// <summary>Seconds after an enemy's death in which his drops appear.</summary>
    const float DropSeconds = 1.5f;
    /// <summary>Seconds in which an answered dialogue closes. A window that covers the map longer is one that the player looks at.</summary>
    const float DialogueSeconds = 3;

    static HeroControl Control => HeroControl.Instance;

    /// <summary>The key under which each hero's followed quest is stored. It is needed in every frame, so the text is kept.</summary>
    string FollowedKey
    {
        get
        {
            if (m_FollowedKey.Hero != PlayerDatas.Instance.PlayerId)
                m_FollowedKey = (PlayerDatas.Instance.PlayerId, $"QuestFollowed{PlayerDatas.Instance.PlayerId}");
            return m_FollowedKey.Text;
        }
    }

    (uint Hero, string Text) m_FollowedKey = (0, "QuestFollowed0");

    /// <summary>
    /// The quest that the hero last followed, even before this login, as long as it is still running and leads to an NPC. Otherwise the quest that
    /// the player has chosen, or the main quest.
    /// </summary>
    internal int FollowedQuest => LocalSave.GetInt(FollowedKey) is var last && LeadsToNpc(last) ? last
        : LeadsToNpc(Control.ChosenQuest) ? Control.ChosenQuest : currentMission;

    bool LeadsToNpc(int questId) => TryGetTaskData(questId, out var task) && task.MissionState is Running or CanBeHandedIn
        && !IsRingRewardDue(questId) && TASKINFOConfig.Get(task.InforList)?.show_writing.Contains("movenpc=") == true;

    /// <summary>Follows a link of a quest text.</summary>
    /// <param name="byPlayer">False if the hero continues the quest by himself.</param>
    internal void FollowLink(int questId, Action link, bool byPlayer = true)
    {
        if (IsRingRewardDue(questId)) { OpenRingReward(questId); return; }
        if (byPlayer) Choose(questId);
        // If the hero is about to set out for another quest, this one replaces it.
        m_NextTrip = questId;
        LocalSave.SetInt(FollowedKey, questId);
        Control.FollowQuestLink(link);
    }

    /// <summary>The player has selected this quest, so the hero follows it from now on.</summary>
    void Choose(int questId)
    {
        LocalSave.SetInt(FollowedKey, questId);
        Control.ChooseQuest(questId);
    }

    [GeneratedRegex(@"movenpc=\d+")] private static partial Regex PersonPattern { get; }

    /// <summary>True if the player has to choose between several people. The text of the step then names each of them.</summary>
    internal bool IsChoice(int questId) => TryGetTaskData(questId, out var task) && TASKINFOConfig.Get(task.InforList) is { } text
        && PersonPattern.Matches(text.show_writing).Select(static person => person.Value).Distinct().Count() > 1;

    /// <summary>Continues this quest at the player's request.</summary>
    public void ContinueQuest(int questId)
    {
        if (IsChoice(questId))
        {
            Choose(questId);
            SysNotifyMgr.Instance.ShowTip("Quest_Choose");
            return;
        }
        if (CanSetOut(questId)) SetOut(questId); else Choose(questId);
    }

    /// <summary>The player sends the hero to this quest. The hero leaves his enemy, even a boss if the player agrees.</summary>
    void SetOut(int questId) => MapTransferUtility.ConfirmLeavingBoss(() =>
    {
        Choose(questId);
        PlayerDatas.Instance.hero?.Behaviour.StopKillUntilDieAI();
        StartTrip(questId, byPlayer: true);
    });

    /// <summary>True if the hero can go on with the main quest now: the story isn't finished, and his level is high enough.</summary>
    internal bool IsStoryOpen => GetTaskStatus(currentMission) == TaskStatus.Normal && GetQuestState(currentMission) != Done;

    /// <summary>True if the hero continues his quest by himself after some idle time. A followed side quest continues even if
    /// the main quest can't.</summary>
    internal bool ContinuesAutomatically => PlayerDatas.Instance.baseData.LV <= TaskAutoLv
        && (IsStoryOpen || FollowedQuest is var quest && quest != currentMission && GetTaskStatus(quest) is TaskStatus.Normal or TaskStatus.None);

    /// <summary>True if the player has chosen another quest, which can go on now. This one must not lead the hero away from it.</summary>
    internal bool HasPlayerChosenOther(int questId) =>
        Control.ChosenQuest is var chosen && chosen != questId && FollowedQuest is var followed && followed != questId
        && (followed == chosen || LeadsToNpc(chosen))
        && GetQuestState(chosen) is Running or CanBeHandedIn && GetTaskStatus(chosen) is TaskStatus.Normal or TaskStatus.None;

    /// <summary>True if the quest doesn't ask for these monsters any more, and the hero may continue it.</summary>
    internal bool IsHuntOver(int prey) => !IsDungeon() && ContinuesAutomatically
        && TryGetTaskData(FollowedQuest, out var task) && !LeadsTo(task, prey);

    /// <summary>
    /// Called when the player has clicked on an object to gather. If another quest asks for it, the hero first completes that quest, and then
    /// returns to his own. The main quest has no end, so its objects don't lead him away from a side quest that the player has chosen. If no quest
    /// asks for the object, quests are paused.
    /// </summary>
    internal void OnObjectClicked(int npcId)
    {
        int[] quests = [.. from task in allMissionDict.Values where task.MissionState == Running && LeadsTo(task, npcId)
            orderby task.ID == currentMission select task.ID];
        int followed = FollowedQuest;
        // After an earlier click the hero may still be busy with another quest than his own.
        int ownQuest = LeadsToNpc(Control.ChosenQuest) ? Control.ChosenQuest : followed;
        if (quests.Length == 0) Control.PauseQuests();
        else if (!Control.AreQuestsPaused && !quests.Contains(followed) && (quests[0] != currentMission || ownQuest != Control.ChosenQuest))
        {
            Control.ReplaceChosenQuest(ownQuest);
            // The hero may just be about to set out for his own quest. This cancels it.
            m_NextTrip = quests[0];
            LocalSave.SetInt(FollowedKey, quests[0]);
        }
    }

    static bool LeadsTo(MissionDetailDates task, int npcId) => TASKINFOConfig.Get(task.InforList) is { } text
        && TaskAllocation.Instance.GetTaskInfo(text.show_writing, task.ID).Contains($"movenpc={npcId}");

    /// <summary>True if an idle hero may continue his quest now.</summary>
    public bool IsTaskMove() => IsMainInterfaceFree && ContinuesAutomatically && !IsAnswerDue(MaxAnswerSeconds);

    /// <summary>True if only the main interface is open and no other window is loading.</summary>
    internal static bool IsMainInterfaceFree =>
        Windows.IsOpen<MainInterfaceWin>() && !Windows.ExistAnyFullScreenOrMaskWin() && !Windows.asyncLoad.busy;

    /// <summary>True if no dialogue is open.</summary>
    public static bool IsOPenAutoResolve() =>
        !Windows.IsOpen<TaskBoxBGMWin>() && !Windows.IsOpen<DefaultDialogueBoxWin>() && !Windows.IsOpen<DialogueDuidanceWin>();

    void OnStageLoadFinish()
    {
        if (retainTaskID == 0 || IsDungeon()) return;
        if (ReplaceDic.ContainsKey(retainTaskID)) AutomaticTripToTask(retainTaskID);
        retainTaskID = 0;
    }

    public void AutotaskingPrecedence(bool isStart, int questId)
    {
        if (!isStart) return;
        int next = Autotasking(questId);
        bool isInDungeon = IsDungeon();
        retainTaskID = isInDungeon ? next : 0;
        if (next != 0 && !isInDungeon) AutomaticTripToTask(next);
    }

    bool MustContinue(int questId) => ReplaceDic.GetValueOrDefault(questId)?.GetValueOrDefault("continue") == 1;

    /// <summary>The main quest, if it was updated at the same time, otherwise the given quest. 0 if the hero doesn't have to move.</summary>
    public int Autotasking(int questId)
    {
        if (TryGetTaskData(questId, out var changed))
            foreach (var task in MainTaskDic.Values)
                if (task.MissionState is Running or CanBeHandedIn && (changed.Time - task.Time).TotalSeconds <= 1 && MustContinue(task.ID)
                    && !HasPlayerChosenOther(task.ID))
                    return task.ID;
        return MustContinue(questId) ? questId : 0;
    }

    /// <summary>
    /// Quests don't lead the hero away from a boss. It isn't enough that he is in the boss's area, because he would hunt the common monsters there
    /// forever.
    /// </summary>
    static bool IsFightingBoss => PlayerDatas.Instance.hero is { } hero && HeroControl.GetOpponent(hero) is GA_NpcFightBoss;

    public void AutomaticTripToTask(int questId)
    {
        if (Control.AreQuestsPaused || HasPlayerChosenOther(questId) || IsFightingBoss) return;
        if (Control.IsAutoOn && CanSetOut(questId)) StartTrip(questId);
    }

    /// <summary>True if the quest is running, and the hero is on a map from which quests may lead him.</summary>
    bool CanSetOut(int questId) => allowAutoTaskMapIds.Contains((int)PlayerDatas.Instance.baseData.MapID)
        && (MainTaskDic.TryGetValue(questId, out var task) ? task.MissionState is Running or CanBeHandedIn
            : BountyDic.TryGetValue(questId, out task) ? task.MissionState != Done && !BountyMotionBool
            : FairyAuDic.TryGetValue(questId, out task) ? task.MissionState != Done && !FairyAuBool
            : SideQuestsDic.TryGetValue(questId, out task) && task.MissionState is Running or CanBeHandedIn);

    void StartTrip(int questId, bool byPlayer = false)
    {
        // A trip or fight that a guide or a defence has interrupted belonged to the previous step, so the hero must not continue it. Neither must he
        // walk first to the place for which he is still changing maps.
        MapTransferUtility.Instance.ForgetEarlierOrders();
        HeroAIRecorder.ClearRecord();
        PlayerDatas.Instance.hero?.Behaviour.StopHandupAI();
        m_NextTrip = questId;
        VexalGame.Instance.StartRoutine(WaitForSkillFinished(questId, byPlayer));
    }

    /// <summary>
    /// Waits until the hero has finished his skill, picked up drops and seen his new rewards. Then he sets out. If the player is doing something else
    /// by then, the hero stays, and goes on when the player has done nothing for a while.
    /// </summary>
    /// <param name="byPlayer">True if the player has just selected the quest.</param>
    public IEnumerator WaitForSkillFinished(int questId, bool byPlayer = false)
    {
        if (PlayerDatas.Instance.hero is null) yield break;
        // The drops appear a moment after the enemy's death.
        float dropsAppearAt = !byPlayer && PlayerActivity.SecondsSinceFight < DropSeconds ? Clocks.Real + DropSeconds : 0;
        while (PlayerDatas.Instance.hero is { SkillMgr.CurCastSkill.SkillCompelete: false }) yield return null;
        yield return WaitingForSecondConst.WaitMS500;
        while (PlayerDatas.Instance.hero is { } hero && !IsTripCancelled(questId)
            && (TryPickUpDrop(hero) || Clocks.Real < dropsAppearAt)) yield return null;
        if (IsTripBlocked()) yield break;
        if (!byPlayer && (BountyDic.ContainsKey(questId) || FairyAuDic.ContainsKey(questId))) yield return WaitingForSecondConst.WaitMS800;
        if (!byPlayer && MainTaskDic.ContainsKey(questId) && taskWait.wait) yield return Waits.Seconds(mainTaskAutoWaitTime);
        while (ClientSceneManager.Instance.isWaitPickup) yield return null;
        // The hero doesn't set out while a window covers the map, and not before he has killed the enemy that the player has chosen.
        float waitsSince = Clocks.Real;
        while (!IsMainInterfaceFree || PlayerDatas.Instance.hero is { } fighter && HeroControl.IsAttackOrdered(fighter))
        {
            if (IsTripCancelled(questId) || PlayerDatas.Instance.hero is null) yield break;
            yield return null;
        }
        bool isPlayerBusy = Clocks.Real - waitsSince > DialogueSeconds || PlayerActivity.IsTyping || PlayerActivity.IsReading
            || PlayerActivity.IsFightingByHand;
        if (IsTripCancelled(questId) || !byPlayer && isPlayerBusy) yield break;
        // The hero doesn't set out while the player is steering him.
        if (PlayerDatas.Instance.hero is not { ActorInfo.serverDie: false } || GA_Hero.s_MapSwitching || UserInputHandler.isTouched) yield break;
        if (!byPlayer) Control.ExplainAuto();
        TaskMove(questId, byPlayer: false);
    }

    /// <summary>Called when the player steers or turns Auto off. A hero who was about to set out for a quest stays.</summary>
    internal void CancelNextTrip() => m_NextTrip = 0;

    /// <summary>True if the player has given another order or has entered a dungeon, or if another quest came first.</summary>
    bool IsTripCancelled(int questId) =>
        m_NextTrip != questId || Control.AreQuestsPaused || HasPlayerChosenOther(questId) || IsDungeon();

    static bool TryPickUpDrop(GA_Hero hero)
    {
        const int guardSlot = 14;
        const float maxDistance = 0.5f;
        int slot = EquipSet.ClientPlaceToServerPlace(new(0, guardSlot));
        if (PackModel.Instance.GetItemByIndex(PackType.Equip, slot) is { } guard && GeneralDefine.GuardianPickUpID.Contains((int)guard.itemId))
            return false;
        if (DropItemManager.StopMissionPickup || MapTransferUtility.Instance.MapTransferDoType != E_MapTransferDoType.None
            || hero.ActorInfo.serverDie) return false;
        if (!DropItemManager.HandupTryGetHeroItem(out var drop)) return false;
        // The player steers the hero now. The drop can wait.
        if (UserInputHandler.isTouched) return true;
        if (StatusMgr.Instance.CanMove(hero.ServerInstID)) drop.NoteWait(hero);
        if (MathUtility.DistanceSqrtXZ(hero.Pos, drop.dropItem.Place) > maxDistance && hero.State != E_ActorState.AutoRun)
            hero.MoveToPosition(drop.dropItem.Place, 0, false);
        return true;
    }

    /// <summary>True if a cutscene, a guide, the cross-server or another window prevents the trip.</summary>
    static bool IsTripBlocked() => AdventureStage.IsInAdventureStage || IsDisturbed || CrossServerUtility.IsCrossServer() || BossShowModel.BossShowing
        || Windows.IsOpen("TreasureChapterWin") || Windows.IsOpen("TreasureBaseWin") || Windows.IsOpen("MysteriousMissionWin");

    /// <summary>Follows the link in the quest's text.</summary>
    /// <param name="byPlayer">False if the hero continues the quest by himself.</param>
    public void TaskMove(int questId, bool byPlayer = true)
    {
        if (!TryGetTaskData(questId, out var task) || NewBieCenter.Instance.inGuiding) return;
        if (TASKINFOConfig.Get(task.InforList) is not { } text) { DebugEx.LogErrorFormat("任务表格PyTaskInfo配置缺失 {0}", task.InforList); return; }
        FollowLink(questId, () => HrefAnalysis.ExcuteHrefEvent(TaskAllocation.Instance.GetTaskInfo(text.show_writing, questId), 0, true), byPlayer);
        DropItemManager.StopMissionPickup = false;
        TaskAllocation.Instance.TaskTime = TimeUtility.ServerNow;
    }
}
