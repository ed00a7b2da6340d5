/// <summary>Records about operations that this client neither hears nor sends.</summary>
public static class SilentRecordsAA
{
    public class HAA24_tagMCDayFreeGoldGiftState : GameNetPackBasic
    {
        [BYTE] public byte DayFreeGoldGiftState;
    }

    public class DTCAA24_tagMCDayFreeGoldGiftState : DtcBasic;
}
