using System.Collections;

namespace Vexal.UI;

/// <summary>The quest list on the main interface, with the main quest first. It decides which row shows which quest.</summary>
public partial class TaskListTip : Component, IMainInterfacePart
{
    const int CanBeHandedInState = 2, Done = 3, MaxRows = 12;
    /// <summary>Height of the visible part of the list, and the space between two rows.</summary>
    internal const float VisibleHeight = 196;
    const float RowSpacing = 2;
    /// <summary>NPC id of the letterbox in the village, to which the button leads if the hero has no quests.</summary>
    const int LetterboxNpcId = 12015;
    const float AddDelay = 0.3f;

    public float m_SizeHeight = 72;
    ScrollArea m_ScrollRect;
    UIRect Content;
    PressButton m_Letters;
    TreasureCollectBriefInfoBehaviour m_HumanTreasure;

    readonly List<int> _list = [], ListSort = [], ListSort1 = [];
    List<TaskType> rows = [];

    static TaskModel Tasks => TaskModel.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;
    static ReikiRootModel Roots => ReikiRootModel.Instance;
    /// <summary>True if the list may scroll to a changed quest. During a guide, or while a new treasure is shown, it stays where it is.</summary>
    static bool CanScroll => !NewBieCenter.Instance.inGuiding && !Treasures.newGotShowing;
    static bool IsRingOffer(int quest) => quest is 2000 or 3000;

    public void Init()
    {
        // Init is called before the list is first enabled, so the rows may not have been read yet.
        if (rows.Count == 0) rows = Content.Owner.FindAllBelow<TaskType>(inactiveToo: true);
        if (ListSort.Count == 0) ReadTypes(ListSort, FuncConfigConfig.Get("TaskSortType")?.Numerical1);
        if (ListSort1.Count == 0) ReadTypes(ListSort1, FuncConfigConfig.Get("TaskSortType")?.Numerical2);
        m_Letters.SetListener(static () => MapTransferUtility.Instance.MoveToNPC(LetterboxNpcId, 0, false));
        TaskModel.Event_TaskToAdd += OnQuestAdded;
        TaskModel.Event_TaskRefreshes += OnQuestRefreshed;
        TaskModel.Event_TaskToDelete += OnQuestDeleted;
        TaskModel.Event_TaskInformation += OnQuestValuesChanged;
        TaskModel.CardLevelChange += OnQuestLevelChanged;
        Treasures.collectingTreasureChangeEvent += OnTreasureChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnTreasureChanged;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroValueChanged;
        Roots.onReikiRootPointRefresh += OnFightPowerChanged;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        TaskFeedbackFuncWin.onSelectTask += TaskJump;
        DisplayTreasure();
        TaskScheduling();
        Selected();
        TheTaskToGenerate();
        TaskJump();

        static void ReadTypes(List<int> list, string? types) => list.AddRange(ConfigParse.GetMultipleStr<int>(types) ?? []);
    }

    public void UnInit()
    {
        m_HumanTreasure?.Dispose();
        TaskModel.Event_TaskToAdd -= OnQuestAdded;
        TaskModel.Event_TaskRefreshes -= OnQuestRefreshed;
        TaskModel.Event_TaskToDelete -= OnQuestDeleted;
        TaskModel.Event_TaskInformation -= OnQuestValuesChanged;
        TaskModel.CardLevelChange -= OnQuestLevelChanged;
        Treasures.collectingTreasureChangeEvent -= OnTreasureChanged;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnTreasureChanged;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroValueChanged;
        Roots.onReikiRootPointRefresh -= OnFightPowerChanged;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
        TaskFeedbackFuncWin.onSelectTask -= TaskJump;
        StopRoutines();
    }

    /// <summary>Order: main quest, quests that can be handed in, then by type, level and colour.</summary>
    void TaskScheduling()
    {
        var types = Tasks.SideQuestsDic.Keys.Any(static quest => Tasks.GetTaskStatus(quest) == TaskModel.TaskStatus.CardLevel) ? ListSort1 : ListSort;
        _list.Clear();
        _list.AddRange(Tasks.allMissionDict.Values.Where(static quest => quest.MissionState is not (0 or Done)
                && quest.Type is not (QuestKinds.BountyOffer or QuestKinds.GuildQuestOffer or 16))
            .OrderBy(static quest => quest.Type != 0).ThenBy(static quest => quest.MissionState != CanBeHandedInState)
            .ThenBy(quest => types.IndexOf(quest.Type))
            .ThenByDescending(static quest => quest.LV).ThenBy(static quest => quest.ColorLV).Select(static quest => quest.ID));
    }

    /// <summary>If the current quest needs a higher level, the next one that doesn't becomes current.</summary>
    void Selected()
    {
        if (!IsBlockedByLevel(Tasks.GetNowTaskID)) return;
        bool isMainQuest = TaskListConfig.Has(Tasks.GetNowTaskID);
        if (_list.Find(quest => !IsBlockedByLevel(quest) && !(isMainQuest && TaskListConfig.Has(quest))) is not 0 and var next)
            Tasks.GetNowTaskID = next;

        static bool IsBlockedByLevel(int quest) => Tasks.GetTaskStatus(quest) == TaskModel.TaskStatus.CardLevel;
    }

