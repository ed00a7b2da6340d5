/// <summary>
/// Records with the commands 0xA100 to 0xA1FF, about guild applications. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecordsA1
{
    public class HA101_tagViewFamilyRequestMemberInfo : GameNetPackBasic
    {
        [BYTE] public ushort RequestMemberCount;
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
