namespace Vexal.UI;

/// <summary>Page of the seven-day plan. The player pays diamonds once and gets some back every day.</summary>
public class VipInvestWin : InvestmentPage
{
    /// <summary>The item that stands for bound diamonds in rewards.</summary>
    const int BoundDiamondItem = 2102;

    static VipInvestModel Model => VipInvestModel.Instance;

    protected override List<InvestConfig> Rows => Model.Rows;
    protected override PlanState StateOf(InvestConfig row) => Model.StateOf(row);

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Other.SetListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.FindPreciousFrameFunc3));
        ListenWhileOpen(Model, nameof(VipInvestModel.RefreshInvestAct), (int type) => { if (type == InvestRules.Vip) Redraw(); });
    }

    protected override void OnAfterOpen() => Model.SetDayRemind();

    protected override void ShowPlan()
    {
        int days = Model.Rules.GetMaxDay(InvestRules.Vip);
        m_Title.Text = Language.Get("Plan_Days", days);
        long total = Model.Rows.SelectMany(Model.GetInvestRewardlistByID).Where(static one => one.id == BoundDiamondItem)
            .Sum(static one => (long)one.count);
        m_About.Text = Language.Get("Plan_DaysAbout", Model.Price, total, days);
        m_Facts.Text = Model.IsInvested ? Language.Get("TheRemainingNumberDays_Z", Math.Max(0, days - Model.curDay)) : "";
        m_Price.Text = Model.IsInvested ? "" : Language.Get("Plan_Price", Model.Price);
        m_Invest.SetActive(!Model.IsInvested);
        m_CompleteSymbol.Active = Model.IsInvested;
    }

    protected override void ShowRow(PlanCell cell, InvestConfig row) =>
        cell.Show(Language.Get("VipInvestmentHint", row.needDay), "",
            Model.GetInvestRewardlistByID(row).ConvertAll(static one => new Item(one.id, (int)one.count)),
            Model.StateOf(row), () => VipInvestModel.SendGetInvestRewardQuest(row));

    protected override void OnInvest()
    {
        if (!CheckVipLevel(Model.Rules.GetVipLevelLimit(InvestRules.Vip))) return;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("WhetherToInvest_Z", Model.Price), Language.Get("Plan_Buy"), null,
            static yes => { if (yes && !Model.IsInvested && Diamonds.CanPay(Model.Price)) Model.SendInvestQuest(); });
    }
}
