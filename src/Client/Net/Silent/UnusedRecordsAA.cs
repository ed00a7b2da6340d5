/// <summary>
/// Records with the commands 0xAA00 to 0xAAFF, about free daily gifts. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecordsAA
{
    public class HAA24_tagMCDayFreeGoldGiftState : GameNetPackBasic
    {
        [BYTE] public byte DayFreeGoldGiftState;
    }

    public class DTCAA24_tagMCDayFreeGoldGiftState : DtcBasic;
}
