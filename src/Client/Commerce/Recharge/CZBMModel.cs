namespace Vexal.UI;

/// <summary>Rows of gift packages that must be bought in order, one package a day from each row. "CZBM" in names means them.</summary>
public class CZBMModel : Model
{
    int m_SelectIndex;

    public event Action? selectUpdate;

    /// <summary>Index of the selected row.</summary>
    public int selectIndex
    {
        get => m_SelectIndex;
        set
        {
            if (m_SelectIndex == value) return;
            m_SelectIndex = value;
            Signals.RaiseEach(selectUpdate);
        }
    }

    public static List<OperationCZBM.CZBMBuyInfo> Rows =>
        OperationTimeHepler.Instance.TryGetOperation<OperationCZBM>(Operation.CZBMGift, out var record) ? record.CZBMGiftInfo : [];

    public OperationCZBM.CZBMBuyInfo? SelectedRow => Rows.ElementAtOrDefault(selectIndex);

    static int GetTodayCount(uint id) => VipModel.Instance.TryGetRechargeCount((int)id, out var bought) ? bought.todayCount : 0;

    /// <summary>Selects the first row from which a package can still be bought today.</summary>
    public void ChooseDefault()
    {
        int first = Rows.FindIndex(static row =>
            row.PlayerBuyIndex < row.ctgList.Count - 1 || row.ctgList.Count > 0 && GetTodayCount(row.ctgList[^1]) == 0);
        selectIndex = first >= 0 ? first : Math.Max(0, Rows.Count - 1);
    }

    /// <summary>State of a package: already bought, the next to buy, or locked until the one before it is bought.</summary>
    public enum State { Bought, Next, Locked }

    public static State StateOf(OperationCZBM.CZBMBuyInfo row, int index) =>
        index < row.PlayerBuyIndex || index == row.PlayerBuyIndex && GetTodayCount(row.ctgList[index]) > 0 ? State.Bought
        : index == row.PlayerBuyIndex ? State.Next : State.Locked;

    /// <summary>Index of the package that comes next. If the hero has bought one today, he can buy the next one tomorrow.</summary>
    public static int GetNextIndex(OperationCZBM.CZBMBuyInfo row) =>
        Enumerable.Range(0, row.ctgList.Count).TakeWhile(index => StateOf(row, index) == State.Bought).Count();

    public static string TitleOf(OperationCZBM.CZBMBuyInfo row, int index) =>
        index >= 0 && index < row.ctgList.Count ? CTGConfig.Get((int)row.ctgList[index])?.Title ?? "" : "";

    /// <summary>Buys the package. Otherwise a notice names the one that must be bought first, or says that the hero has had today's.</summary>
    public static void Buy(OperationCZBM.CZBMBuyInfo row, int index)
    {
        int next = GetNextIndex(row);
        if (StateOf(row, index) == State.Next) VipModel.Instance.CTG((int)row.ctgList[index]);
        else if (index == next) ScrollTip.ShowTip(Language.Get("RechargeCountsLimit"));
        else SysNotifyMgr.Instance.ShowTip("CZBMLimit", TitleOf(row, next));
    }
}
