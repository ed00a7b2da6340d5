/// <summary>
/// Records with the commands 0x1700 to 0x17FF, about gold trade between players. They exist in the protocol, but no feature of this client uses
/// them.
/// </summary>
public static class UnusedRecords17
{
    public class H1701_tagSendBuyGoldInfo : GameNetPackBasic
    {
        [WORD] public short TotalPageCount;
        [WORD] public ushort Count;
        [WORD] public short PageIndex;
        [Many(nameof(Count))] public tagBuyGoldInfo[] BuyGoldInfo;

        public class tagBuyGoldInfo
        {
            [DWORD] public int PlayerID, FormID, UnitPrice, LefGold;
            [WORD] public short LeftTime;
        }
    }

    public class H1702_tagSendSelfBuyGoldInfo : GameNetPackBasic
    {
        [DWORD] public int FormID, UnitPrice, LefGold;
        [WORD] public short LeftTime;
    }

    public class H1703_tagSaleGoldOk : GameNetPackBasic;
}
