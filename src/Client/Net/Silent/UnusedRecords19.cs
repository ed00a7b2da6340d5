/// <summary>
/// Records with the commands 0x1900 to 0x19FF, about player labels. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords19
{
    public class H1901_tagAddSysLabelToPlayer : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [Chars(33)] public string PlayerName;
        [DWORD] public int LabelID;
        [Chars(20)] public string Time;
    }

    public class H1902_tagAddLabelToPlayer : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [Chars(33)] public string szPlayerName;
        [DWORD] public int LabelID;
        [Chars(21)] public string LabelContext;
        [Chars(20)] public string Time;
    }

    public class H1903_tagDeletePlayerLabel : GameNetPackBasic
    {
        [DWORD] public int LabelID;
    }

    public class H1904_tagPlayerPersonalInfo : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [Chars(101)] public string Signature;
        [Chars(33)] public string PlayerName;
        [Chars(15)] public string AccountName;
        [Chars(3)] public string szSex;
        [WORD] public short Age;
        [Chars(21)] public string Birthday;
        [Chars(19)] public string QQ;
        [Chars(41)] public string Mail;
        [Chars(11)] public string Province;
        [Chars(11)] public string City;
        [BYTE] public short IsFindByLabel, IsCloseFriendLabel;
        [WORD] public ushort LabelCount;
        [Many(nameof(LabelCount))] public tagPlayerLabel[] LabelList;

        public class tagPlayerLabel
        {
            [DWORD] public int LabelID, PlayerID;
            [Chars(33)] public string PlayerName;
            [Chars(21)] public string LabelContent;
            [Chars(20)] public string Time;
        }
    }

    public class H1905_tagSameLabelPlayer : GameNetPackBasic
    {
        [WORD] public ushort PlayerCount;
        [Many(nameof(PlayerCount))] public tagSameLabelPlayerInfo[] PlayerList;

        public class tagSameLabelPlayerInfo
        {
            [DWORD] public int PlayerID;
            [Chars(33)] public string PlayerName;
            [BYTE] public short Sex;
            [WORD] public short LV;
            [BYTE] public short Job;
        }
    }

    public class H1906_tagPlayerSignature : GameNetPackBasic
    {
        [Chars(101)] public string Signature;
    }

    public class H1907_tagPlayerPersonalBaseInfo : GameNetPackBasic
    {
        [Chars(33)] public string PlayerName;
        [Chars(15)] public string AccountName;
        [Chars(3)] public string szSex;
        [WORD] public short Age;
        [Chars(21)] public string Birthday;
        [Chars(19)] public string QQ;
        [Chars(41)] public string Mail;
        [Chars(11)] public string Province;
        [Chars(11)] public string City;
    }
}
