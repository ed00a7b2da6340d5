using System.Collections;

namespace Vexal.UI;

/// <summary>The quest list on the main interface, with the main quest first. It decides which row shows which quest.</summary>
public partial class TaskListTip : Component, IMainInterfacePart
{
    const int CanBeHandedIn = 2, Done = 3, Most = 12;
    /// <summary>Height of the visible part of the list, and the space between two rows.</summary>
    internal const float Visible = 196;
    const float Between = 2;
    /// <summary>NPC id of the letterbox in the village, to which the button leads if the hero has no quests.</summary>
    const int LettersToNobody = 12015;
    const float Settles = 0.3f;

    public float m_SizeHeight = 72;
    ScrollArea m_ScrollRect;
    Box Content;
    PressButton m_Letters;
    TreasureCollectBriefInfoBehaviour m_HumanTreasure;

    readonly List<int> _list = [], ListSort = [], ListSort1 = [];
    List<TaskType> rows = [];

    static TaskModel Tasks => TaskModel.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;
    /// <summary>True if the list may scroll to a changed quest. During a guide, or while a new treasure is shown, it stays where it is.</summary>
    static bool IsLooking => !NewBieCenter.Instance.inGuiding && !Treasures.newGotShowing;
    static bool IsOffer(int quest) => quest is 2000 or 3000;

    public void Init()
    {
        // Init is called before the list is first enabled, so the rows may not have been read yet.
        if (rows.Count == 0) rows = Content.Owner.AllBelow<TaskType>(inactiveToo: true);
        if (ListSort.Count == 0) Read(ListSort, FuncConfigConfig.Get("TaskSortType")?.Numerical1);
        if (ListSort1.Count == 0) Read(ListSort1, FuncConfigConfig.Get("TaskSortType")?.Numerical2);
        m_Letters.SetListener(static () => MapTransferUtility.Instance.MoveToNPC(LettersToNobody, 0, false));
        TaskModel.Event_TaskToAdd += OnAdded;
        TaskModel.Event_TaskRefreshes += OnRefreshed;
        TaskModel.Event_TaskToDelete += OnDeleted;
        TaskModel.Event_TaskInformation += OnInformation;
        TaskModel.CardLevelChange += OnCardLevel;
        Treasures.collectingTreasureChangeEvent += OnTreasure;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnTreasure;
        PlayerDatas.Instance.playerDataRefreshEvent += OnStrength;
        Roots.onReikiRootPointRefresh += OnStrength;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        TaskFeedbackFuncWin.onSelectTask += TaskJump;
        DisplayTreasure();
        TaskScheduling();
        Selected();
        TheTaskToGenerate();
        TaskJump();

        static void Read(List<int> list, string? types) => list.AddRange(ConfigParse.GetMultipleStr<int>(types) ?? []);
    }

    public void UnInit()
    {
        m_HumanTreasure?.Dispose();
        TaskModel.Event_TaskToAdd -= OnAdded;
        TaskModel.Event_TaskRefreshes -= OnRefreshed;
        TaskModel.Event_TaskToDelete -= OnDeleted;
        TaskModel.Event_TaskInformation -= OnInformation;
        TaskModel.CardLevelChange -= OnCardLevel;
        Treasures.collectingTreasureChangeEvent -= OnTreasure;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnTreasure;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnStrength;
        Roots.onReikiRootPointRefresh -= OnStrength;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
        TaskFeedbackFuncWin.onSelectTask -= TaskJump;
        StopRoutines();
    }

    /// <summary>Order: main quest, quests that can be handed in, then by type, level and colour.</summary>
    void TaskScheduling()
    {
        var types = Tasks.SideQuestsDic.Keys.Any(static quest => Tasks.GetTaskStatus(quest) == TaskModel.TaskStatus.CardLevel) ? ListSort1 : ListSort;
        _list.Clear();
        _list.AddRange(Tasks.allMissionDict.Values.Where(static quest => quest.MissionState is not (0 or Done) && quest.Type is not (13 or 14 or 16))
            .OrderBy(static quest => quest.Type != 0).ThenBy(static quest => quest.MissionState != CanBeHandedIn).ThenBy(quest => types.IndexOf(quest.Type))
            .ThenByDescending(static quest => quest.LV).ThenBy(static quest => quest.ColorLV).Select(static quest => quest.ID));
    }

    /// <summary>If the current quest needs a higher level, the next one that doesn't becomes current.</summary>
    void Selected()
    {
        if (!IsHeldUp(Tasks.GetNowTaskID)) return;
        bool ofStory = TaskListConfig.Has(Tasks.GetNowTaskID);
        if (_list.Find(quest => !IsHeldUp(quest) && !(ofStory && TaskListConfig.Has(quest))) is not 0 and var next) Tasks.GetNowTaskID = next;

        static bool IsHeldUp(int quest) => Tasks.GetTaskStatus(quest) == TaskModel.TaskStatus.CardLevel;
    }

