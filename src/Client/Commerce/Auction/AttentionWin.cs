namespace Vexal.UI;

/// <summary>
/// Lets the player choose items to watch: the server announces them when they are put up for auction. The list changes only when the server
/// confirms.
/// </summary>
public class AttentionWin : Window
{
    const int EquipmentType = 1, MountAndPetType = 2, MaterialType = 3;

    ScrollerController m_ScrollerController;
    TickBox m_EquipmentToggle, m_MountAndPetToggle, m_MaterialToggle;
    PressButton close;
    Label m_Count;
    List<AuctionItemConfig> auctionItemList = [];

    static AuctionModel Model => AuctionModel.Instance;

    int ItemType => m_MaterialToggle.IsOn ? MaterialType : m_MountAndPetToggle.IsOn ? MountAndPetType : EquipmentType;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += (_, cell) => ((AuctionAttentionCell)cell).Display(auctionItemList);
        foreach (var toggle in (TickBox[])[m_EquipmentToggle, m_MountAndPetToggle, m_MaterialToggle]) toggle.AddListener(on => { if (on) Fill(); });
        close.AddListener(() => CloseImmediately());
        ListenWhileOpen(Model, nameof(AuctionModel.myFocusItemRefresh), AttentionAuctionItemUpdate);
    }

    protected override void OnPreOpen()
    {
        m_EquipmentToggle.IsOn = true;
        Fill();
    }

    /// <summary>Refreshes the list of watched listings in the auction house behind this window.</summary>
    protected override void OnPreClose() => AuctionInquiry.Instance.SendQueryAttentionAuctionItem();

    void Fill()
    {
        UpdateItems();
        m_ScrollerController.Fill((auctionItemList.Count + AuctionAttentionCell.ItemsPerRow - 1) / AuctionAttentionCell.ItemsPerRow);
    }

    void UpdateItems()
    {
        auctionItemList = AuctionHelpModel.Instance.GetAuctionItemList(ItemType);
        m_Count.Text = Language.Get("Auction_Watched", Model.GetMyFocusItemCount(), AuctionHelpModel.Instance.MaxFocusCount);
    }

    void AttentionAuctionItemUpdate()
    {
        UpdateItems();
        m_ScrollerController.m_Scorller.RefreshVisible();
    }
}

public class AuctionAttentionCell : CellView
{
    internal const int ItemsPerRow = 4;

    AuctionAttentionBehaviour[] m_Attentions = [];

    internal void Display(List<AuctionItemConfig> all) => FillPlaces(m_Attentions, all, static (place, row) => place.Display(row.ItemID));
}

/// <summary>One item that the player can watch or stop watching.</summary>
public class AuctionAttentionBehaviour : Component
{
    ItemCell m_Item;
    Label m_ItemName;
    PressButton m_Attention, m_UnSubscribe;
    TreeObject m_AttentionSymbol;

    internal void Display(int itemId)
    {
        m_Item.Init(new ItemCellModel(itemId, true, 1));
        m_Item.button.SetListener(() => ItemTipUtility.Show(itemId));
        if (ItemConfig.Get(itemId) is { } row) m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        bool watched = AuctionModel.Instance.IsMyFocusItem(itemId);
        m_AttentionSymbol.Active = watched;
        m_UnSubscribe.SetActive(watched);
        m_Attention.SetActive(!watched);
        m_Attention.SetListener(() => WatchItem(itemId));
        m_UnSubscribe.SetListener(() => AuctionInquiry.Instance.SendAttentionAuctionItemChange(itemId, false));
    }

    static void WatchItem(int itemId)
    {
        bool full = AuctionModel.Instance.GetMyFocusItemCount() >= AuctionHelpModel.Instance.MaxFocusCount;
        if (full) ServerTipDetails.DisplayNormalTip(Language.Get("PMH_16"));
        else AuctionInquiry.Instance.SendAttentionAuctionItemChange(itemId, true);
    }
}
