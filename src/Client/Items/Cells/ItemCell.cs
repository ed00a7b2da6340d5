/// <summary>An item cell with an auction mark and an optional button that removes the item.</summary>
public class ItemCell : CommonItemBaisc
{
    /// <summary>Hidden until a window shows it.</summary>
    public PressButton? reducebtn => FindPart<PressButton>("Btn_Reduce");
    public Picture? auctionIcon => FindPart<Picture>("Img_Auction");

    public override void Init(ItemModel model, bool isCompare = false)
    {
        base.Init(model, isCompare);
        ShowAuctionState(model.isAuction);
    }

    public override void Init(ItemCellModel model)
    {
        base.Init(model);
        ShowAuctionState(false);
    }

    void ShowAuctionState(bool isAuction)
    {
        reducebtn.SetActive(false);
        auctionIcon.ShowAuction(isAuction);
    }
}

/// <summary>An item cell of the bag. Its auction mark is part of the surrounding layout.</summary>
public class BagItemCell : CommonItemBaisc
{
    Picture? m_AuctionIcon;
    public Picture? auctionIcon => m_AuctionIcon.IfAlive() ?? (m_AuctionIcon = Owner.Find("Img_Auction")?.Get<Picture>());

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
    internal static void ShowAuction(this Picture? picture, bool isAuction)
    {
        picture.SetActive(isAuction);
        if (isAuction) picture.SetSprite("Item_Auction_1");
    }
}
