/// <summary>Records about rankings that this client neither hears nor sends.</summary>
public static class SilentRecords10
{
    /// <summary>
    /// An entry's size varies with its name: 17 bytes of fixed fields plus NameLen, so a name of 6
    /// bytes makes 23. The entries have to be read in order, because no index leads straight to
    /// one.
    /// </summary>
    public class H1002_tagBillboardPrize : GameNetPackBasic
    {
        [BYTE] public short Type;
        [BYTE] public ushort BillboardCount;
        [Many(nameof(BillboardCount))] public tagBillboardPrizeList[] Billboard;

        public class tagBillboardPrizeList
        {
            [BYTE] public short Index;
            [DWORD] public int ID;
            [BYTE] public short Country;
            [WORD] public short Job;
            [BYTE] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [DWORD] public int Value, Value2;
        }
    }
}
