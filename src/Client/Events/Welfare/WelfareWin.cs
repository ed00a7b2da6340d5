using Vexal.UI;

/// <summary>Window with the tabs for sign-in, prayers and other free rewards.</summary>
public class WelfareWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
        ShowsParcels(WelfareCenter.MonthOfParcels, MonthWeekInvestModel.Month);
        ShowsParcels(WelfareCenter.WeekOfParcels, MonthWeekInvestModel.Week);
    }

    /// <summary>The monthly and the weekly investment share a page.</summary>
    void ShowsParcels(int tab, int plan) => SetFunctionListener(tab, () =>
    {
        MonthWeekInvestModel.Instance.selectType = plan;
        ShowPage(tab, nameof(MonthWeekInvestWin));
    });

    protected override void OnActived()
    {
        m_Group.Live()?.Show(WelfareCenter.Days, WelfareCenter.HasFirstDays);
        if (WindowConfig.GetWindowFunctionInfos(Name)?.Exists(tab => tab.order == functionOrder) != true) functionOrder = WelfareCenter.Page;
        base.OnActived();
    }
}
