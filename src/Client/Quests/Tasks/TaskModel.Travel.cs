using System.Collections;
using System.Text.RegularExpressions;

namespace Vexal.UI;

// Trips to the goal of a quest, started by the server or by the player's click on the quest.
public partial class TaskModel
{
    /// <summary>Seconds until the hero sets out: normally, if an enemy has just died and drops something, and for a ring of quests.</summary>
    const float SetOutSeconds = 0.5f, DropSeconds = 1.5f, RingSeconds = 1.3f;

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

    /// <summary>The quest that the player has selected last in this login; 0 for none. No other quest leads the hero away from it.</summary>
    internal int ChosenQuest { get; private set; }

    /// <summary>
    /// The quest that the hero follows now. Usually it is the chosen one, but he can also gather something for another quest first. It is the same as
    /// before the login, as long as it is still running and leads to an NPC. Without one he follows the main quest.
    /// </summary>
    internal int FollowedQuest => LocalSave.GetInt(FollowedKey) is var last && LeadsToNpc(last) ? last
        : LeadsToNpc(ChosenQuest) ? ChosenQuest : currentMission;

    bool LeadsToNpc(int questId) => TryGetTaskData(questId, out var task) && task.MissionState is Running or CanBeHandedIn
        && !IsRingRewardDue(questId) && TASKINFOConfig.Get(task.InforList)?.show_writing.Contains(PersonLink) == true;

    /// <summary>Follows a link of a quest text.</summary>
    /// <param name="byPlayer">False if the hero continues the quest by himself.</param>
    internal void FollowLink(int questId, Action link, bool byPlayer = true)
    {
        if (IsRingRewardDue(questId)) { OpenRingReward(questId); return; }
        if (byPlayer) Choose(questId);
        LocalSave.SetInt(FollowedKey, GetNowTaskID = questId);
        link();
        Control.ResumeQuests();
    }

    /// <summary>The player has selected this quest, so the hero follows it from now on.</summary>
    void Choose(int questId)
    {
        LocalSave.SetInt(FollowedKey, ChosenQuest = questId);
        m_ChosenStep = TryGetTaskData(questId, out var task) ? task.InforList : "";
        Control.OnQuestChosen();
    }

    const string PersonLink = "movenpc=";
    /// <summary>The text of the step at which the player has selected his quest.</summary>
    string m_ChosenStep = "";

    /// <summary>True if the player has sent the hero to gather something, and the quest asks for more of it. One press is enough for all.</summary>
    bool IsGatheringChosen(int questId) => questId == ChosenQuest && TryGetTaskData(questId, out var task) && task.InforList == m_ChosenStep
        && GAMgr.Instance.GetTypeList(E_ActorClassType.NpcCollect) is { } objects
        && objects.Exists(one => one is GA_NpcCollect { NpcConfig: { NPCID: var id } } && LeadsTo(task, id));

    [GeneratedRegex(PersonLink + @"\d+")] private static partial Regex PersonPattern { get; }

    /// <summary>True if the step of the quest leads to a window.</summary>
    internal bool LeadsToWindow(int questId) =>
        TryGetTaskData(questId, out var task) && TASKINFOConfig.Get(task.InforList)?.show_writing.Contains("openui=") == true;

    /// <summary>True if the player has to choose between several people. The text of the step then names each of them.</summary>
    internal bool IsChoice(int questId) => TryGetTaskData(questId, out var task) && TASKINFOConfig.Get(task.InforList)?.show_writing is { } text
        // The hero asks in each frame, and most texts name only one person.
        && text.IndexOf(PersonLink, StringComparison.Ordinal) != text.LastIndexOf(PersonLink, StringComparison.Ordinal)
        && PersonPattern.Matches(text).Select(static person => person.Value).Distinct().Count() > 1;

