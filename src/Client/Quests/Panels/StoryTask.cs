using System.Collections;

namespace Vexal.UI;

/// <summary>Panel of the main quest, by chapters up to the current one. One chapter at a time is unfolded.</summary>
public partial class StoryTask : QuestPage
{
    const float NameWidth = 258, NameWidthBesideState = 178;

    ScrollerController _TaskRamusList;
    Label _Text_TaskName, _Text_Forward;
    Label m_Chapter;
    RichText _Text_TaskDescribe;
    PressButton _Btn_Forward;

    readonly Dictionary<int, string> chapterDic = [];
    List<TaskListConfig> configs = [];
    List<int> listTask = [];

    /// <summary>The current quest and chapter, and the nearest quest that the table lists.</summary>
    int mainTaskID, mainTaaskChapter = 1, closerTaskId;
    /// <summary>The selected chapter and quest. The chapter is 0 if all are folded.</summary>
    int MainTaaskChapterNow = 1, MainTaskIDNow;

    protected override int ShownQuest => MainTaskIDNow;

    protected override void OnCreated()
    {
        base.OnCreated();
        configs = TaskListConfig.GetValues();
        foreach (var row in configs) chapterDic.TryAdd(row.ChapterID, row.ChapterName);
        _TaskRamusList.OnRefreshCell += Fill;
        _Btn_Forward.AddListener(Forward);
    }

    void Forward()
    {
        if (MustLeaveBossMap()) return;
        if (Tasks.GetRequiredLevelText(MainTaskIDNow) is null) { GoToTarget(); return; }
        TaskWin.ReturnToMap();
        WindowCenter.Instance.Open<HoistingWin>();
    }

    protected override void ShowProgress()
    {
        _TaskRamusList.m_Scorller.RefreshVisible();
        // The row of the quest may be scrolled out of sight.
        if (MainTaskIDNow == mainTaskID) Information(mainTaskID);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Once the story is finished there is no current quest. Then all chapters are shown as done.
        mainTaskID = Tasks.MainTaskDic.Values.LastOrDefault(static task => task.MissionState != 3)?.ID ?? int.MaxValue;
        closerTaskId = GetCloserTask(mainTaskID);
        mainTaaskChapter = TaskListConfig.Get(closerTaskId)?.ChapterID ?? mainTaaskChapter;
        Unfold(mainTaaskChapter);
        MainTaskIDNow = closerTaskId;
        OnCreateGridLineCell();
        StartRoutine(nameof(Jump));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        StopRoutines();
    }

    IEnumerator Jump()
    {
        yield return null;
        int index = listTask.IndexOf(closerTaskId);
        _TaskRamusList.JumpIndex(index < 0 ? -1 : mainTaaskChapter + index);
    }

    static bool HasText(TaskListConfig row) => TASKINFOConfig.Has(row.TaskName);

    /// <summary>Some short main quests are not in the table. Returns the nearest one that is.</summary>
    int GetCloserTask(int quest)
    {
        if (TaskListConfig.Has(quest) || configs.Count == 0) return quest;
        int closest = configs[0].TaskID;
        foreach (var row in configs)
        {
            if (row.TaskID > quest || !HasText(row)) break;
            closest = row.TaskID;
        }
        return closest;
    }

    void Unfold(int chapter)
    {
        MainTaaskChapterNow = chapter;
        listTask = [.. configs.Where(row => row.ChapterID == chapter && row.TaskID <= mainTaskID && HasText(row)).Select(static row => row.TaskID)];
    }

    void OnCreateGridLineCell()
    {
        _TaskRamusList.Refresh();
        foreach (int chapter in chapterDic.Keys)
        {
            if (chapter > mainTaaskChapter) continue;
            _TaskRamusList.AddCell(ScrollerDataType.Header, chapter);
            if (chapter == MainTaaskChapterNow) foreach (int quest in listTask) _TaskRamusList.AddCell(ScrollerDataType.Normal, quest);
        }
        _TaskRamusList.Restart();
    }

    void Fill(ScrollerDataType type, CellView cell)
    {
        if (type == ScrollerDataType.Header) ShowChapter(cell.index, cell.Get<TaskTitleBtton>()!);
        else ShowQuest(cell.index, cell.Get<MainTaskButton>()!);
    }

