namespace Vexal.UI;

/// <summary>A long talk of the story: line by line, now one speaks and now the other.</summary>
public partial class DialogueDuidanceWin : TalkWin
{
    const int LastStep = -5;

    /// <summary>What is said next, and for which quest. Who opens the window writes them first.</summary>
    public static int storyMissionId, taskId;
    /// <summary>Seconds until a line goes on by itself.</summary>
    public static int autoContinueSeconds { get; private set; }

    PressButton m_Skip, m_EmptyAccepter;
    TexturePicture m_RawNpc, m_RawPlayer;
    TreeObject m_ContainerNpc, m_ContainerPlayer;
    Label m_NpcName, m_NpcDialogue, m_PlayerName, m_PlayerDialogue, m_Remind;
    RewardCells m_NpcReward, m_PlayerReward;

    int taskIndex;
    float timer;

    static PlayerMainDate Shared => ModelCenter.Instance.GetModel<PlayerMainDate>();
    static StoryMissionsConfig? Story => StoryMissionsConfig.Get(storyMissionId);

    protected override void BindController() => autoContinueSeconds = Numbers.ReadOr<int>(FuncConfigConfig.Get("TaskContinue")?.Numerical2 ?? "");

    protected override void AddListeners()
    {
        m_EmptyAccepter.AddListener(EmptyAccepter);
        m_Skip.AddListener(OnSkip);
    }

    protected override void OnPreOpen()
    {
        taskIndex = 0;
        Windows.Close("DungeonFightWin");
        Windows.Close("DungeonMissionDetailsWin");
        DisplayDialogue();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnAfterClose()
    {
        if (MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) Windows.Open("DungeonFightWin");
        if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>();
    }

    void DisplayTimer() => m_Remind.Text = Language.Get("TaskContinueCount", Math.Max(0, autoContinueSeconds - (int)timer));

    void DisplayDialogue()
    {
        timer = 0;
        DisplayTimer();
        if (Story is not { } story || taskIndex >= story.Speaker1.Length) return;
        bool hero = story.Speaker1[taskIndex] == 0;
        if (taskIndex < story.TaskMusic.Length) Speak(story.TaskMusic[taskIndex]);
        (m_ContainerNpc.Active, m_ContainerPlayer.Active) = (!hero, hero);
        var thanks = taskIndex == story.Speaker1.Length - 1 ? Thanks() : "";
        m_NpcReward.Show(hero ? "" : thanks);
        m_PlayerReward.Show(hero ? thanks : "");
        var key = string.Format(story.content, (story.TalkNum is [var first, ..] ? first : 0) + taskIndex);
        var said = TASKINFOConfig.Get(key)?.show_writing;
        if (said is null) DebugEx.LogError(hero ? "TaskInFo中没有这个Key。。" + key : "TASKINFOConfig中没有找到对应的Key" + key);
        var data = PlayerDatas.Instance.baseData;
        if (hero)
        {
            m_PlayerName.Text = data.PlayerName;
            m_PlayerDialogue.Text = said ?? m_PlayerDialogue.Text;
            UI3DModelExhibition.Instance.ShowPlayer(m_RawPlayer, data.Job, true);
        }
        else
        {
            m_NpcName.Text = NPCConfig.Get(story.NpcID)?.charName ?? "";
            m_NpcDialogue.Text = said ?? m_NpcDialogue.Text;
            UI3DModelExhibition.Instance.ShowNPC(m_RawNpc, new() { npcId = story.NpcID, isDialogue = true });
        }
    }

    /// <summary>The last talk of a quest shows what it brings.</summary>
    static string Thanks() => Tasks.TryGetCustomTaskState(taskId, out int state) && state == LastStep && Tasks.TryGetTaskData(taskId, out var task)
        && task.RewardList is { } reward && TASKINFOConfig.Get(reward) is { } row ? TaskAllocation.Instance.GetTaskInfo(row.show_writing, taskId) : "";

    protected override void LateUpdate()
    {
        if (!IsShown || HasEnded()) return;
        if (Windows.ExistAnyFullScreenOrMaskWin()) { Windows.Close(Name); return; }
        timer += Clocks.Step;
        if (timer >= autoContinueSeconds)
        {
            EmptyAccepter();
            Shared.IsSelfMotionTask = true;
        }
        DisplayTimer();
    }

    void EmptyAccepter()
    {
        if (!IsShown) return;
        timer = 0;
        if (++taskIndex < (Story?.Speaker1.Length ?? 0)) { DisplayDialogue(); return; }
        Tasks.RequestGetTaskAward("OK", taskId);
        CloseImmediately();
    }

    void OnSkip()
    {
        if (!IsShown) return;
        Tasks.RequestGetTaskAward("OK", taskId);
        Shared.IsSelfMotionTask = false;
        CloseImmediately();
        HeroAIRecorder.ClearRecord();
    }
}
