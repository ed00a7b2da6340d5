using System.Collections;

namespace Vexal.UI;

/// <summary>Dialogue about a quest: text, rewards, and one button that accepts the quest or hands it in.</summary>
public partial class TaskBoxBGMWin : TalkWin
{
    const int RunningState = 1, DungeonQuest = 2;
    const float RingAnswerDelay = 1.5f, CloseDelay = 0.5f;

    Label _NpcName, _TextTaskName, _TextTaskDescription, _TextRewards, m_AutomaticThreadTask_Text;
    PressButton _BtnRewards, _Close;
    ImageEx? m_ImageReward;
    RewardCells _Grid;

    int _TaskId, _NpcID;
    string StrConversa = "";
    /// <summary>
    /// FabaoId is the treasure that ends the countdown of dialogues. AwaitSecond is the time in seconds after which a dialogue continues without the
    /// player, AwaitSecondNext the time if the previous one did so, too.
    /// </summary>
    int FabaoId, AwaitSecond, AwaitSecondNext;
    float LatencyTime;
    /// <summary>The remaining seconds that the window shows.</summary>
    int shownSeconds;
    bool hasAnswered;

    static PlayerMainDate MainData => PlayerMainDate.Instance;

    protected override void BindController()
    {
        if (FuncConfigConfig.Get("TaskContinue") is { } row)
            (FabaoId, AwaitSecond, AwaitSecondNext) =
                (Numbers.ReadOr<int>(row.Numerical1), Numbers.ReadOr<int>(row.Numerical2), Numbers.ReadOr<int>(row.Numerical3));
    }

    protected override void AddListeners()
    {
        _BtnRewards.AddListener(BtnRewards);
        _Close.AddListener(CloseByPlayer);
    }

    protected override void OnPreOpen()
    {
        LatencyTime = 0;
        hasAnswered = false;
        shownSeconds = -1;
        _TextTaskName.Text = _TextTaskDescription.Text = m_AutomaticThreadTask_Text.Text = "";
        (_TaskId, _NpcID, StrConversa) = (Tasks._TaskNow, Tasks.NPCid, Tasks._conversation);
        m_AutomaticThreadTask_Text.Owner.Active = Tasks.MainTaskDic.ContainsKey(_TaskId);
        _Grid.Show([]);
        TypeJudgment();
        ContentAssignment();
        ShowSpeaker(_NpcID);
        if (!Tasks.MainTaskDic.ContainsKey(_TaskId)) PlayVoice(NPCConfig.Get(_NpcID)?.NPCSpeakID ?? 0);
    }

    protected override void OnAfterOpen() => StartRoutine(nameof(TheAutomaticTask));

    protected override void OnPreClose()
    {
        StopRoutines();
        base.OnPreClose();
    }

    /// <summary>Finds the quest of the dialogue and chooses the text of the button.</summary>
    void TypeJudgment()
    {
        if (!Tasks.TryGetTaskData(_TaskId, out var task))
        {
            foreach (var mission in Tasks.allMissionDict.Values)
                if (mission.NPC_ID == _NpcID || mission.LightList.Exists(light => light.NpcId == _NpcID))
                task = mission;
            _TaskId = task?.ID ?? 0;
        }
        bool isRingOffer = task is { Type: QuestKinds.BountyOffer or QuestKinds.GuildQuestOffer };
        m_ImageReward?.Owner.Active = !isRingOffer;
        _TextRewards.Text = Language.Get(task switch
        {
            _ when isRingOffer => "TaskBoxWin_BtnReward_Text_1",
            { ColorLV: DungeonQuest, MissionState: RunningState } => "EnterACopy_Z",
            { Type: QuestKinds.Bounty or QuestKinds.GuildQuest, MissionState: RunningState } => "TaskBoxWin_BtnReward_Text_1",
            _ => "TaskBoxWin_BtnGetReward_Text_1",
        });
    }

    void ContentAssignment()
    {
        _NpcName.Text = NPCConfig.Get(_NpcID)?.charName ?? "";
        if (!Tasks.TryGetTaskData(_TaskId, out var task)) return;
        if (GetText(task.Name) is not { } name) return;
        _TextTaskName.Text = name;
        if ((TASKINFOConfig.Get(StrConversa) ?? TASKINFOConfig.Get(StrConversa.ToLowerInvariant()))?.show_writing is not { } text)
        {
            GetText(StrConversa);
            return;
        }
        if (Tasks.BountyDic.ContainsKey(_TaskId) || Tasks.FairyAuDic.ContainsKey(_TaskId))
        {
            if (TASKINFOConfig.Get($"d_{_NpcID}_0_1") is not { } greeting) return;
            text = greeting.show_writing;
        }
        _TextTaskDescription.Text = TaskAllocation.Instance.GetTaskInfo(text, _TaskId);
        // Deliveries show no rewards while they are running.
        if (task is { Type: QuestKinds.Bounty or QuestKinds.GuildQuest, MissionState: RunningState }
            || task.RewardList is not { } reward || GetText(reward) is not { } rewardText)
            return;
        _Grid.Show(TaskAllocation.Instance.GetTaskInfo(rewardText, _TaskId));
    }

