using Vexal.UI;

/// <summary>List of the rewards for the day's activity points: claimable ones first, claimed ones last.</summary>
public class LivenessRewardWin : Window
{
    PressButton m_Close;
    SlideBar m_Bar;
    Label m_Liveness;
    CyclicScroll m_Rewards;

    static DailyQuestModel Model => DailyQuestModel.Instance;

    protected override void AddListeners() => m_Close.AddListener(() => CloseImmediately());

    protected override void OnPreOpen()
    {
        Model.activeValueRewardGotEvent += ShowLivenessRewardScroll;
        Model.currentActiveValueUpdateEvent += RefreshLiveness;
        RefreshLiveness();
    }

    protected override void OnPreClose() => m_Rewards.Dispose();

    protected override void OnAfterClose()
    {
        Model.activeValueRewardGotEvent -= ShowLivenessRewardScroll;
        Model.currentActiveValueUpdateEvent -= RefreshLiveness;
    }

    void ShowLivenessRewardScroll(int reward) => m_Rewards.Refill(Model.GetLivenessRewardDatas());

    void RefreshLiveness()
    {
        ShowLivenessRewardScroll(0);
        m_Bar.Value = Model.dailyQuestTotalActiveValue > 0 ? Math.Min(1, (float)Model.currentActiveValue / Model.dailyQuestTotalActiveValue) : 0;
        m_Liveness.Text = Language.Get("LivenessRewardWin_Sum", Model.currentActiveValue, Model.dailyQuestTotalActiveValue);
    }
}

/// <summary>A reward in the list.</summary>
public class LivenessRewardCell : ScrollItem
{
    const int ClaimedState = 2;

    TaskRow m_Line;
    /// <summary>A light over items of high quality.</summary>
    UIEffect m_Rare;

    public override void Display(object _data)
    {
        base.Display(_data);
        var (row, state) = (LivenessRewardData)_data;
        var model = DailyQuestModel.Instance;
        int stage = Math.Clamp(model.currentRewardStageIndex, 0, row.ItemID.Length - 1);
        var reward = new Item(row.ItemID[stage], row.ItemCount[stage]);
        m_Line.Show(Language.Get("LivenessRewardWin_Text_3", row.Liveness, row.Description), model.currentActiveValue, row.Liveness,
            [reward], state == ClaimedState, () => model.RequestGetActiveValueReward(row.id));
        m_Rare.effectScl = new(m_Rare.Owner.Get<UIRect>()!.Width / ItemEffectLayer.DesignWidth);
        if (reward.IsHighQuality()) m_Rare.Play(); else m_Rare.StopImediatly();
    }
}