    void TheTaskToGenerate()
    {
        foreach (var row in rows) HideRow(row);
        TaskAddAndDelete();
    }

    void TaskAddAndDelete()
    {
        rows.Sort(static (one, other) => one.At.Order.CompareTo(other.At.Order));
        for (int i = 0; i < rows.Count; i++) if (i < _list.Count) ShowQuest(rows[i], _list[i]); else HideRow(rows[i]);
        SetLength();
    }

    static void ShowQuest(TaskType row, int quest)
    {
        row.TaskID = quest;
        row.SetTaskCellName(quest);
        row.IsMysteriousTask();
        row.Owner.Active = true;
        row.Get<FlyingShoesTask>()?.FlyingShoes_Task(quest);
    }

    static void HideRow(TaskType row)
    {
        row.TaskID = 0;
        row.ClearTaskName();
        row.Owner.Active = false;
    }

    void ChangeSort()
    {
        for (int i = 0; i < _list.Count; i++) if (rows.Find(row => row.TaskID == _list[i]) is { } row) row.At.Order = i;
    }

    internal float ShownHeight => Math.Clamp(Content.Height, m_SizeHeight, VisibleHeight);

    void SetLength()
    {
        Content.Height = m_SizeHeight * Math.Min(_list.Count, MaxRows);
        // Below the last quest the player clicks on the ground.
        m_ScrollRect.Owner.GetOrAdd<UIRect>().Height = ShownHeight;
        m_Letters.SetActive(_list.Count == 0);
    }

    void TaskJump() => TaskJump(0);

    /// <param name="quest">0 for the quest that the server last updated.</param>
    void TaskJump(int quest)
    {
        int at = _list.IndexOf(quest != 0 ? quest : Tasks.TaskupToDate);
        if (quest == 0) Tasks.TaskupToDate = Tasks.GetNowTaskID;
        int left = Math.Min(_list.Count, MaxRows) - at;
        m_ScrollRect.VerticalPosition = at > 0 && _list.Count > 2
            ? Math.Clamp((m_SizeHeight * left + RowSpacing * left - RowSpacing - VisibleHeight) / (Content.Height - VisibleHeight), 0, 1) : 1;
    }

    /// <summary>The demon ground counts as an open map, because the hero can leave it at any time.</summary>
    static bool IsDungeon() =>
        PlayerDatas.Instance.baseData.MapID is not MapIds.DemonGround and var map && MapConfig.Get((int)map) is { MapFBType: not 0 };

    void OnQuestAdded(int quest, int state, int step) { if (!IsRingOffer(quest) && state is not (0 or Done) && Owner.IsActiveInTree) StartRoutine(AddAfterDelay(quest)); }

    IEnumerator AddAfterDelay(int quest)
    {
        yield return Waits.Seconds(AddDelay);
        TaskScheduling();
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>() || IsDungeon() || quest == 1 || !_list.Contains(quest)) yield break;
        Selected();
        TaskAddAndDelete();
        if (CanScroll) TaskJump(Tasks.GetNowTaskID);
    }

    void OnQuestRefreshed(int quest)
    {
        if (IsRingOffer(quest)) return;
        TaskScheduling();
        if (!_list.Contains(quest) || _list.Exists(static one => Tasks.SideQuestState(one) == CanBeHandedInState)) { TheTaskToGenerate(); return; }
        Refresh(row => row.TaskID == quest);
        SetLength();
        if (CanScroll) TaskJump();
    }

    void OnQuestDeleted(int quest)
    {
        TaskScheduling();
        if (WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !IsDungeon()
            && rows.Find(row => row.TaskID == quest && row.Owner.Active) is { } removedRow)
        {
            HideRow(removedRow);
            removedRow.At.MoveLast();
            SetLength();
        }
        TaskJump();
    }

    void OnQuestValuesChanged(int quest, Dictionary<int, Dictionary<string, string>> values) => Refresh(row => row.TaskID == quest);

    void OnQuestLevelChanged(int quest)
    {
        if (!Tasks.TryGetTaskData(quest, out var task) || task.Type != 3) return;
        TaskScheduling();
        ChangeSort();
        TaskJump(quest);
    }

    /// <summary>Some quest texts show in red or green whether the hero's fight power is high enough.</summary>
    void OnHeroValueChanged(PlayerDataType type) { if (type == PlayerDataType.FightPower) OnFightPowerChanged(); }
    void OnFightPowerChanged() => Refresh(static row => Tasks.allMissionDict.ContainsKey(row.TaskID));

    void Refresh(Predicate<TaskType> condition)
    {
        foreach (var row in rows)
        {
            if (!row.Owner.Active || !condition(row)) continue;
            if (row.m_TypeBool && row.Get<StoryMissions>() is { } mainQuestRow) mainQuestRow.FlyingShoes_Task(row.TaskID);
            else row.Get<FlyingShoesTask>()?.FlyingShoes_Task(row.TaskID);
        }
    }

    void OnTreasureChanged(int id) => DisplayTreasure();
    void OnWindowClosed(Window window) { if (window.Name == "TreasureNewGotWin") DisplayTreasure(); }

    void DisplayTreasure()
    {
        if (m_HumanTreasure is not { } panel) return;
        panel.Owner.Active = Treasures.newGotTreasureId != 102;
        if (panel.Owner.Active) panel.Display(); else panel.Dispose();
    }
}
