using Vexal.UI;

/// <summary>Fields that most auction records share for one listing.</summary>
public class AuctionListing
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint FamilyID, ItemID;
    [WORD] public ushort ItemCount;
    [Chars(19)] public string AddTime;
    [DWORD] public uint BidderPrice;
    [Chars(19)] public string BiddingTime;
    [WORD] public ushort UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
}

/// <summary>One page of the listings for the whole server, with the query that it answers.</summary>
public class HB501_tagGCAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte Job, ItemTypeCount;
    [DWORD(nameof(ItemTypeCount))] public uint[] ItemTypeList;
    [BYTE] public byte ClassLV, SpecItemIDCount;
    [DWORD(nameof(SpecItemIDCount))] public uint[] SpecItemIDList;
    [Chars(40)] public string FromItemGUID;
    [BYTE] public byte QueryDir, QueryCount;
    [WORD] public ushort QueryRemainlCount;
    [BYTE] public byte AuctionItemCount;
    [Many(nameof(AuctionItemCount))] public AuctionListing[] AuctionItemList;
}

public class DTCB501_tagGCAuctionItemInfo : DtcBasic<HB501_tagGCAuctionItemInfo>
{
    public override void Done(HB501_tagGCAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>The hero's own listings.</summary>
public class HB502_tagGCPlayerAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte AuctionItemCount;
    [Many(nameof(AuctionItemCount))] public AuctionListing[] AuctionItemList;
}

public class DTCB502_tagGCPlayerAuctionItemInfo : DtcBasic<HB502_tagGCPlayerAuctionItemInfo>
{
    public override void Done(HB502_tagGCPlayerAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

public class HB503_tagGCPlayerAuctionRecordInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagAuctionRecord[] AuctionRecordList;

    public class tagAuctionRecord
    {
        [Chars(40)] public string ItemGUID;
        [DWORD] public uint FamilyID;
        [BYTE] public byte RecordType, RecordResult;
        [Chars(19)] public string RecordTime;
        [DWORD] public uint BidderPrice;
        [Chars(33)] public string BidderName;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount, UserDataLen;
        [Chars(nameof(UserDataLen))] public string UserData;
    }
}

public class DTCB503_tagGCPlayerAuctionRecordInfo : DtcBasic<HB503_tagGCPlayerAuctionRecordInfo>
{
    public override void Done(HB503_tagGCPlayerAuctionRecordInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>Newly offered listings announced to the hero as pop-up notices.</summary>
public class HB504_tagGCAddAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte AddCount;
    [Many(nameof(AddCount))] public tagAddAuctionItem[] AddAuctionItemList;

    public class tagAddAuctionItem
    {
        [Chars(40)] public string ItemGUID;
        [DWORD] public uint ItemID;
    }
}

public class DTCB504_tagGCAddAuctionItemInfo : DtcBasic<HB504_tagGCAddAuctionItemInfo>
{
    public override void Done(HB504_tagGCAddAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>Guild listings.</summary>
public class HB505_tagGCFamilyAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte AuctionItemCount;
    [Many(nameof(AuctionItemCount))] public tagAuctionItem[] AuctionItemList;

    public class tagAuctionItem : AuctionListing
    {
        [WORD] public ushort FamilyPlayerIDLen;
        [Chars(nameof(FamilyPlayerIDLen))] public string FamilyPlayerIDInfo;
        [BYTE] public byte AuctionType;
    }
}

public class DTCB505_tagGCFamilyAuctionItemInfo : DtcBasic<HB505_tagGCFamilyAuctionItemInfo>
{
    public override void Done(HB505_tagGCFamilyAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>The listings of the watched items.</summary>
public class HB506_tagGCAttentionAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte AuctionItemCount;
    [Many(nameof(AuctionItemCount))] public AuctionListing[] AuctionItemList;
}

public class DTCB506_tagGCAttentionAuctionItemInfo : DtcBasic<HB506_tagGCAttentionAuctionItemInfo>
{
    public override void Done(HB506_tagGCAttentionAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>The watched item ids.</summary>
public class HB507_tagGCAttentionAuctionItemID : GameNetPackBasic
{
    [BYTE] public byte AttentionCount;
    [DWORD(nameof(AttentionCount))] public uint[] AttentionItemIDList;
}

public class DTCB507_tagGCAttentionAuctionItemID : DtcBasic<HB507_tagGCAttentionAuctionItemID>
{
    public override void Done(HB507_tagGCAttentionAuctionItemID record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>Changed state of listings (a new bid, a move from guild to full-server auction).</summary>
public class HB508_tagGCRefreshAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte RefreshCount;
    [Many(nameof(RefreshCount))] public tagRefreshAuctionItem[] RefreshAuctionItemList;

    public class tagRefreshAuctionItem
    {
        [Chars(40)] public string ItemGUID;
        [BYTE] public byte AuctionType;
        [Chars(19)] public string AddTime;
        [DWORD] public uint BidderID, BidderPrice;
        [Chars(19)] public string BiddingTime;
    }
}

public class DTCB508_tagGCRefreshAuctionItemInfo : DtcBasic<HB508_tagGCRefreshAuctionItemInfo>
{
    public override void Done(HB508_tagGCRefreshAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>Listings that are gone (sold, withdrawn, expired).</summary>
public class HB509_tagGCClearAuctionItemInfo : GameNetPackBasic
{
    [BYTE] public byte ClearCount;
    [Many(nameof(ClearCount))] public tagClearAuctionItem[] ClearAuctionItemList;

    public class tagClearAuctionItem
    {
        [Chars(40)] public string ItemGUID;
    }
}

public class DTCB509_tagGCClearAuctionItemInfo : DtcBasic<HB509_tagGCClearAuctionItemInfo>
{
    public override void Done(HB509_tagGCClearAuctionItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>Listings the hero has bid on, with the current highest bidder.</summary>
public class HB510_tagGCBiddingItemInfo : GameNetPackBasic
{
    [BYTE] public byte AuctionItemCount;
    [Many(nameof(AuctionItemCount))] public tagAuctionItem[] AuctionItemList;

    public class tagAuctionItem
    {
        [Chars(40)] public string ItemGUID;
        [DWORD] public uint FamilyID, ItemID;
        [WORD] public ushort ItemCount;
        [Chars(19)] public string AddTime;
        [DWORD] public uint BidderID, BidderPrice;
        [Chars(19)] public string BiddingTime;
        [WORD] public ushort UserDataLen;
        [Chars(nameof(UserDataLen))] public string UserData;
    }
}

public class DTCB510_tagGCBiddingItemInfo : DtcBasic<HB510_tagGCBiddingItemInfo>
{
    public override void Done(HB510_tagGCBiddingItemInfo record) => AuctionModel.Instance.ReceivePackage(record);
}

/// <summary>A page query of full-server listings.</summary>
[Wrapped(0x1801)]
public class CB510_tagCGQueryAuctionItem : GameNetPackBasic
{
    [BYTE] public byte Job, ItemTypeCount;
    [DWORD(nameof(ItemTypeCount))] public uint[] ItemTypeList;
    [BYTE] public byte ClassLV, SpecItemIDCount;
    [DWORD(nameof(SpecItemIDCount))] public uint[] SpecItemIDList;
    [Chars(40)] public string FromItemGUID;
    [BYTE] public byte QueryDir, QueryCount;
}

/// <summary>Ask for the hero's own listings.</summary>
[Wrapped(0x1801)] public class CB511_tagCGQueryPlayerAuctionItem : GameNetPackBasic;

[Wrapped(0x1801)]
public class CB512_tagCGQueryAuctionRecord : GameNetPackBasic
{
    [BYTE] public byte RecordType;
}

/// <summary>Put up the item at that bag place, in that quantity.</summary>
[Wrapped(0x03FE)]
public class CB513_tagCMSellAuctionItem : GameNetPackBasic
{
    [BYTE] public byte ItemIndex;
    [WORD] public ushort SellCount;
}

/// <summary>Bid on a listing.</summary>
[Wrapped(0x03FE)]
public class CB514_tagCMBiddingAuctionItem : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint BiddingPrice;
}

/// <summary>Ask for the guild listings.</summary>
[Wrapped(0x1801)] public class CB515_tagCGQueryFamilyAuctionItem : GameNetPackBasic;

/// <summary>Withdraw one of the hero's listings.</summary>
[Wrapped(0x03FE)]
public class CB515_tagCMUnsellAuctionItem : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
}

/// <summary>Ask for the listings of the watched items.</summary>
[Wrapped(0x1801)] public class CB516_tagCGQueryAttentionAuctionItem : GameNetPackBasic;

/// <summary>Locate one listing.</summary>
[Wrapped(0x1801)]
public class CB517_tagCGQueryTagAuctionItem : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint ItemID;
}

/// <summary>Watch (1) or stop watching (0) an item id.</summary>
[Wrapped(0x1801)]
public class CB518_tagCGAttentionAuctionItemChange : GameNetPackBasic
{
    [DWORD] public uint ItemID;
    [BYTE] public byte IsAttention;
}

public class HA9AB_tagGCBourseRecordInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagRecord[] RecordList;

    public class tagRecord
    {
        [BYTE] public byte Type;
        [DWORD] public uint Timestamp, TradeTax, TradeMoney;
        [WORD] public ushort ItemDataLen;
        [Chars(nameof(ItemDataLen))] public string ItemData;
    }
}

public class DTCA9AB_tagGCBourseRecordInfo : DtcBasic;

public class HA9AC_tagGCBourseItemPrice : GameNetPackBasic
{
    [DWORD] public uint ItemID, Price;
}

public class DTCA9AC_tagGCBourseItemPrice : DtcBasic;
