using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>A quest of the hero, with the state that the server last sent.</summary>
public partial class MissionDetailDates
{
    public DateTime Time;
    public int ID;
    /// <summary>0 can be accepted, 1 running, 2 can be handed in, 3 done.</summary>
    public int MissionState;
    public int descIndex;
    /// <summary>Keys of the quest texts.</summary>
    public string Name = "", Desclist = "", InforList = "";
    /// <summary>Null if there is no reward for the hero's job.</summary>
    public string? RewardList;
    public int Type, NPC_ID, LV, ColorLV;
    public List<TsakLight> LightList = [];
}

/// <summary>
/// All quests of the hero with the server's values for them. The other files of this class: types of quests and their rules (Kinds), rings of
/// quests (Rings), dialogues (Talk), quest texts (Texts), trips to the goal (Travel), server values (Values).
/// </summary>
public partial class TaskModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Offered = 0, Running = 1, CanBeHandedIn = 2, Done = 3;
    /// <summary>Ids of the offers that start a ring. They are not quests of their own.</summary>
    const int BountyOffer = 2000, GuildQuestOffer = 3000;
    /// <summary>Seconds for which the two flags below are kept.</summary>
    const int NeedTime = 10;

    public readonly Dictionary<int, MissionDetailDates> allMissionDict = [];

    /// <summary>A quest was added or accepted. Passes its id, state and step.</summary>
    public static event Action<int, int, int>? Event_TaskToAdd;
    public static event Action<int>? Event_TaskRefreshes, Event_TaskToDelete, CompletionOfTaskEvent;
    /// <summary>A quest was added, or has reached another step.</summary>
    public event Action<int>? taskDescriptionRefresh;

    /// <summary>The current main quest and its state.</summary>
    public int currentMission { get; private set; }
    public int currentMissionState { get; private set; }
    /// <summary>Id of the quest that the quest list marks as current: the one that the hero follows, or a new one.</summary>
    public int GetNowTaskID { get; set; }
    /// <summary>Id of the quest whose state the server last sent.</summary>
    public int TaskupToDate { get; set; }
    /// <summary>True if a quest was completed in the last ten seconds and no window has shown it yet.</summary>
    public bool TaskOverBool { get; set; }
    /// <summary>True if the hero has not killed or gathered anything for a quest for ten seconds.</summary>
    public bool IsGetOnBool { get; private set; }
    public readonly TaskWait taskWait = new();

    /// <summary>True once the login is complete. From then on changed quests can start a trip.</summary>
    bool isServerPrepare;
    /// <summary>Seconds since <see cref="TaskOverBool"/> was set.</summary>
    int Times;

    public override void Init()
    {
        NPCInteractProcessor.s_NpcInteractEvent += NpcInterac;
        PrepareHandler.Instance.OnPrepareEnd += OnPrepareEnd;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpened;
        ReadRules();
    }

    public override void UnInit()
    {
        NPCInteractProcessor.s_NpcInteractEvent -= NpcInterac;
        PrepareHandler.Instance.OnPrepareEnd -= OnPrepareEnd;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpened;
    }

    public void OnBeforePlayerDataInitialize()
    {
        Control.OnBeforeLogin();
        foreach (var quests in (Dictionary<int, MissionDetailDates>[])[allMissionDict, MainTaskDic, SideQuestsDic, BountyDic, FairyAuDic,
            SpecialTask]) quests.Clear();
        _DicTaskInformation.Clear();
        ReplaceDic.Clear();
        AwardRecordDic.Clear();
        NPCShowDic.Clear();
        m_ShowNpcCache.Clear();
        (_conversation, _conversationA, _bool) = ("", "", false);
        _TaskNow = BountyRewardsNumber = OnFairyAuNumber = NPCid = CacheNpcID = 0;
        // Clears the quests of the previous hero.
        currentMission = currentMissionState = GetNowTaskID = TaskupToDate = 0;
        BountyMotionBool = FairyAuBool = isServerPrepare = false;
    }

    public void OnPlayerLoginOk()
    {
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        TaskAllocation.Instance.TaskTime = TimeUtility.ServerNow;
        (isServerPrepare, TaskOverBool) = (true, false);
        if (Control.OnLogin()) (ChosenQuest, m_AskedStep, m_MustRepeatTalk) = (0, "", false);
        RepeatLostAnswer();
    }

    void OnSecond()
    {
        IsGetOnBool = (Clocks.Now - dateTimeA).TotalSeconds >= NeedTime;
        if (!TaskOverBool) Times = 0;
        else if (++Times >= NeedTime) TaskOverBool = false;
    }

    public bool TryGetTaskData(int id, [NotNullWhen(true)] out MissionDetailDates? task) => allMissionDict.TryGetValue(id, out task);
    /// <summary>-1 if the hero doesn't have the quest.</summary>
    public int GetQuestState(int id) => TryGetTaskData(id, out var task) ? task.MissionState : -1;
    public int SideQuestState(int id) => GetQuestState(id);
    internal bool IsInProgress(int id) => GetQuestState(id) is Running or CanBeHandedIn;

    /// <summary>Applies the quest state that the server has sent.</summary>
    public void RefreshMissionState(int id, int state, int index)
    {
        if (id is not (BountyOffer or GuildQuestOffer) && state != Done && isServerPrepare) TaskupToDate = id;
        if (PyTaskConfig.Get(id) is not { } row) return;
        if (IsMainTaskType(row.type) && state is Running or CanBeHandedIn) (currentMission, currentMissionState) = (id, state);
        if (row.type is QuestKinds.GuildQuest or QuestKinds.GuildQuestOffer && TaskAllocation.Instance.FairyAuAllNumber() >= FairyAuTaskCount_Day)
        {
            // The guild has no more quests today.
            Signals.RaiseEach(Event_FairyAuTask);
            return;
        }
        var npcs = GetMarkedNpcs(id);
        if (TryGetTaskData(id, out var task)) UpdateQuest(task, state, index);
        else AddQuest(row, state, index);
        TaskClassification(id, state);
        IsShowNpC(1);
        IsShowNpC(id);
        if (isServerPrepare)
        {
            ChooseNextOfRing(id, state);
            AutotaskingPrecedence(true, id);
            TaskTerminationToHangUp(id, state);
        }
        // NPCs of the last step lose their signs.
        UpdateSigns(npcs.Union(GetMarkedNpcs(id)));
    }

    /// <summary>NPCs with a sign for this quest.</summary>
    int[] GetMarkedNpcs(int quest) => [.. allMissionDict.GetValueOrDefault(quest)?.LightList.Select(static light => light.NpcId) ?? []];

    /// <summary>Updates the signs over these NPCs, which may also have signs of other quests.</summary>
    void UpdateSigns(IEnumerable<int> npcs)
    {
        foreach (int npc in npcs.ToArray()) Signals.RaiseEach(Event_TaskResponse, npc, StatusLightQuery(npc), null);
    }

    void UpdateQuest(MissionDetailDates task, int state, int index)
    {
        var (stateBefore, indexBefore) = (task.MissionState, task.descIndex);
        if (state == Done && stateBefore != Done && isServerPrepare)
        {
            TaskOverBool = true;
            taskWait.Push(TaskWaitType.TaskComplete);
            Signals.RaiseEach(CompletionOfTaskEvent, task.ID);
        }
        (task.Time, task.MissionState, task.descIndex) = (Clocks.Now, state, index);
        UpdateTexts(task);
        if (stateBefore == Offered && state is Running or CanBeHandedIn) Signals.RaiseEach(Event_TaskToAdd, task.ID, state, index);
        else Signals.RaiseEach(Event_TaskRefreshes, task.ID);
        if (index != indexBefore) Signals.RaiseEach(taskDescriptionRefresh, task.ID);
    }

    void AddQuest(PyTaskConfig row, int state, int index)
    {
        int id = Numbers.ReadOr<int>(row.id);
        var task = new MissionDetailDates
        {
            Time = Clocks.Now, ID = id, Name = row.name, Type = row.type, NPC_ID = row.npcId, LV = row.lv, ColorLV = row.colorLV,
            MissionState = state, descIndex = index,
        };
        UpdateTexts(task);
        // The main quest stays marked when a side quest is added, and so does the quest that the player has selected.
        bool keepsMark = !IsMainTaskType(task.Type) && TryGetTaskData(GetNowTaskID, out var now) && IsMainTaskType(now.Type)
            && now.MissionState != Done || HasPlayerChosenOther(id);
        if (!keepsMark || isServerPrepare && PriorityTaskChainContains(id)) GetNowTaskID = id;
        allMissionDict[id] = task;
        Signals.RaiseEach(taskDescriptionRefresh, id);
        Signals.RaiseEach(Event_TaskToAdd, id, state, index);
    }

    /// <summary>The server's values for the texts are kept, because the quest may return.</summary>
    public void DelMission(int id)
    {
        var npcs = GetMarkedNpcs(id);
        if (allMissionDict.Remove(id)) _DicTaskInformation.Remove(id);
        if (!MainTaskDic.Remove(id) && !SideQuestsDic.Remove(id))
        {
            if (BountyDic.Remove(id)) Signals.RaiseEach(Event_nBounty);
            else if (!SpecialTask.Remove(id) && FairyAuDic.Remove(id)) Signals.RaiseEach(Event_FairyAuTask);
        }
        UpdateSigns(npcs);
        Signals.RaiseEach(Event_TaskToDelete, id);
    }

    public enum TaskWaitType { TaskComplete, LevelUp, TreasureProgress, BetterEquip }

    /// <summary>Short pauses before the hero continues a quest, so that the player can see a reward or a level-up.</summary>
    public sealed class TaskWait
    {
        readonly float[] times = [.. Enum.GetValues<TaskWaitType>().Select(static _ => float.NegativeInfinity)];

        public void Push(TaskWaitType type) => times[(int)type] = Clocks.Real;
        public bool wait => Array.Exists(times, static time => Clocks.Real - time < 1);
    }
}
