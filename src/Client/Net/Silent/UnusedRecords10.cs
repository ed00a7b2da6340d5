/// <summary>
/// Records with the commands 0x1000 to 0x10FF, about rankings. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords10
{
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
