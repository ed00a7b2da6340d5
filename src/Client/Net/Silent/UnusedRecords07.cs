/// <summary>Records with the commands 0x0700 to 0x07FF, about items. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords07
{
    public class H0705_tagDurgRefresh : GameNetPackBasic
    {
        [BYTE] public byte PackType, Place;
        [DWORD] public uint CurDurg, MaxDurg;
    }

    public class DTC0705_tagDurgRefresh : DtcBasic;

    public class H0708_tagItemLockRefresh : GameNetPackBasic
    {
        [BYTE] public byte PackType, ItemIndex, IsLock;
    }

    public class DTC0708_tagItemLockRefresh : DtcBasic;

    public class H0710_tagItemSuperProperty : GameNetPackBasic
    {
        [BYTE] public byte ItemPack, ItemIndex, SoulActive;
    }

    public class DTC0710_tagItemSuperProperty : DtcBasic;

    public class H0712_tagGetItemView : GameNetPackBasic
    {
        [DWORD] public uint ItemID, Count;
    }

    public class DTC0712_tagGetItemView : DtcBasic;

    public class H0713_tagItemPickupResult : GameNetPackBasic
    {
        [DWORD] public uint MapItemID;
        [BYTE] public byte Result;
    }

    public class DTC0713_tagItemPickupResult : DtcBasic;

    public class H0714_tagItemPutFail : GameNetPackBasic
    {
        [BYTE] public byte FromPlace;
        /// <summary>
        /// Slot indexes are WORD here, whereas ItemIndex in H0708_tagItemLockRefresh and
        /// C0702_tagCUseItem is a byte. An index above 255 can be reported by this record but not
        /// expressed in those.
        /// </summary>
        [WORD] public ushort FromIndex;
        [BYTE] public byte ToPlace;
        [WORD] public ushort ToIndex;
    }

    public class DTC0714_tagItemPutFail : DtcBasic;

    public class H0715_tagItemRemainHourRefresh : GameNetPackBasic
    {
        [BYTE] public byte PackType, ItemIndex;
        [DWORD] public uint RemainHour;
    }

    public class DTC0715_tagItemRemainHourRefresh : DtcBasic;

    public class H0716_tagWatchStoreItemList : GameNetPackBasic
    {
        /// <summary>
        /// The six bytes are the whole header. The four indexes come first, in the order
        /// C0317_tagCWatchStoreItem uses, then the page total and the number of items in this
        /// record.
        /// </summary>
        [BYTE] public byte AreaIndex, MenuIndex, TypeIndex, PageIndex, TotalPageCount, Count;
        /// <summary>
        /// Count is the length of this list and TotalPageCount is not. Each item takes 4 + 1 + 2 +
        /// 16 = 23 bytes, so 10 items make 230 after the header.
        /// </summary>
        [Many(nameof(Count))] public tagWatchStoreItem[] WatchStoreItem;

        public class tagWatchStoreItem
        {
            [DWORD] public uint ItemID;
            [BYTE] public byte SaleState;
            [WORD] public ushort ItemCount;
            [DWORD] public uint Gold, GoldPaper, Silver, SilverPaper;
        }
    }

    public class DTC0716_tagWatchStoreItemList : DtcBasic<H0716_tagWatchStoreItemList>
    {
        /// <summary>
        /// Static, so a window that subscribes must unsubscribe when it closes, or it stays
        /// reachable and keeps being called.
        /// </summary>
        public static event Action? OnRefreshItemEvent;
        /// <summary>
        /// Signals that a listing came in without passing it on or storing it. Subscribers get
        /// neither the items nor the page indexes, so a handler that needs them requires an event
        /// with a parameter.
        /// </summary>
        public override void Done(H0716_tagWatchStoreItemList record) => Signals.RaiseEach(OnRefreshItemEvent);
    }

    public class H0717_tagStoreItemRecord : GameNetPackBasic
    {
        [BYTE] public byte TimeLen;
        /// <summary>
        /// The time is text with its own length, not a number, so it can't be compared or sorted as
        /// a time without parsing. It also shifts ItemID and the fields after it.
        /// </summary>
        [Chars(nameof(TimeLen))] public string Time;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte MoneyType;
        [DWORD] public uint Money;
        [BYTE] public byte ErrorMsgLen;
        /// <summary>
        /// Has a length of its own after Money. With ErrorMsgLen 0 there are no characters, and the
        /// record ends at the length byte.
        /// </summary>
        [Chars(nameof(ErrorMsgLen))] public string ErrorMsg;
    }

    public class DTC0717_tagStoreItemRecord : DtcBasic;

    public class H0718_tagOneKeyChangeEquipResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC0718_tagOneKeyChangeEquipResult : DtcBasic;

    public class H0719_tagFabaoMergeResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC0719_tagFabaoMergeResult : DtcBasic;

    public class H0720_tagLegendMergeResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC0720_tagLegendMergeResult : DtcBasic;

    public class H0722_tagItemDeadLockRefresh : GameNetPackBasic
    {
        /// <summary>
        /// Same three bytes in the same order as H0708_tagItemLockRefresh. The data alone can't
        /// tell the two locks apart; the command does.
        /// </summary>
        [BYTE] public byte PackType, ItemIndex, IsLock;
    }

    public class DTC0722_tagItemDeadLockRefresh : DtcBasic;

    public class H0723_tagRoleIntimateGoodyBagInfo : GameNetPackBasic
    {
        [DWORD] public uint IntimateGoodyBagID, GuaranteeValue;
    }

    public class DTC0723_tagRoleIntimateGoodyBagInfo : DtcBasic;

    public class H0740_tagRetrievePresentResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC0740_tagRetrievePresentResult : DtcBasic;

    public class C0702_tagCUseItem : GameNetPackBasic
    {
        /// <summary>
        /// Just a one-byte index, with no pack type or item id, so the request can address
        /// positions 0 to 255 and relies on the slot still holding the intended item.
        /// </summary>
        [BYTE] public byte ItemIndex;
    }
}
