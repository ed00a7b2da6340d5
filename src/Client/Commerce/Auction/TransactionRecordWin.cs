namespace Vexal.UI;

/// <summary>The hero's auction transactions, newest first.</summary>
public class TransactionRecordWin : Window
{
    static readonly string[] types = ["PMH_08", "PMH_09", "PMH_10"];

    ScrollerController m_ScrollerController, m_ScrollerControllerType;
    TreeObject m_TypeTip, m_TextObj;
    Label m_TypeText;
    PressButton m_TypeButon, close;
    AuctionRecord[] shown = [];
    int AuctionType;

    static AuctionModel Model => AuctionModel.Instance;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += (_, cell) => ((TransactionRecordCell)cell).Display(shown[cell.index]);
        m_ScrollerControllerType.OnRefreshCell += static (_, cell) => ((AuctionChoiceCell)cell).Display(Language.Get(types[cell.index]));
        close.AddListener(() => CloseImmediately());
        m_TypeButon.AddListener(() => m_TypeTip.Active = !m_TypeTip.Active);
        ListenWhileOpen(Model, nameof(AuctionModel.auctionRecordRefresh), OnCreateGridCell);
        RefreshAfterReconnect(() => Choose(AuctionType));
    }

    protected override void OnPreOpen()
    {
        Choose(0);
        m_ScrollerControllerType.Fill(types.Length, cell => Choose(cell.index));
    }

    void Choose(int type)
    {
        AuctionType = type;
        AuctionInquiry.Instance.SendQueryAuctionRecord(type);
        m_TypeTip.Active = false;
        m_TypeText.Text = Language.Get(types[type]);
        OnCreateGridCell();
        m_ScrollerController.JumpIndex(0);
    }

    void OnCreateGridCell()
    {
        shown = [.. Model.GetAuctionRecords().Where(transaction => transaction.recordType == AuctionType)
            .OrderByDescending(static transaction => transaction.putAwayTime)
            .Take(AuctionHelpModel.Instance.MaxRecords)];
        m_TextObj.Active = shown.Length == 0;
        m_ScrollerController.Fill(shown.Length);
    }
}

/// <summary>One transaction: the item, the result and the price.</summary>
public class TransactionRecordCell : CellView
{
    /// <summary>Text key for each result, and whether the price is shown.</summary>
    static readonly (string Key, bool HasPrice)[] results =
        [("PMH_11", false), ("PMH_15", true), ("PMH_14", false), ("PMH_13", true), ("PMH_17", true), ("PMH_12", true), ("PMH_116", false)];

    ItemCell m_Item;
    Label m_ItemName, m_TimeText, m_Status, m_Price;
    TreeObject m_Money;

    internal void Display(AuctionRecord transaction)
    {
        m_Item.Init(new ItemCellModel(transaction.itemId, true, (ulong)transaction.itemCount));
        m_Item.button.SetListener(() => ItemTipUtility.Show(transaction.itemId));
        m_ItemName.Write(UIHelper.GetItemName(transaction.itemId, true), UIHelper.GetUIColor(transaction.item?.ItemColor ?? 0, true));
        m_TimeText.Text = $"{transaction.putAwayTime:yyyy-MM-dd HH:mm:ss}";
        var (key, hasPrice) = results.ElementAtOrDefault(transaction.recordResult);
        m_Status.Text = key is null ? "" : Language.Get(key);
        m_Money.Active = hasPrice;
        m_Price.Text = $"{transaction.biddingPrice}";
    }
}
