using Vexal.UI;

/// <summary>Window with the tabs for sign-in, prayers and other free rewards.</summary>
public class WelfareWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        ShowInvestment(WelfareCenter.MonthInvestTab, MonthWeekInvestModel.Month);
        ShowInvestment(WelfareCenter.WeekInvestTab, MonthWeekInvestModel.Week);
    }

    /// <summary>The monthly and the weekly investment share a page.</summary>
    void ShowInvestment(int tab, int plan) => SetFunctionListener(tab, () =>
    {
        MonthWeekInvestModel.Instance.selectType = plan;
        ShowPage(tab, nameof(MonthWeekInvestWin));
    });

    protected override void OnActived()
    {
        m_Group.IfAlive()?.Show(WelfareCenter.SevenDaysTab, WelfareCenter.HasSevenDays);
        if (WindowConfig.GetWindowFunctionInfos(Name)?.Exists(tab => tab.order == functionOrder) != true) functionOrder = WelfareCenter.Page;
        base.OnActived();
    }
}
