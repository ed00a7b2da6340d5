/// <summary>Records about families of the extended protocol that this client neither hears nor sends.</summary>
public static class SilentRecordsA1
{
    public class HA101_tagViewFamilyRequestMemberInfo : GameNetPackBasic
    {
        [BYTE] public ushort RequestMemberCount;
        /// <summary>
        /// RequestMemberCount sets how many entries follow. Each takes 16 bytes plus NameLen, so a
        /// name of 5 bytes makes 21, and a wrong NameLen would shift the fields after the name and
        /// the entries that follow.
        /// </summary>
        [Many(nameof(RequestMemberCount))] public tagtMemberInfo[] MemberInfo;

        public class tagtMemberInfo
        {
            [DWORD] public int PlayerID;
            [BYTE] public short NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [BYTE] public short PlayerLV, PlayeJob;
            [DWORD] public int PlayeFightPower, RequestTime;
            [BYTE] public short IsOnLine;
        }
    }

    public class HA102_tagFamilyImpeachData : GameNetPackBasic
    {
        [DWORD] public int PlayerID, StartTime;
    }
}
