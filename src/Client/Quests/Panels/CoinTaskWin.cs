namespace Vexal.UI;

/// <summary>Bounties: a ring of quests, done one after another, with a reward that grows until the ring is complete.</summary>
public partial class CoinTaskWin : QuestPage
{
    const int BountyType = QuestKinds.Bounty, SpecialType = QuestKinds.BountyOffer, DiamondCurrency = (int)Money.Diamonds,
        Length = 7, FirstRingEnd = 10;
    const float RollingSpeed = 0.1f;
    /// <summary>Seconds until the reward of a complete ring is claimed automatically.</summary>
    const int Second = 20;

    Label m_AwardNumbertext, _Text_TaskCount, Text_TaskCount2, m_Text_Forward, m_Text_Finish;
    Label m_Text_TaskName, m_Letter;
    ImageEx m_Btn_Receive;
    UIEffect m_uiEffct1;
    PressButton _Btn_Finish, _Btn_Forward, _Btn_Receive;

    Dictionary<int, int> RunTaskCnt1 = [], RunTaskCnt2 = [];
    int _requireNumber, TaskID;
    string questName = "";

    /// <summary>Value: index of the digit that is rolling, or -1. Default: the number shown.</summary>
    int Value = -1;
    long Default;
    string theTarget = "", variation = "";
    float lastTime1, timeType;

    static PlayerMainDate MainData => PlayerMainDate.Instance;
    static CoinTaskTipModel Tips => CoinTaskTipModel.Instance;
    static TaskAllocation Rings => TaskAllocation.Instance;
    int InRing => RunTaskCnt2.GetValueOrDefault(BountyType);

    protected override int ShownQuest => TaskID;

    protected override void OnCreated()
    {
        base.OnCreated();
        var counts = FuncConfigConfig.Get("RunTaskCnt");
        (RunTaskCnt1, RunTaskCnt2) = (ConfigParse.GetDic<int, int>(counts?.Numerical1) ?? [], ConfigParse.GetDic<int, int>(counts?.Numerical2) ?? []);
        _requireNumber = Numbers.ReadOr<int>(FuncConfigConfig.Get("TaskExpend")?.Numerical1 ?? "");
        m_Text_Finish.Text = Language.Get("FinishAtOnce_Price", _requireNumber);
        _Btn_Finish.AddListener(Finish);
        _Btn_Forward.AddListener(Forward);
        _Btn_Receive.AddListener(Receive);
    }

