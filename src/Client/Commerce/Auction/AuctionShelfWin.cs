namespace Vexal.UI;

/// <summary>Puts an item from the bag up for auction. The player chooses the quantity; prices come from the table.</summary>
public class AuctionShelfWin : Window
{
    ItemCell m_ItemCell;
    Label m_ItemName, m_BasePriceText, m_BuyoutPriceText, m_Number, m_Time, m_Tax;
    TreeObject m_UnOverdueContainer, m_OverdueContainer, m_SupportBuyout, m_NotSupportBuyout, SplitObj;
    PressButton m_CloseBtn, m_UseBtn, m_Auction, m_Overdue, m_AddBtn, m_ReduceBtn;
    SlideBar m_SplitSlider;

    internal static ItemModel? Item => AuctionHelpModel.Instance.ItemModel;
    internal static string ItemGuid => AuctionHelpModel.Instance.ItemGuid;
    internal static bool IsOverdue => ItemLogicUtility.Instance.IsOverdue(ItemGuid);

    int Count => (int)MathF.Ceiling(m_SplitSlider.Value);

    protected override void AddListeners()
    {
        m_CloseBtn.AddListener(() => CloseImmediately());
        m_UseBtn.AddListener(OnClickUseBtn);
        m_Auction.AddListener(OnClickAuction);
        m_Overdue.AddListener(static () => SysNotifyMgr.Instance.ShowTip("LotAuctionLimit"));
        m_SplitSlider.AddListener(_ => ShowPrices());
        m_AddBtn.AddListener(() => m_SplitSlider.Value = Math.Min(m_SplitSlider.Maximum, Count + 1));
        m_ReduceBtn.AddListener(() => m_SplitSlider.Value = Math.Max(m_SplitSlider.Minimum, Count - 1));
    }

    protected override void OnPreOpen() { if (Item is { config: not null } item) DisplayItem(item); }

    void DisplayItem(ItemModel item)
    {
        m_ItemCell.Init(new ItemCellModel((int)item.itemId, true, (ulong)item.count));
        m_ItemCell.button.SetListener(() => ItemTipUtility.Show(item.guid, false));
        m_ItemName.Write(item.config!.ItemName, UIHelper.GetUIColor(item.config.ItemColor, true));
        (m_OverdueContainer.Active, m_UnOverdueContainer.Active) = (IsOverdue, !IsOverdue);
        m_Overdue.SetActive(IsOverdue);
        m_Auction.SetActive(!IsOverdue);
        SplitObj.Active = !IsOverdue && item.count > 1;
        (m_SplitSlider.Minimum, m_SplitSlider.Maximum) = (1, item.count);
        m_SplitSlider.Value = 1;
        ShowPrices();
    }

    void ShowPrices()
    {
        m_Number.Text = $"{Count}";
        if (Item is not { } item || AuctionItemConfig.Get((int)item.itemId) is not { } row) return;
        m_BasePriceText.Text = $"{row.GetNextBid(0, Count)}";
        m_BuyoutPriceText.Text = $"{row.GetBuyoutPrice(Count)}";
        (m_SupportBuyout.Active, m_NotSupportBuyout.Active) = (row.BuyoutPrice != 0, row.BuyoutPrice == 0);
        m_Time.Text = Language.Get("Auction_Hours", row.NoticeSaleMinutes, row.WorldSaleMinutes / 60);
        m_Tax.Text = Language.Get("Auction_Tax", AuctionHelpModel.Instance.AuctionTaxrate1);
    }

    void OnClickUseBtn()
    {
        CloseImmediately();
        if (IsOverdue) ItemOperateUtility.Instance.ProcessOverdueItem(ItemGuid, false);
    }

    void OnClickAuction()
    {
        OnClickAuctionLogic();
        CloseImmediately();
    }

    /// <summary>Asks for confirmation before the hero sells equipment that is better than his own.</summary>
    void OnClickAuctionLogic()
    {
        if (Item is not { config: { } row } || Count == 0) return;
        AuctionBetterConfirmWin.remindType = GetKeepReason(row);
        if (AuctionBetterConfirmWin.remindType != 0) WindowCenter.Instance.Open<AuctionBetterConfirmWin>();
        else PutUp(Count);
    }

    internal static void PutUp(int count)
    {
        AuctionModel.Instance.putUpTime = Clocks.Game;
        ItemLogicUtility.Instance.RunWhenSorted(ItemGuid, item =>
        {
            if (item.packType == PackType.Item) AuctionInquiry.Instance.SendSellAuctionItem(item.gridIndex, count);
        });
    }

    /// <summary>Why the hero should keep the item: one of the reasons in <see cref="AuctionBetterConfirmWin"/>, or 0.</summary>
    static int GetKeepReason(ItemConfig row)
    {
        if (!ItemLogicUtility.Instance.IsRealmEquip(row.ID) || !AuctionLogicUtil.IsForHero(row)) return 0;
        var equipped = AuctionLogicUtil.GetEquippedInSameSlot(row);
        return AuctionLogicUtil.HasSuit(row) && !AuctionLogicUtil.HasSuit(equipped) ? AuctionBetterConfirmWin.PartOfSuit
            : row.ItemColor > (equipped?.ItemColor ?? 0) ? AuctionBetterConfirmWin.BetterQuality : 0;
    }
}

/// <summary>Asks whether to sell an item that the hero could use himself.</summary>
public class AuctionBetterConfirmWin : Window
{
    internal const int BetterQuality = 1, PartOfSuit = 2;

    public static int remindType;

    Label m_Remind;
    PressButton m_CloseBtn, m_UseBtn, m_Auction;

    protected override void AddListeners()
    {
        m_CloseBtn.AddListener(() => CloseImmediately());
        m_UseBtn.AddListener(OnSelfUse);
        m_Auction.AddListener(OnAuction);
    }

    protected override void OnPreOpen() => m_Remind.Text = Language.Get("ItemAuctionConfirm_" + remindType, AuctionShelfWin.Item?.config?.ItemName,
        AuctionItemConfig.Get((int)(AuctionShelfWin.Item?.itemId ?? 0))?.GetNextBid(0, 1));

    void OnAuction()
    {
        CloseImmediately();
        AuctionShelfWin.PutUp(1);
    }

    /// <summary>Equipment stays in the bag, so that the player can compare it before he equips it.</summary>
    void OnSelfUse()
    {
        CloseImmediately();
        if (AuctionShelfWin.Item is not { } item) return;
        if (AuctionShelfWin.IsOverdue) ItemOperateUtility.Instance.ProcessOverdueItem(AuctionShelfWin.ItemGuid, false);
        else if (!ItemLogicUtility.Instance.IsRealmEquip((int)item.itemId)) ItemOperateUtility.Instance.UseItem(AuctionShelfWin.ItemGuid);
    }
}
