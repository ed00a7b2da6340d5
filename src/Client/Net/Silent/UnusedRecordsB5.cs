/// <summary>
/// Records with the commands 0xB500 to 0xB5FF, about the exchange. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecordsB5
{
    [Wrapped(0x03FE)]
    public class CB501_tagCMPYPlayerSellBourseItem : GameNetPackBasic
    {
        [BYTE] public byte ItemIndex;
        [WORD] public ushort Count;
        [BYTE] public byte PriceType;
        [DWORD] public uint PriceCount;
        [Chars(8)] public string Pwd;
    }

    [Wrapped(0x03FE)]
    public class CB502_tagCMPYBuyBourseItem : GameNetPackBasic
    {
        [Chars(40)] public string ItemGUID;
        [Chars(8)] public string Pwd;
    }

    [Wrapped(0x1801)]
    public class CB503_tagCGPYQueryBourseItemOnSale : GameNetPackBasic
    {
        [DWORD] public uint QueryType;
        [Chars(33)] public string ItemName;
        [DWORD] public uint ItemID;
    }
}
