/// <summary>Records about countries that this client neither hears nor sends.</summary>
public static class SilentRecords15
{
    public class H1501_tagCountryInfo : GameNetPackBasic
    {
        [BYTE] public ushort CountryCount;
        /// <summary>
        /// CountryCount gives the number of entries, and its single byte limits the list to 255. An
        /// entry takes 8 bytes plus its name, so 12 for a name of 4 bytes.
        /// </summary>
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