    void TheTaskToGenerate()
    {
        foreach (var row in rows) Free(row);
        TaskAddAndDelete();
    }

    void TaskAddAndDelete()
    {
        rows.Sort(static (one, other) => one.At.Order.CompareTo(other.At.Order));
        for (int i = 0; i < rows.Count; i++) if (i < _list.Count) Fill(rows[i], _list[i]); else Free(rows[i]);
        SetLength();
    }

    static void Fill(TaskType row, int quest)
    {
        row.TaskID = quest;
        row.SetTaskCellName(quest);
        row.IsMysteriousTask();
        row.Owner.Active = true;
        row.Get<FlyingShoesTask>()?.FlyingShoes_Task(quest);
    }

    static void Free(TaskType row)
    {
        row.TaskID = 0;
        row.ClearTaskName();
        row.Owner.Active = false;
    }

    void ChangeSort()
    {
        for (int i = 0; i < _list.Count; i++) if (rows.Find(row => row.TaskID == _list[i]) is { } row) row.At.Order = i;
    }

    internal float Shown => Math.Clamp(Content.Height, m_SizeHeight, Visible);

    void SetLength()
    {
        Content.Height = m_SizeHeight * Math.Min(_list.Count, Most);
        m_Letters.SetActive(_list.Count == 0);
    }

    void TaskJump() => TaskJump(0);

    /// <param name="quest">0 for the quest that the server last updated.</param>
    void TaskJump(int quest)
    {
        int at = _list.IndexOf(quest != 0 ? quest : Tasks.TaskupToDate);
        if (quest == 0) Tasks.TaskupToDate = Tasks.GetNowTaskID;
        int left = Math.Min(_list.Count, Most) - at;
        m_ScrollRect.VerticalPosition = at > 0 && _list.Count > 2
            ? Math.Clamp((m_SizeHeight * left + Between * left - Between - Visible) / (Content.Height - Visible), 0, 1) : 1;
    }

    /// <summary>The demon ground counts as an open map, because the hero can leave it at any time.</summary>
    static bool IsDungeon() => PlayerDatas.Instance.baseData.MapID is not MapIds.DemonGround and var map && MapConfig.Get((int)map) is { MapFBType: not 0 };

    void OnAdded(int quest, int state, int step) { if (!IsOffer(quest) && state is not (0 or Done) && Owner.ActiveInTree) StartRoutine(AddSoon(quest)); }

    IEnumerator AddSoon(int quest)
    {
        yield return Waits.Seconds(Settles);
        TaskScheduling();
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>() || IsDungeon() || quest == 1 || !_list.Contains(quest)) yield break;
        Selected();
        TaskAddAndDelete();
        if (IsLooking) TaskJump(Tasks.GetNowTaskID);
    }

    void OnRefreshed(int quest)
    {
        if (IsOffer(quest)) return;
        TaskScheduling();
        if (!_list.Contains(quest) || _list.Exists(static one => Tasks.SideQuestState(one) == CanBeHandedIn)) { TheTaskToGenerate(); return; }
        Refresh(row => row.TaskID == quest);
        SetLength();
        if (IsLooking) TaskJump();
    }

    void OnDeleted(int quest)
    {
        TaskScheduling();
        if (WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !IsDungeon() && rows.Find(row => row.TaskID == quest && row.Owner.Active) is { } gone)
        {
            Free(gone);
            gone.At.MoveLast();
            SetLength();
        }
        TaskJump();
    }

    void OnInformation(int quest, Dictionary<int, Dictionary<string, string>> values) => Refresh(row => row.TaskID == quest);

    void OnCardLevel(int quest)
    {
        if (!Tasks.TryGetTaskData(quest, out var task) || task.Type != 3) return;
        TaskScheduling();
        ChangeSort();
        TaskJump(quest);
    }

    /// <summary>Some quest texts show in red or green whether the hero's fight power is high enough.</summary>
    void OnStrength(PlayerDataType what) { if (what == PlayerDataType.FightPower) OnStrength(); }
    void OnStrength() => Refresh(static row => Tasks.allMissionDict.ContainsKey(row.TaskID));

    void Refresh(Predicate<TaskType> which)
    {
        foreach (var row in rows)
        {
            if (!row.Owner.Active || !which(row)) continue;
            if (row.m_TypeBool && row.Get<StoryMissions>() is { } ofStory) ofStory.FlyingShoes_Task(row.TaskID);
            else row.Get<FlyingShoesTask>()?.FlyingShoes_Task(row.TaskID);
        }
    }

    void OnTreasure(int any) => DisplayTreasure();
    void OnWindowClosed(Window window) { if (window.Name == "TreasureNewGotWin") DisplayTreasure(); }

    void DisplayTreasure()
    {
        if (m_HumanTreasure is not { } brief) return;
        brief.Owner.Active = Treasures.newGotTreasureId != 102;
        if (brief.Owner.Active) brief.Display(); else brief.Dispose();
    }
}
