/// <summary>
/// Records with the commands 0x1500 to 0x15FF, about countries. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords15
{
    public class H1501_tagCountryInfo : GameNetPackBasic
    {
        [BYTE] public ushort CountryCount;
        [Many(nameof(CountryCount))] public tagCountry[] CountryInfo;

        public class tagCountry
        {
            [BYTE] public short CountryID;
            [DWORD] public int KingID;
            [BYTE] public ushort KingNameLen;
            [Chars(nameof(KingNameLen))] public string KingName;
            [WORD] public short Revenue;
        }
    }
}