    /// <summary>The hero hunts where it suits his level. He does that for his quest, so he goes on with it when he has reached its level.</summary>
    internal void HuntForLevel()
    {
        if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is not { } huntingGround) return;
        MapTransferUtility.Instance.MoveToNPC(huntingGround.NPCID, 0, false);
        Control.ResumeQuests();
    }

    string m_AskedStep = "";

    /// <summary>Called while the hero waits for the player's choice. The player is asked once for each step.</summary>
    internal void AskToChoose()
    {
        if (!TryGetTaskData(FollowedQuest, out var task) || task.InforList == m_AskedStep) return;
        m_AskedStep = task.InforList;
        SysNotifyMgr.Instance.ShowTip("Quest_Choose");
    }

    /// <summary>Continues this quest at the player's request.</summary>
    public void ContinueQuest(int questId)
    {
        if (IsChoice(questId))
        {
            Choose(questId);
            SysNotifyMgr.Instance.ShowTip("Quest_Choose");
            return;
        }
        if (IsOnQuestMap && IsOpen(questId)) SetOut(questId); else Choose(questId);
    }

    /// <summary>The player sends the hero to this quest. The hero leaves his enemy, even a boss if the player agrees.</summary>
    void SetOut(int questId) => MapTransferUtility.ConfirmLeavingBoss(() =>
    {
        Choose(questId);
        Control.Follow(questId, SetOutSeconds);
    });

    /// <summary>True if the hero can go on with the main quest now: the story isn't finished, and his level is high enough.</summary>
    internal bool IsStoryOpen => GetTaskStatus(currentMission) == TaskStatus.Normal && GetQuestState(currentMission) != Done;

    /// <summary>True if the hero continues his quest by himself after some idle time. A followed side quest continues even if
    /// the main quest can't.</summary>
    internal bool ContinuesAutomatically => PlayerDatas.Instance.baseData.LV <= TaskAutoLv
        && (IsStoryOpen || FollowedQuest is var quest && quest != currentMission && GetTaskStatus(quest) is TaskStatus.Normal or TaskStatus.None);

    /// <summary>True if the player has chosen another quest, which can go on now. This one must not lead the hero away from it.</summary>
    internal bool HasPlayerChosenOther(int questId) =>
        ChosenQuest is var chosen && chosen != questId && FollowedQuest is var followed && followed != questId
        && (followed == chosen || LeadsToNpc(chosen))
        && GetQuestState(chosen) is Running or CanBeHandedIn && GetTaskStatus(chosen) is TaskStatus.Normal or TaskStatus.None;

    /// <summary>True if the quest doesn't ask for these monsters any more, and the hero may continue it.</summary>
    internal bool NoLongerNeeds(int prey) => !IsDungeon() && ContinuesAutomatically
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
        int ownQuest = LeadsToNpc(ChosenQuest) ? ChosenQuest : followed;
        if (quests.Length == 0) Control.PauseQuests();
        else if (!Control.AreQuestsPaused && !quests.Contains(followed) && (quests[0] != currentMission || ownQuest != ChosenQuest))
        {
            ChosenQuest = ownQuest;
            LocalSave.SetInt(FollowedKey, quests[0]);
        }
    }

    static bool LeadsTo(MissionDetailDates task, int npcId) => TASKINFOConfig.Get(task.InforList) is { } text
        && TaskAllocation.Instance.GetTaskInfo(text.show_writing, task.ID).Contains($"movenpc={npcId}");

    /// <summary>True if an idle hero may continue his quest now.</summary>
    public bool IsTaskMove() => IsMainInterfaceFree && ContinuesAutomatically && !IsWaitingForAnswer;

    /// <summary>True if only the main interface is open and no other window is loading.</summary>
    internal static bool IsMainInterfaceFree =>
        Windows.IsOpen<MainInterfaceWin>() && !Windows.ExistAnyFullScreenOrMaskWin() && !Windows.asyncLoad.busy;

    /// <summary>True if no dialogue is open.</summary>
    public static bool IsOPenAutoResolve() =>
        !Windows.IsOpen<TaskBoxBGMWin>() && !Windows.IsOpen<DefaultDialogueBoxWin>() && !Windows.IsOpen<DialogueDuidanceWin>();

    public void AutotaskingPrecedence(bool isStart, int questId)
    {
        if (isStart && Autotasking(questId) is not 0 and var next) AutomaticTripToTask(next);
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

    /// <summary>
    /// The quest goes on. If Auto is on and the player hasn't sent the hero elsewhere, he sets out as soon as nothing hinders him, also after a
    /// dungeon. The server sends all quests again at each new level, so he may already be on his way.
    /// </summary>
    public void AutomaticTripToTask(int questId)
    {
        if (!Control.IsAutoOn && !IsGatheringChosen(questId) || Control.AreQuestsPaused || HasPlayerChosenOther(questId) || IsFightingBoss
            || !IsOpen(questId) || GetTaskStatus(questId) > TaskStatus.Normal || IsChoice(questId) || !IsOnQuestMap && !IsDungeon()
            || IsOnTheWay(questId)) return;
        // The player first sees his new reward or level.
        Control.Follow(questId, MainTaskDic.ContainsKey(questId) && taskWait.wait ? mainTaskAutoWaitTime
            : BountyDic.ContainsKey(questId) || FairyAuDic.ContainsKey(questId) ? RingSeconds
            : PlayerActivity.SecondsSinceFight < DropSeconds ? DropSeconds : SetOutSeconds);
    }

    bool IsOnTheWay(int questId) =>
        questId == FollowedQuest && Control.Order is { Npc: not 0 and var goal } && LeadsTo(allMissionDict[questId], goal);

    bool IsOpen(int questId) => MainTaskDic.TryGetValue(questId, out var task) ? task.MissionState is Running or CanBeHandedIn
        : BountyDic.TryGetValue(questId, out task) ? task.MissionState != Done && !BountyMotionBool
        : FairyAuDic.TryGetValue(questId, out task) ? task.MissionState != Done && !FairyAuBool
        : SideQuestsDic.TryGetValue(questId, out task) && task.MissionState is Running or CanBeHandedIn;

    /// <summary>True if quests that go on may lead the hero away from this map.</summary>
    bool IsOnQuestMap => allowAutoTaskMapIds.Contains((int)PlayerDatas.Instance.baseData.MapID);

    /// <summary>For scripts.</summary>
    [PublicApi] public IEnumerator WaitForSkillFinished(int questId)
    {
        Control.Follow(questId, SetOutSeconds);
        yield break;
    }

    /// <summary>Lets the hero walk to a drop. Returns false if there is none for him.</summary>
    internal static bool TryPickUpDrop(GA_Hero hero)
    {
        const int guardSlot = 14;
        const float maxDistance = 0.5f;
        int slot = EquipSet.ClientPlaceToServerPlace(new(0, guardSlot));
        if (PackModel.Instance.GetItemByIndex(PackType.Equip, slot) is { } guard && GeneralDefine.GuardianPickUpID.Contains((int)guard.itemId))
            return false;
        if (DropItemManager.StopMissionPickup || !DropItemManager.HandupTryGetHeroItem(out var drop)) return false;
        if (StatusMgr.Instance.CanMove(hero.ServerInstID)) drop.NoteWait(hero);
        if (MathUtility.DistanceSqrtXZ(hero.Pos, drop.dropItem.Place) > maxDistance && hero.State != E_ActorState.AutoRun)
            hero.MoveToPosition(drop.dropItem.Place, 0, false);
        return true;
    }

    /// <summary>True if the player sees more than the main interface, or if a new treasure or a hidden quest is shown.</summary>
    internal static bool IsStoryCovered =>
        !IsMainInterfaceFree || IsDisturbed || Windows.IsOpen<MysteriousMissionWin>() || Windows.IsOpen("VipExperienceWin");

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
