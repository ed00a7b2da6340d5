namespace Vexal.UI;

/// <summary>One listing of the auction house, with a countdown that updates while the row is visible.</summary>
public abstract class AuctionCell : CellView
{
    const float RefreshSeconds = 0.5f;

    ItemCell m_ItemCell;
    Label m_ItemName, m_Level, m_TimeText;
    protected Label m_BiddingText, m_JadeNumber;
    /// <summary>Currency icon; some layouts show it beside the price.</summary>
    TreeObject? m_JadeImage;
    protected string auctionItemGuid = "";
    bool m_IsWarmUp;
    float timer;

    protected static AuctionModel Model => AuctionModel.Instance;

    protected abstract bool TryGet(string guid, out AuctionItem item);
    /// <summary>Updates the parts that change when bidding opens.</summary>
    protected virtual void Display(AuctionItem item) => m_BiddingText.Text = AuctionLogicUtil.GetBiddingStateLabel(item);

    internal void Show(string guid)
    {
        auctionItemGuid = guid;
        if (TryGet(guid, out var item)) Show(item);
    }

    protected virtual void Show(AuctionItem item)
    {
        ShowItem(item);
        m_JadeNumber.Text = UIHelper.ReplaceLargeNum(item.biddingPrice);
        m_JadeNumber.SetActive(item.biddingPrice != 0);
        if (m_JadeImage is { } priceIcon) priceIcon.Active = item.biddingPrice != 0;
        m_IsWarmUp = AuctionLogicUtil.IsAuctionItemWarmUp(item);
        Display(item);
        DisplayTime(item);
    }

    void ShowItem(AuctionItem item)
    {
        var rules = ItemLogicUtility.Instance;
        int score = rules.IsSuitEquip(item.itemId) ? rules.GetEquipScore(item.itemId, item.userDataDict, false) : 0;
        m_ItemCell.Init(new ItemCellModel(item.itemId, true, (ulong)item.itemCount, useDataDic: item.userDataDict));
        bool better = score > 0 && rules.IsFightUp(item.itemId, score) == 1;
        m_ItemCell.stateIcon.SetActive(better);
        if (better) m_ItemCell.stateIcon.SetSprite("EquipUpIcon");
        m_ItemCell.button.SetListener(() => ItemTipUtility.Show(ToViewInfo(item, score)));
        m_ItemName.Write(UIHelper.GetItemName(item.itemId, true), UIHelper.GetUIColor(item.item?.ItemColor ?? 0, true));
        m_Level.SetActive(item.item is { UseLV: > 1 });
        m_Level.Text = Language.Get("Auction_Level", item.item?.UseLV);
    }

    static ItemTipUtility.ItemViewInfo ToViewInfo(AuctionItem item, int score)
    {
        bool isGear = ItemLogicUtility.Instance.IsRealmEquip(item.itemId);
        return new()
        {
            itemId = item.itemId, compare = true, isAuctionEquip = isGear, score = score,
            legendProperty = isGear ? ItemTipUtility.GetLegendProperty(item.itemId, item.userDataDict) : default,
        };
    }

    void DisplayTime(AuctionItem item) => m_TimeText.Write(AuctionLogicUtil.GetBiddingTimeLabel(item),
        UIHelper.GetUIColor(AuctionLogicUtil.IsAuctionItemExtraTime(item) ? TextColType.Red : TextColType.Green, true));

    protected override void OnLateStep()
    {
        if ((timer += Clocks.Step) < RefreshSeconds) return;
        timer = 0;
        if (!TryGet(auctionItemGuid, out var item)) return;
        DisplayTime(item);
        bool isWarmUp = AuctionLogicUtil.IsAuctionItemWarmUp(item);
        if (isWarmUp == m_IsWarmUp) return;
        m_IsWarmUp = isWarmUp;
        Display(item);
    }
}

/// <summary>A listing with buttons to bid and to buy out.</summary>
public abstract class AuctionBidCell : AuctionCell
{
    TreeObject m_NeedImage, m_ParticipateImage, m_HighestPriceImage;
    PressButton m_PriceButton, m_BiddingButton;
    Label m_JadeNumber1, m_JadeNumber2;

