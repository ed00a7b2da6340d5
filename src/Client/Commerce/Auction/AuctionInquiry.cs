namespace Vexal.UI;

/// <summary>What one can ask of the auction house.</summary>
public class AuctionInquiry : Singleton<AuctionInquiry>
{
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    [Spare] public void SendQueryPlayerAuctionItem() => Send(new CB511_tagCGQueryPlayerAuctionItem());
    [Spare] public void SendQueryFamilyAuctionItem() => Send(new CB515_tagCGQueryFamilyAuctionItem());
    public void SendQueryAttentionAuctionItem() => Send(new CB516_tagCGQueryAttentionAuctionItem());
    public void SendQueryAuctionRecord(int recordType) => Send(new CB512_tagCGQueryAuctionRecord { RecordType = (byte)recordType });

    /// <summary>Offers so many of what lies in that place of the bag.</summary>
    public void SendSellAuctionItem(int grid, int count) => Send(new CB513_tagCMSellAuctionItem { ItemIndex = (byte)grid, SellCount = (ushort)count });
    /// <summary>A bid; at the price to have it at once it is bought.</summary>
    public void SendSellAuctionItem(string guid, uint price) => Send(new CB514_tagCMBiddingAuctionItem { ItemGUID = guid, BiddingPrice = price });
    public void SendBackAuctionItem(string guid) => Send(new CB515_tagCMUnsellAuctionItem { ItemGUID = guid });

    public void SendAttentionAuctionItemChange(int itemId, bool isAttention) =>
        Send(new CB518_tagCGAttentionAuctionItemChange { ItemID = (uint)itemId, IsAttention = (byte)(isAttention ? 1 : 0) });
}