    protected override void ShowProgress() => Refresh();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        (lastTime1, timeType, Value) = (0, 0, -1);
        m_AwardNumbertext.Text = FormatReward(Tasks.BountyRewardsNumber);
        TaskModel.Event_nBounty += Refresh;
        TaskModel.Event_BountyRewards += BountyRewards;
        Refresh();
        m_Text_Forward.Text = Rings.ForRingAllNumber() == FirstRingEnd && Tips.IsPopup ? Language.Get("TaskContinueCount_1", Second)
            : Language.Get("TaskBoxWin_BtnGetReward_Text_1");
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        TaskModel.Event_nBounty -= Refresh;
        TaskModel.Event_BountyRewards -= BountyRewards;
        Tasks.BountyMotionBool = Tips.IsPopup = false;
    }

    static string FormatReward(long amount) => amount.ToString("D" + Length);

    void Refresh()
    {
        RewardsToOpen();
        ContentAssignment();
    }

    void RewardsToOpen()
    {
        bool isRingComplete = Rings.ForRingNumber() == InRing;
        m_Btn_Receive.SetSprite(isRingComplete ? "ReceiveBG_a" : "UnReceiveBG");
        _Btn_Receive.SetActive(isRingComplete);
    }

    void ContentAssignment()
    {
        foreach (var finishedTask in Tasks.BountyDic.Values.Where(static task => task.MissionState is 0 or 3).ToArray())
            Tasks.BountyDic.Remove(finishedTask.ID);
        int done = Rings.ForRingNumber();
        Text_TaskCount2.Text = $"{Rings.ForRingAllNumber()}/{RunTaskCnt1.GetValueOrDefault(BountyType)}";
        if (Tasks.SpecialTask.Values.FirstOrDefault(static task => task.Type == SpecialType && task.MissionState != 3) is { } special)
        {
            m_Btn_Receive.SetSprite("UnReceiveBG");
            (_Btn_Finish.Owner.Active, _Btn_Forward.Owner.Active) = (false, true);
            _Text_TaskCount.Text = Language.Get("TaskFinish");
            Show(special);
        }
        else if (Tasks.BountyDic.Values.FirstOrDefault() is { } bounty)
        {
            _Btn_Finish.Owner.Active = _Btn_Forward.Owner.Active = done < InRing;
            _Text_TaskCount.Text = done < InRing ? $"{done + 1}/{InRing}" : Language.Get("NumberOfRings_Z2", done, InRing);
            Show(bounty);
        }
        else
        {
            m_Btn_Receive.SetSprite("UnReceiveBG");
            _Btn_Finish.Owner.Active = _Btn_Forward.Owner.Active = _Btn_Receive.Owner.Active = false;
            _Text_TaskCount.Text = $"{done}/{InRing}";
            m_Text_TaskName?.Text = "";
            _Text_TaskTarget.Text = FuncOpen.Instance.IsFuncOpen(FuncIds.Bounties) ? Language.Get("CoinTaskText_1")
                : Language.Get("FuncOpenLv", FuncOpenLVConfig.Get(FuncIds.Bounties)?.LimitLV);
            _Grid.Show("");
            m_Letter.Text = "";
        }
    }

    void Show(MissionDetailDates task)
    {
        TaskID = task.ID;
        m_Text_TaskName?.Text = questName = GetText(task.Name);
        _Text_TaskTarget.Text = Rings.GetTaskInfo(GetText(task.InforList), TaskID);
        _Grid.Show(Rings.GetTaskInfo(GetText(task.RewardList), TaskID));
        m_Letter.Text = RichTextMsgReplaceConfig.GetRichReplace("Bounty", TaskID);
    }

    void Finish()
    {
        if (MustLeaveBossMap()) return;
        // The hero may complete the quest while the question is open. The next quest must not be paid for instead.
        int quest = TaskID;
        if (MainData.IsBoolCoinTask) { AccomplishTask(quest); return; }
        ConfirmCancel.ToggleConfirmCancel(Language.Get("MoneyReward_Task"), Language.Get("Accomplish_Task", _requireNumber, questName),
            Language.Get("ConfirmCancel101", Language.Get("PayFor_Bounties")), (ok, dontAskAgain) =>
        {
            if (!ok) return;
            // The question can only be turned off together with a confirmation.
            MainData.IsBoolCoinTask |= dontAskAgain;
            AccomplishTask(quest);
        });
    }

    void AccomplishTask(int quest)
    {
        if (UIHelper.GetMoneyCnt(DiamondCurrency) < (ulong)_requireNumber) { TaskAllocation.SuggestRecharge(); return; }
        // Without the page nothing would reset this flag, and the hero would no longer continue his letters.
        if (Tasks.TryPayToComplete(quest)) Tasks.BountyMotionBool = Owner.IsActiveInTree;
    }

    void BountyRewards(int amount, int state)
    {
        if (amount == 0) { (Value, m_AwardNumbertext.Text) = (-1, FormatReward(0)); return; }
        if (m_uiEffct1 is { IsPlaying: false } effect) effect.Play();
        theTarget = FormatReward(amount);
        Value = theTarget.Length - 1;
        Default = 0;
        variation = new('0', theTarget.Length);
    }

    protected override void OnStep()
    {
        Roll();
        if (!Tips.IsPopup) return;
        timeType += Clocks.Step;
        m_Text_Forward.Text = Language.Get("TaskContinueCount_1", Math.Max(0, Second - (int)timeType));
        if (Rings.ForRingAllNumber() != FirstRingEnd || timeType < Second) return;
        Receive();
        TaskWin.ReturnToMap();
    }

    /// <summary>Counts the last digit up to its target, then the digit before it.</summary>
    void Roll()
    {
        if (Value < 0 || (lastTime1 += Clocks.Step) < RollingSpeed) return;
        lastTime1 = 0;
        if (variation[Value] == theTarget[Value]) { Value--; return; }
        Default += (long)Math.Pow(10, theTarget.Length - 1 - Value);
        m_AwardNumbertext.Text = variation = Default.ToString("D" + theTarget.Length);
    }

    void Receive()
    {
        GameNetSystem.Instance.SendInfo(new CA221_tagCMGetRunTaskEndAward { Type = BountyType });
        Tips.IsPopup = false;
    }

    void Forward()
    {
        if (MustLeaveBossMap()) return;
        Rings.TaskTime = TimeUtility.ServerNow;
        GoToTarget();
    }
}