    protected override void Show(AuctionItem item)
    {
        bool isHighestBidder = Model.IsMyTopPrice(item.itemGuid);
        m_NeedImage.Active = AuctionLogicUtil.IsSatisfyEquipBetterEquip(item);
        m_HighestPriceImage.Active = isHighestBidder;
        m_ParticipateImage.Active = !isHighestBidder && Model.IsParticipateInBidding(item.itemGuid);
        long buyoutPrice = item.config?.GetBuyoutPrice(item.itemCount) ?? 0, nextBid = AuctionLogicUtil.GetBiddingRequireMoney(item);
        m_JadeNumber1.Text = UIHelper.ReplaceLargeNum(buyoutPrice);
        m_JadeNumber2.Text = UIHelper.ReplaceLargeNum(buyoutPrice > 0 ? Math.Min(buyoutPrice, nextBid) : nextBid);
        m_PriceButton.SetActive(buyoutPrice > 0);
        m_PriceButton.SetListener(() => Model.SendBiddingItem(item, true));
        m_BiddingButton.SetListener(() => Model.SendBiddingItem(item, false));
        base.Show(item);
    }

    protected override void Display(AuctionItem item)
    {
        base.Display(item);
        bool isHighestBidder =
            Model.IsMyTopPrice(item.itemGuid), canBid = !AuctionLogicUtil.IsAuctionItemWarmUp(item) && !Model.IsMine(item.itemGuid);
        if (isHighestBidder) m_BiddingText.Text = "";
        m_PriceButton.Interactable = canBid;
        // The highest bidder can't outbid himself.
        m_BiddingButton.Interactable = canBid && !isHighestBidder && !AuctionLogicUtil.IsBiddingUpperLimit(item);
    }
}

/// <summary>
/// One listing of the sale that is open to the whole server. When a row near either end of the list is drawn, it requests the next page.
/// </summary>
public class FullServiceAuctioncell : AuctionBidCell
{
    const int TopRowsThatQuery = 2, BottomRowsThatQuery = 5;

    TreeObject m_Container;

    protected override bool TryGet(string guid, out AuctionItem item) => Model.TryGetServerAuctionItem(guid, out item);

    /// <param name="count">Number of rows that hold a listing; empty rows follow them.</param>
    internal void Show(string guid, int count)
    {
        m_Container.Active = guid != "";
        Show(guid);
        if (index < TopRowsThatQuery) RequestPage(guid, AuctionQuery.Before);
        else if (index >= count - BottomRowsThatQuery) RequestPage(guid, AuctionQuery.After);
    }

    static void RequestPage(string guid, AuctionQuery direction)
    {
        if (guid != "" && Model.SatisfyQueryAuction(direction))
            Model.SendInquiryServerAcution(Model.GetQueryIndex(), guid, direction, AuctionModel.PageSize);
    }
}

public class FamilyAuctioncell : AuctionBidCell
{
    protected override bool TryGet(string guid, out AuctionItem item) => Model.TryGetFairyAuctionItem(guid, out item);
}

public class MyFocusCell : AuctionBidCell
{
    protected override bool TryGet(string guid, out AuctionItem item) => Model.TryGetMyFocusAuctionItem(guid, out item);
}

/// <summary>A listing that pays the hero: his own, or a guild listing of which he gets a share.</summary>
public class MyAuctionCell : AuctionCell
{
    TreeObject m_MyAuction, m_FamilyImage, m_Gain;
    Label m_Income, m_NoBid;
    PressButton m_BackButton;

    protected override bool TryGet(string guid, out AuctionItem item) => Model.TryGetMyAuctionItem(guid, out item);

    protected override void Show(AuctionItem item)
    {
        bool own = item.familyId == 0;
        (m_MyAuction.Active, m_FamilyImage.Active) = (own, !own);
        m_BackButton.SetActive(own && item.biddingPrice == 0);
        m_BackButton.SetListener(() => Model.SendBackItem(item));
        m_Gain.Active = item.biddingPrice != 0;
        m_NoBid.SetActive(item.biddingPrice == 0);
        m_Income.Text = UIHelper.ReplaceLargeNum(AuctionHelpModel.Instance.GetIncome(item));
        base.Show(item);
    }
}
