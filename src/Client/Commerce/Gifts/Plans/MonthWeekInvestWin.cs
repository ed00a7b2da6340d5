namespace Vexal.UI;

/// <summary>Shows the weekly and monthly investment plans.</summary>
public class MonthWeekInvestWin : InvestmentPage
{
    static MonthWeekInvestModel Model => MonthWeekInvestModel.Instance;

    protected override List<InvestConfig> Rows => MonthWeekInvestModel.RowsOf(Model.selectType);
    /// <summary>These plans aren't paid with diamonds.</summary>
    protected override string BalanceText => Language.Get("Recharge_Practice");
    protected override PlanState StateOf(InvestConfig row) => Model.GetSingleInvestState(row);

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(MonthWeekInvestModel.onSelectUpdate), Display);
        ListenWhileOpen(Model, nameof(MonthWeekInvestModel.onInvestUpdate), Redraw);
    }

    protected override void ShowPlan()
    {
        int type = Model.selectType;
        bool invested = Model.IsInvested(type);
        m_Title.Text = Language.Get(type == MonthWeekInvestModel.Week ? "WelfareTab_3" : "WelfareTab_2");
        m_About.Text = Language.Get("Plan_ParcelsAbout", Rows.Count);
        (string Key, int Income)[] facts =
        [
            ("Plan_First", MonthWeekInvestModel.GetFirstIncome(type)), ("Plan_Each", MonthWeekInvestModel.GetDailyIncome(type)),
            ("Plan_All", MonthWeekInvestModel.GetTotalIncome(type)),
        ];
        m_Facts.Text = string.Join('\n', facts.Where(static one => one.Income > 0).Select(one => Language.Get(one.Key, one.Income, Rows.Count)));
        m_Price.Text = MonthWeekInvestModel.GetOrder(type) is { } order ? Language.Get("MonthWeekPrice", order.PayRMBNum) : "";
        m_Invest.SetActive(!invested && m_Price.Text != "");
        m_Other.SetActive(false);
        m_CompleteSymbol.Active = invested;
    }

    protected override void ShowRow(PlanCell cell, InvestConfig row)
    {
        var reward = MonthWeekInvestModel.GetReward(row);
        cell.Show(Language.Get("VipInvestmentHint", row.needDay), GetReturnNote(row), [reward], Model.GetSingleInvestState(row),
            () => MonthWeekInvestModel.SendGetReward(row));
    }

    /// <summary>
    /// If the hero's total income reaches the next multiple of the plan's price on this day, returns a text with the percentage of the
    /// price; otherwise an empty text.
    /// </summary>
    static string GetReturnNote(InvestConfig row)
    {
        float now = MonthWeekInvestModel.GetIncomeRate(row.type, row.needDay), before = MonthWeekInvestModel.GetIncomeRate(row.type, row.needDay - 1);
        return (int)now == (int)before ? ""
            : Language.Get("MonthWeekIncomeRate", (int)(now * 10) * 10);
    }

    protected override void OnInvest() => MonthWeekInvestModel.SendInvest(Model.selectType);
}
