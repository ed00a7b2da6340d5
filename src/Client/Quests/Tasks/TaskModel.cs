using System.Diagnostics.CodeAnalysis;

namespace Vexal.UI;

/// <summary>A quest of the hero, as the server last told it.</summary>
public partial class MissionDetailDates
{
    public DateTime Time;
    public int ID;
    /// <summary>0 can be taken, 1 runs, 2 can be handed in, 3 done.</summary>
    public int MissionState;
    public int descIndex;
    /// <summary>Keys of the quest texts.</summary>
    public string Name = "", Desclist = "", InforList = "";
    /// <summary>None where the hero's job gets nothing.</summary>
    public string? RewardList;
    public int Type, NPC_ID, LV, ColorLV;
    public List<TsakLight> LightList = [];
}

/// <summary>
/// All quests of the hero with the values that the server keeps for them. The other files of this class: the kinds of quests and their rules
/// (Kinds), quests in rings (Rings), talks with NPCs (Talk), quest texts (Texts), trips to a quest's goal (Travel), server values (Values).
/// </summary>
public partial class TaskModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int Offered = 0, Runs = 1, CanBeHandedIn = 2, Done = 3;
    /// <summary>The offers of rings: they are no work of their own.</summary>
    const int OfferOfRing = 2000, OfferOfGuild = 3000;
    /// <summary>Seconds.</summary>
    const int NeedTime = 10;

    public readonly Dictionary<int, MissionDetailDates> allMissionDict = [];

    /// <summary>A quest is new, or was taken: its id, state and step.</summary>
    public static event Action<int, int, int>? Event_TaskToAdd;
    public static event Action<int>? Event_TaskRefreshes, Event_TaskToDelete, CompletionOfTaskEvent;
    /// <summary>A quest is new, or came to another step.</summary>
    public event Action<int>? taskDescriptionRefresh;

    /// <summary>The quest of the story that the hero is at, and its state.</summary>
    public int currentMission { get; private set; }
    public int currentMissionState { get; private set; }
    /// <summary>Id of the quest that the quest list marks as current.</summary>
    public int GetNowTaskID { get; set; }
    /// <summary>Id of the quest of which the server last sent a state.</summary>
    public int TaskupToDate { get; set; }
    /// <summary>A quest was completed in the last ten seconds, and no window has shown that yet.</summary>
    public bool TaskOverBool { get; set; }
    /// <summary>For ten seconds the hero has neither killed nor gathered anything for a quest.</summary>
    public bool IsGetOnBool { get; private set; }
    public readonly TaskWait taskWait = new();

    /// <summary>The login is complete: quests that change from now on may set the hero in motion.</summary>
    bool isServerPrepare;
    /// <summary>For how many seconds <see cref="TaskOverBool"/> has been set.</summary>
    int Times;

    public override void Init()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        NPCInteractProcessor.s_NpcInteractEvent += NpcInterac;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpened;
        ReadRules();
    }

    public override void UnInit()
    {
        if (StageLoad.IsValid()) StageLoad.Instance.onStageLoadFinish -= OnStageLoadFinish;
        NPCInteractProcessor.s_NpcInteractEvent -= NpcInterac;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpened;
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var quests in (Dictionary<int, MissionDetailDates>[])[allMissionDict, MainTaskDic, SideQuestsDic, BountyDic, FairyAuDic, SpecialTask]) quests.Clear();
        _DicTaskInformation.Clear();
        ReplaceDic.Clear();
        AwardRecordDic.Clear();
        NPCShowDic.Clear();
        m_ShowNpcCache.Clear();
        (_conversation, _conversationA, _bool) = ("", "", false);
        _TaskNow = BountyRewardsNumber = OnFairyAuNumber = NPCid = retainTaskID = CacheNpcID = 0;
        // The last hero's quests don't concern this one.
        currentMission = currentMissionState = GetNowTaskID = TaskupToDate = 0;
        BountyMotionBool = FairyAuBool = isServerPrepare = false;
    }

    public void OnPlayerLoginOk()
    {
        GlobalTimeEvent.Instance.secondEvent -= OnSecond;
        GlobalTimeEvent.Instance.secondEvent += OnSecond;
        TaskAllocation.Instance.TaskTime = TimeUtility.ServerNow;
        (isServerPrepare, TaskOverBool) = (true, false);
        Control.OnLogin();
    }

    void OnSecond()
    {
        IsGetOnBool = (Clocks.Device - dateTimeA).TotalSeconds >= NeedTime;
        if (!TaskOverBool) Times = 0;
        else if (++Times >= NeedTime) TaskOverBool = false;
    }

    public bool TryGetTaskData(int id, [NotNullWhen(true)] out MissionDetailDates? task) => allMissionDict.TryGetValue(id, out task);
    /// <summary>-1 for one that the hero does not have.</summary>
    public int GetQuestState(int id) => TryGetTaskData(id, out var task) ? task.MissionState : -1;
    public int SideQuestState(int id) => GetQuestState(id);

    /// <summary>The server says where a quest stands.</summary>
    public void RefreshMissionState(int id, int state, int index)
    {
        if (id is not (OfferOfRing or OfferOfGuild) && state != Done && isServerPrepare) TaskupToDate = id;
        if (PyTaskConfig.Get(id) is not { } row) return;
        if (IsMainTaskType(row.type) && state is Runs or CanBeHandedIn) (currentMission, currentMissionState) = (id, state);
        if (row.type is 12 or 14 && TaskAllocation.Instance.FairyAuAllNumber() >= FairyAuTaskCount_Day)
        {
            // For today the guild has no more work.
            Signals.RaiseEach(Event_FairyAuTask);
            return;
        }
        if (TryGetTaskData(id, out var task)) Change(task, state, index);
        else Add(row, state, index);
        TaskClassification(id, state);
        IsShowNpC(1);
        IsShowNpC(id);
        if (isServerPrepare)
        {
            AutotaskingPrecedence(true, id);
            TaskTerminationToHangUp(id, state);
        }
        foreach (var (npc, sign) in allMissionDict.GetValueOrDefault(id)?.LightList.ToArray() ?? []) Signals.RaiseEach(Event_TaskResponse, npc, sign, null);
    }

    void Change(MissionDetailDates task, int state, int index)
    {
        var (stateBefore, indexBefore) = (task.MissionState, task.descIndex);
        if (state == Done && stateBefore != Done && isServerPrepare)
        {
            TaskOverBool = true;
            taskWait.Push(TaskWaitType.TaskComplete);
            Signals.RaiseEach(CompletionOfTaskEvent, task.ID);
        }
        (task.Time, task.MissionState, task.descIndex) = (Clocks.Device, state, index);
        Describe(task);
        if (stateBefore == Offered && state is Runs or CanBeHandedIn) Signals.RaiseEach(Event_TaskToAdd, task.ID, state, index);
        else Signals.RaiseEach(Event_TaskRefreshes, task.ID);
        if (index != indexBefore) Signals.RaiseEach(taskDescriptionRefresh, task.ID);
    }

    void Add(PyTaskConfig row, int state, int index)
    {
        int id = Numbers.ReadOr<int>(row.id);
        var task = new MissionDetailDates
        {
            Time = Clocks.Device, ID = id, Name = row.name, Type = row.type, NPC_ID = row.npcId, LV = row.lv, ColorLV = row.colorLV, MissionState = state, descIndex = index,
        };
        Describe(task);
        // The story goes before everything that comes beside it.
        bool keeps = !IsMainTaskType(task.Type) && TryGetTaskData(GetNowTaskID, out var now) && IsMainTaskType(now.Type) && now.MissionState != Done;
        if (!keeps || isServerPrepare && PriorityTaskChainContains(id)) GetNowTaskID = id;
        allMissionDict[id] = task;
        Signals.RaiseEach(taskDescriptionRefresh, id);
        Signals.RaiseEach(Event_TaskToAdd, id, state, index);
    }

    /// <summary>What the server said about the quest's texts stays: the quest may come again.</summary>
    public void DelMission(int id)
    {
        if (allMissionDict.Remove(id, out var gone)) _DicTaskInformation.Remove(id);
        if (!MainTaskDic.Remove(id) && !SideQuestsDic.Remove(id))
        {
            if (BountyDic.Remove(id)) Signals.RaiseEach(Event_nBounty);
            else if (!SpecialTask.Remove(id) && FairyAuDic.Remove(id)) Signals.RaiseEach(Event_FairyAuTask);
        }
        // Over the heads of those who had to do with it, the signs of other quests are left.
        foreach (var (npc, _) in gone?.LightList ?? []) Signals.RaiseEach(Event_TaskResponse, npc, StatusLightQuery(npc), null);
        Signals.RaiseEach(Event_TaskToDelete, id);
    }

    public enum TaskWaitType { TaskComplete, LevelUp, TreasureProgress, BetterEquip }

    /// <summary>The hero looks at what he has just got before he goes on.</summary>
    public sealed class TaskWait
    {
        readonly float[] times = [.. Enum.GetValues<TaskWaitType>().Select(static _ => float.NegativeInfinity)];

        public void Push(TaskWaitType type) => times[(int)type] = Clocks.Real;
        public bool wait => Array.Exists(times, static time => Clocks.Real - time < 1);
    }
}
