namespace Vexal.UI;

/// <summary>Sends requests of the auction house to the server.</summary>
public class AuctionInquiry : Singleton<AuctionInquiry>
{
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    [PublicApi] public void SendQueryPlayerAuctionItem() => Send(new CB511_tagCGQueryPlayerAuctionItem());
    [PublicApi] public void SendQueryFamilyAuctionItem() => Send(new CB515_tagCGQueryFamilyAuctionItem());
    public void SendQueryAttentionAuctionItem() => Send(new CB516_tagCGQueryAttentionAuctionItem());
    public void SendQueryAuctionRecord(int recordType) => Send(new CB512_tagCGQueryAuctionRecord { RecordType = (byte)recordType });

    /// <summary>Puts up an item from the bag: its slot and how many of it.</summary>
    public void SendSellAuctionItem(int grid, int count) =>
        Send(new CB513_tagCMSellAuctionItem { ItemIndex = (byte)grid, SellCount = (ushort)count });
    /// <summary>Places a bid. A bid at the buyout price buys the item.</summary>
    public void SendSellAuctionItem(string guid, uint price) => Send(new CB514_tagCMBiddingAuctionItem { ItemGUID = guid, BiddingPrice = price });
    public void SendBackAuctionItem(string guid) => Send(new CB515_tagCMUnsellAuctionItem { ItemGUID = guid });

    public void SendAttentionAuctionItemChange(int itemId, bool isAttention) =>
        Send(new CB518_tagCGAttentionAuctionItemChange { ItemID = (uint)itemId, IsAttention = (byte)(isAttention ? 1 : 0) });
}
