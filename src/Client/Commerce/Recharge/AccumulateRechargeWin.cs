namespace Vexal.UI;

/// <summary>Rewards for the total purchases since the campaign began: a row of steps, and the items of the selected one.</summary>
public class AccumulateRechargeWin : CampaignPage
{
    const double Hundredths = 100;

    List<AccumulateRechargeBehaviour> m_AccumulateRecharges = [];
    ScrollArea m_Scroll;
    RareItem[] m_Items = [];
    Label m_Money, m_Recharge;
    SlideBar m_ProgressBar;
    PressButton m_Func, m_GetReward;
    TreeObject m_Got;
    int selected;

    static AccumulateRechargeModel Model => AccumulateRechargeModel.Instance;
    protected override CampaignModel Campaign => Model;

    internal static string FormatMoney(double hundredths) => Language.Get("PayMoneyNum", Numbers.Text(hundredths / Hundredths));

    protected override void AddListeners()
    {
        m_Func.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc1));
        m_GetReward.AddListener(() => { if (Model.Steps.ElementAtOrDefault(selected) is { } step) Model.Claim(step); });
    }

    protected override void OnPreOpen()
    {
        selected = FindDefaultStep();
        base.OnPreOpen();
        Model.Updated += Show;
    }

    protected override void OnAfterOpen() => m_Scroll.HorizontalPosition = selected / Math.Max(1f, Model.Steps.Count - 1);

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.Updated -= Show;
    }

    /// <summary>The first step that can be claimed; otherwise the first that hasn't been claimed.</summary>
    static int FindDefaultStep()
    {
        var steps = Model.Steps.ToList();
        int ready = steps.FindIndex(Model.SatisfyGetReward);
        return ready >= 0 ? ready : Math.Max(0, steps.FindIndex(static step => !Model.IsRewardGot(step)));
    }

    void Choose(int index)
    {
        if (selected == index) return;
        selected = index;
        Show();
    }

    protected override void Show()
    {
        var steps = Model.Steps;
        var tabs = m_AccumulateRecharges;
        while (tabs.Count < steps.Count) tabs.Add(tabs[0].Owner.Copy(tabs[0].At.Parent).Get<AccumulateRechargeBehaviour>()!);
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].SetActive(i < steps.Count);
            if (i < steps.Count) tabs[i].Display(steps[i], i == selected, Choose);
        }
        var step = steps.ElementAtOrDefault(selected);
        bool isClaimed = step is not null && Model.IsRewardGot(step), ready = step is not null && Model.SatisfyGetReward(step);
        m_Items.ShowItems(step?.Items ?? [], ItemCellExtensions.IsHighQuality);
        m_Money.Write(step is null ? "" : Language.Get("AccumulateRecharge_Step", FormatMoney(step.Need)));
        m_Recharge.Write(Language.Get("AccumulateRecharge_Total", FormatMoney(Model.Total)));
        if (m_ProgressBar.IfAlive() is { } way) way.Value = step is not { Need: > 0 } ? 1 : Math.Min(1, (float)Model.Total / step.Need);
        m_GetReward.SetActive(ready);
        m_Func.SetActive(!ready && !isClaimed);
        if (m_Got.IfAlive() is { } got) got.Active = isClaimed;
    }
}

/// <summary>One step, with a dot if its reward can be claimed.</summary>
public class AccumulateRechargeBehaviour : Component
{
    Label[] m_Money = [];
    TreeObject m_Redpoint, m_Got;

    public void Display(MilestoneEventModel.Step step, bool chosen, Action<int> choose)
    {
        var model = AccumulateRechargeModel.Instance;
        foreach (var label in m_Money) label.Text = AccumulateRechargeWin.FormatMoney(step.Need);
        if (m_Redpoint.IfAlive() is { } dot) dot.Active = model.SatisfyGetReward(step);
        if (m_Got.IfAlive() is { } got) got.Active = model.IsRewardGot(step);
        if (Get<TickBox>() is not { } box) return;
        box.RemoveAllListeners();
        box.IsOn = chosen;
        box.SetListener(on => { if (on) choose(step.ListIndex); });
    }
}
