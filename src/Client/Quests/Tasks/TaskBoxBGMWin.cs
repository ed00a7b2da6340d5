namespace Vexal.UI;

/// <summary>Somebody speaks of a quest: what he says, what it gives, and the one answer that takes it or hands it in.</summary>
public partial class TaskBoxBGMWin : Window
{
    const int Offered = 0, Doing = 1, EntersADungeon = 2;

    Label _NpcName, _TextTaskName, _TextTaskDescription, _TextRewards, m_AutomaticThreadTask_Text;
    PressButton _BtnRewards, _Close;
    /// <summary>For the rewards; cells that are not needed hide.</summary>
    CommonItemBaisc[] _Grid = [];

    readonly List<RewardAnalysis.RewardInfo> rewardList = [];
    int _TaskId;
    /// <summary>Seconds until a quest of the story goes on by itself.</summary>
    float left;

    static TaskModel Tasks => ModelCenter.Instance.GetModel<TaskModel>();

    protected override void AddListeners()
    {
        _BtnRewards.AddListener(() => BtnRewards(false));
        _Close.AddListener(Closee);
    }

    protected override void OnPreOpen()
    {
        _TaskId = Tasks._TaskNow;
        left = float.PositiveInfinity;
        if (!Tasks.TryGetTaskData(_TaskId, out var task)) return;
        var main = ModelCenter.Instance.GetModel<PlayerMainDate>();
        if (TaskModel.IsMainTaskType(task.Type) && FuncConfigConfig.Get("TaskContinue") is { } pause)
            left = Numbers.ReadOr<int>(main.IsSelfMotionTask ? pause.Numerical3 : pause.Numerical2);
        _NpcName.Text = NPCConfig.Get(Tasks.NPCid)?.charName ?? "";
        _TextTaskName.Text = Text(task.Name);
        _TextTaskDescription.Text = Text(Tasks._conversation);
        _TextRewards.Text = Language.Get(task switch
        {
            { ColorLV: EntersADungeon, MissionState: Doing } => "EnterACopy_Z",
            { MissionState: Offered } or { Type: 13 or 14 } or { Type: 7 or 12, MissionState: Doing } => "TaskBoxWin_BtnReward_Text_1",
            _ => "TaskBoxWin_BtnGetReward_Text_1",
        });
        ShowRewards(Text(task.RewardList));
    }

    string Text(string key) => key != "" && TASKINFOConfig.Get(key) is { } row ? TaskAllocation.Instance.GetTaskInfo(row.show_writing, _TaskId) : "";

    void ShowRewards(string text)
    {
        RewardAnalysis.GetReward(text, rewardList);
        for (int i = 0; i < _Grid.Length; i++)
        {
            _Grid[i].Owner.Active = i < rewardList.Count;
            if (i >= rewardList.Count) continue;
            var reward = rewardList[i];
            _Grid[i].Init(new(reward.id, isPreview: true, count: (ulong)(reward.expPoint * 100000000L + reward.num)));
        }
    }

    protected override void LateUpdate()
    {
        float far = GeneralDefine.FarawayNpcDist;
        if (PlayerDatas.Instance.hero is { LockTarget: { } partner } hero && MathUtility.DistanceSqrtXZ(partner.Pos, hero.Pos) > far * far) { Closee(); return; }
        m_AutomaticThreadTask_Text.Text = float.IsFinite(left) ? Language.Get("TaskContinueCount", (int)MathF.Ceiling(left)) : "";
        if (!float.IsFinite(left) || (left -= Clocks.Step) > 0) return;
        left = float.PositiveInfinity;
        BtnRewards(true);
    }

    /// <param name="byItself">The time ran out; the next talk of the story waits less.</param>
    void BtnRewards(bool byItself)
    {
        if (ModelCenter.Instance.GetModel<PackModel>().GetEmptyGridCount(PackType.Item) < 1)
        {
            ServerTipDetails.DisplayNormalTip(Language.Get("BackpackReward_Z"));
            return;
        }
        Tasks.RequestGetTaskAward("OK", _TaskId);
        ModelCenter.Instance.GetModel<PlayerMainDate>().IsSelfMotionTask = byItself;
        End();
    }

    void Closee()
    {
        GameNetSystem.Instance.SendInfo(new C080A_tagCCancelEvent());
        End();
    }

    static void End()
    {
        if (PlayerDatas.Instance.hero is { } hero) (hero.LockTarget, hero.SelectTarget) = (null, null);
        WindowCenter.Instance.Close<TaskBoxBGMWin>();
    }
}
