namespace Vexal.UI;

/// <summary>A dialogue of the main quest.</summary>
public partial class DialogueDuidanceWin : StoryTalkWin
{
    const int LastStep = -5;
    /// <summary>One unit of this reward stands for so much experience.</summary>
    const long ExperiencePoint = 100_000_000;

    /// <summary>The next dialogue and its quest. Set both before opening the window.</summary>
    public static int storyMissionId, taskId;
    /// <summary>Seconds after which a line continues by itself.</summary>
    public static int autoContinueSeconds { get; private set; }

    int taskIndex;

    protected override int LineSeconds => autoContinueSeconds;

    static PlayerMainDate MainData => PlayerMainDate.Instance;
    static StoryMissionsConfig? Story => StoryMissionsConfig.Get(storyMissionId);

    protected override void BindController() => autoContinueSeconds = Numbers.ReadOr<int>(FuncConfigConfig.Get("TaskContinue")?.Numerical2 ?? "");

    protected override void OnPreOpen()
    {
        taskIndex = 0;
        Windows.Close("DungeonFightWin");
        Windows.Close("DungeonMissionDetailsWin");
        DisplayDialogue();
    }

    protected override void OnAfterClose()
    {
        if (MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) Windows.Open("DungeonFightWin");
        base.OnAfterClose();
    }

    void DisplayDialogue()
    {
        timer = 0;
        DisplayTimer();
        if (Story is not { } story || taskIndex >= story.Speaker1.Length) return;
        bool isHero = story.Speaker1[taskIndex] == 0;
        if (taskIndex < story.TaskMusic.Length) PlayVoice(story.TaskMusic[taskIndex]);
        var key = string.Format(story.content, (story.TalkNum is [var first, ..] ? first : 0) + taskIndex);
        var text = TASKINFOConfig.Get(key)?.show_writing;
        if (text is null) DebugEx.LogError(isHero ? "TaskInFo中没有这个Key。。" + key : "TASKINFOConfig中没有找到对应的Key" + key);
        var speaker = isHero ? TwoSpeakerDialogue.Speaker.Hero : TwoSpeakerDialogue.Speaker.Npc;
        m_Talk.ShowLine(speaker, story.NpcID, text ?? "", taskIndex == story.Speaker1.Length - 1 ? GetRewards() : []);
    }

    /// <summary>Rewards, shown with the last dialogue of a quest.</summary>
    static (int, ulong)[] GetRewards()
    {
        if (!Tasks.TryGetCustomTaskState(taskId, out int state) || state != LastStep || !Tasks.TryGetTaskData(taskId, out var task)
            || task.RewardList is not { } reward || TASKINFOConfig.Get(reward) is not { } row)
            return [];
        var rewards = new List<RewardAnalysis.RewardInfo>();
        RewardAnalysis.GetReward(TaskAllocation.Instance.GetTaskInfo(row.show_writing, taskId), rewards);
        return [.. rewards.Select(static one => (one.id, (ulong)Math.Max(0, one.expPoint * ExperiencePoint + one.num)))];
    }

    protected override void LateUpdate()
    {
        if (!IsShown || CloseIfEnded()) return;
        if (IsTimeUp())
        {
            ShowNextLine();
            MainData.IsSelfMotionTask = true;
        }
        else DisplayTimer();
    }

    protected override void ShowNextLine()
    {
        if (++taskIndex < (Story?.Speaker1.Length ?? 0)) { DisplayDialogue(); return; }
        Tasks.RequestGetTaskAward("OK", taskId);
        CloseImmediately();
    }

    protected internal override bool OnEscape()
    {
        // Otherwise his quest would lead the hero back to the speaker at once.
        HeroControl.Instance.PauseQuests();
        GameNetSystem.Instance.SendInfo(new C080A_tagCCancelEvent());
        return base.OnEscape();
    }

    protected override void OnSkip()
    {
        Tasks.RequestGetTaskAward("OK", taskId);
        MainData.IsSelfMotionTask = false;
        CloseImmediately();
    }
}
