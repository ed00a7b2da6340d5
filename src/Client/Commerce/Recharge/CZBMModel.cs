namespace Vexal.UI;

/// <summary>Parcels in rows, like the steps of a stair: each can be bought when the one before is, one a day.</summary>
public class CZBMModel : Model
{
    int m_SelectIndex;

    public event Action? selectUpdate;

    /// <summary>The row that the window shows.</summary>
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

    public OperationCZBM.CZBMBuyInfo? Chosen => Rows.ElementAtOrDefault(selectIndex);

    static int BoughtToday(uint id) => VipModel.Instance.TryGetRechargeCount((int)id, out var bought) ? bought.todayCount : 0;

    /// <summary>The first row that is not at its end today.</summary>
    public void ChooseDefault()
    {
        int first = Rows.FindIndex(static row =>
            row.PlayerBuyIndex < row.ctgList.Count - 1 || row.ctgList.Count > 0 && BoughtToday(row.ctgList[^1]) == 0);
        selectIndex = first >= 0 ? first : Math.Max(0, Rows.Count - 1);
    }

    /// <summary>0 bought, 1 the next, 2 later.</summary>
    public enum State { Bought, Next, Later }

    public static State StateOf(OperationCZBM.CZBMBuyInfo row, int place) =>
        place < row.PlayerBuyIndex || place == row.PlayerBuyIndex && BoughtToday(row.ctgList[place]) > 0 ? State.Bought
        : place == row.PlayerBuyIndex ? State.Next : State.Later;

    public static string TitleOf(OperationCZBM.CZBMBuyInfo row, int place) =>
        place >= 0 && place < row.ctgList.Count ? CTGConfig.Get((int)row.ctgList[place])?.Title ?? "" : "";

    /// <summary>One that is further up says which comes first.</summary>
    public static void Buy(OperationCZBM.CZBMBuyInfo row, int place)
    {
        if (StateOf(row, place) == State.Next) VipModel.Instance.CTG((int)row.ctgList[place]);
        else SysNotifyMgr.Instance.ShowTip("CZBMLimit", TitleOf(row, row.PlayerBuyIndex));
    }
}