    void ShowChapter(int chapter, TaskTitleBtton title)
    {
        title.PitchOnImage.Active = chapter == MainTaaskChapterNow;
        title.TitleName.Text = chapterDic[chapter];
        title.Count?.Text = chapter < mainTaaskChapter ? ""
            : $"{configs.Count(row => row.ChapterID == chapter && row.TaskID < mainTaskID)} / {configs.Count(row => row.ChapterID == chapter)}";
        title.TitleBtton.SetListener(() =>
        {
            Unfold(chapter == MainTaaskChapterNow ? 0 : chapter);
            OnCreateGridLineCell();
        });
    }

    void ShowQuest(int quest, MainTaskButton row)
    {
        bool isCurrent = quest == mainTaskID, isSelected = quest == MainTaskIDNow;
        row.Text_RamusName.Text = GetText(TaskListConfig.Get(quest)?.TaskName);
        row.Text_RamusState.Owner.Active = isCurrent;
        row.Text_RamusName.Rect.Width = isCurrent ? NameWidthBesideState : NameWidth;
        row.m_Img_Finish.Active = quest < mainTaskID;
        row.LightUpTheState.Active = isSelected;
        if (isCurrent) row.Text_RamusState.Text =
            Tasks.GetQuestState(quest) switch { 0 => Language.Get("Z1072"), 1 => Language.Get("Z1071"), 2 => Language.Get("Z1073"), _ => "" };
        row.MainTaskBtn.SetListener(() =>
        {
            MainTaskIDNow = quest;
            _TaskRamusList.m_Scorller.RefreshVisible();
        });
        if (!isSelected) return;
        _Btn_Forward.SetActive(isCurrent);
        m_Chapter?.Text = chapterDic.GetValueOrDefault(TaskListConfig.Get(quest)?.ChapterID ?? 0) ?? "";
        if (isCurrent) Information(quest); else MissionsTask(quest);
    }

    void Information(int quest)
    {
        if (!Tasks.TryGetTaskData(quest, out var task)) return;
        (_Text_TaskName.Text, _Text_TaskDescribe.Text) = (GetText(task.Name), GetText(task.Desclist));
        if (Tasks._DicTaskInformation.TryGetValue(quest, out var values)) _Text_TaskTarget.SetReplaceInfo(values);
        _Text_TaskTarget.Text = Tasks.GetRequiredLevelText(quest) ?? GetText(task.InforList);
        _Text_Forward.Text = task.MissionState switch { 0 => Language.Get("Z1075"), 1 => Language.Get("Z1074"), 2 => Language.Get("Z1076"), _ => "" };
        _Grid.Show(GetText(task.RewardList));
    }

    void MissionsTask(int quest)
    {
        if (TaskListConfig.Get(quest) is not { } row) return;
        (_Text_TaskName.Text, _Text_TaskDescribe.Text) = (GetText(row.TaskName), GetText(row.TaskDescribe));
        if (!TASKINFOConfig.Has(row.TaskTarget)) { DebugEx.LogErrorFormat("TASKINFO {0}", row.TaskTarget); return; }
        _Text_TaskTarget.Text = GetText(row.TaskTarget);
        _Grid.Show(GetText(row.GetRewards(PlayerDatas.Instance.baseData.Job)));
    }
}

/// <summary>A chapter in the list.</summary>
public partial class TaskTitleBtton : Component
{
    PressButton m_TitleBtton;
    Label m_TitleName;
    TreeObject m_PitchOnImage;
    Label m_Count;

    public PressButton TitleBtton { get => m_TitleBtton; set => m_TitleBtton = value; }
    public Label TitleName { get => m_TitleName; set => m_TitleName = value; }
    public TreeObject PitchOnImage { get => m_PitchOnImage; set => m_PitchOnImage = value; }
    /// <summary>Number of completed quests in the chapter.</summary>
    public Label? Count => m_Count;
}

/// <summary>A quest of a chapter.</summary>
public partial class MainTaskButton : Component
{
    public PressButton MainTaskBtn;
    public Picture? LightUpThe;
    public TreeObject LightUpTheState, m_Img_Finish;
    public Label Text_RamusName, Text_RamusState;
}
