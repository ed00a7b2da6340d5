/// <summary>A cell that also shows what can be auctioned, and may have a button that takes one away.</summary>
public class ItemCell : CommonItemBaisc
{
    /// <summary>Hidden until the window wants it.</summary>
    public PressButton? reducebtn => Part<PressButton>("Btn_Reduce");
    public Picture? auctionIcon => Part<Picture>("Img_Auction");

    public override void Init(ItemModel model, bool isCompare = false)
    {
        base.Init(model, isCompare);
        Mark(model.isAuction);
    }

    public override void Init(ItemCellModel model)
    {
        base.Init(model);
        Mark(false);
    }

    void Mark(bool isAuction)
    {
        reducebtn.SetActive(false);
        auctionIcon.ShowAuction(isAuction);
    }
}

/// <summary>A cell of the bag. Its sign for auctions stands in the layout around it.</summary>
public class BagItemCell : CommonItemBaisc
{
    Picture? m_AuctionIcon;
    public Picture? auctionIcon => m_AuctionIcon.Live() ?? (m_AuctionIcon = Owner.Find("Img_Auction")?.Get<Picture>());

    public override void Init(ItemModel model, bool isCompare = false)
    {
        base.Init(model, isCompare);
        auctionIcon.ShowAuction(model.isAuction);
    }

    public override void Init(ItemCellModel model)
    {
        base.Init(model);
        auctionIcon.ShowAuction(false);
    }
}

static class AuctionSign
{
    internal static void ShowAuction(this Picture? sign, bool isAuction)
    {
        sign.SetActive(isAuction);
        if (isAuction) sign.SetSprite("Item_Auction_1");
    }
}