    static string? GetText(string key)
    {
        if (TASKINFOConfig.Get(key) is { } row) return row.show_writing;
        DebugEx.LogError("任务表格配置错误");
        return null;
    }

    /// <summary>True if the dialogue goes on by itself. Only those of the main quest do.</summary>
    bool IsCountingDown => !hasAnswered && HeroControl.Instance.IsAutoOn && Tasks.MainTaskDic.ContainsKey(_TaskId) && !HasEndedCountdown;

    /// <summary>From this treasure on, dialogues wait for the player.</summary>
    bool HasEndedCountdown => TreasureModel.Instance.TryGetTreasure(FabaoId, out var treasure)
        && (treasure.state == TreasureState.Collected || NewBieCenter.Instance.inGuiding);

    static bool IsBagFull => PackModel.Instance.GetEmptyGridCount(PackType.Item) < 1;

    protected override void LateUpdate()
    {
        if (!IsShown || CloseIfEnded()) return;
        bool isWaitingForRoom = !hasAnswered && IsBagFull, isCountingDown = IsCountingDown;
        m_AutomaticThreadTask_Text.Owner.Active = isWaitingForRoom || isCountingDown;
        if (isWaitingForRoom)
        {
            m_AutomaticThreadTask_Text.Text = Language.Get("TaskContinueFull");
            shownSeconds = -1;
            return;
        }
        if (!isCountingDown || !HasFocus) return;
        LatencyTime += Clocks.Step;
        int limit = MainData.IsSelfMotionTask ? AwaitSecondNext : AwaitSecond, left = Math.Max(0, limit - (int)LatencyTime);
        if (left != shownSeconds) m_AutomaticThreadTask_Text.Text = Language.Get("TaskContinueCount", shownSeconds = left);
        if (LatencyTime > limit) Answer(isAutomatic: true);
    }

    void BtnRewards()
    {
        Tasks.OnAnswered(_TaskId);
        Answer(isAutomatic: false);
    }

    /// <summary>Accepts or hands in the quest. Only the first call counts, because a second answer would apply to the next dialogue.</summary>
    /// <param name="isAutomatic">True if the time ran out. The next dialogue of the main quest then continues sooner.</param>
    void Answer(bool isAutomatic)
    {
        if (hasAnswered) return;
        if (IsBagFull) { ServerTipDetails.DisplayNormalTip(Language.Get("BackpackReward_Z")); return; }
        if (!Tasks.TryGetTaskData(_TaskId, out _)) { Closee(); return; }
        hasAnswered = true;
        Tasks.RequestGetTaskAward("OK", _TaskId);
        MainData.IsSelfMotionTask = isAutomatic;
        SelectionManager.Release(SelectionManager.E_Type.Green);
        StartRoutine(nameof(CloseAfterDelay));
    }

    IEnumerator CloseAfterDelay()
    {
        yield return Waits.Seconds(CloseDelay);
        End();
    }

    /// <summary>Quests of a ring are answered automatically after a moment.</summary>
    IEnumerator TheAutomaticTask()
    {
        yield return Waits.Seconds(RingAnswerDelay);
        if (hasAnswered || !HeroControl.Instance.IsAutoOn || !Tasks.TryGetTaskData(_TaskId, out var task)
            || task.Type is not (QuestKinds.Bounty or QuestKinds.GuildQuest) || TeamModel.Instance.teamPrepare.isPreparing)
            yield break;
        hasAnswered = true;
        Tasks.RequestGetTaskAward("OK", _TaskId);
        End();
    }

    /// <summary>If the player closes the dialogue, his quest must not lead the hero back to it at once.</summary>
    void CloseByPlayer()
    {
        HeroControl.Instance.PauseQuests();
        Closee();
    }

    void Closee()
    {
        GameNetSystem.Instance.SendInfo(new C080A_tagCCancelEvent());
        StopRoutines();
        End();
    }

    /// <summary>For buttons of the layout that only close the window.</summary>
    [PublicApi] public void IsOpenMaininterface() => Windows.Close<TaskBoxBGMWin>();
}
