// What people say, and system messages by key.

/// <summary>Somebody speaks on a channel.</summary>
public abstract class TalkRecord : GameNetPackBasic
{
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [DWORD] public uint PlayerID;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
    [DWORD] public uint ExtraValue;
    /// <summary>Who the speaker is, by position: VIP level 2 digits, game master 1, job 1, chat bubble 2, server group 7, level 4.</summary>
    [Chars(256)] public string Extras;
}

/// <summary>To the world.</summary>
public class H0201_tagTalkGong : TalkRecord;

/// <summary>To the guild.</summary>
public class H0203_tagTalkBang : TalkRecord;

/// <summary>To the team.</summary>
public class H0205_tagTalkDui : TalkRecord;

/// <summary>Across the servers.</summary>
public class H0208_tagTalkCountry : TalkRecord;

/// <summary>From one player to another.</summary>
public class H0206_tagTalkMi : GameNetPackBasic
{
    [BYTE] public byte TalkType, SrcNameLen;
    [Chars(nameof(SrcNameLen))] public string SrcName;
    [DWORD] public uint PlayerID;
    [BYTE] public byte ToNameLen;
    [Chars(nameof(ToNameLen))] public string ToName;
    [DWORD] public uint ToPlayerID;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
    [DWORD] public uint ExtraValue;
    [Chars(256)] public string Extras;
}

/// <summary>To everybody near by.</summary>
public class H0207_tagTalkArea : GameNetPackBasic
{
    [BYTE] public byte SrcNameLen;
    [Chars(nameof(SrcNameLen))] public string SrcName;
    [DWORD] public uint PlayerID;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
    [DWORD] public uint ExtraValue;
    [Chars(256)] public string Extras;
}

/// <summary>A system message by its key, with what belongs in its gaps.</summary>
public class H0212_tagNotifyCode : GameNetPackBasic
{
    [BYTE] public byte MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    [BYTE] public byte ParCount;
    [Many(nameof(ParCount))] public tagNotifyStr[] Pars;

    /// <summary>A text where there is one, else a number.</summary>
    public class tagNotifyStr
    {
        [DWORD] public uint MsgInt;
        [BYTE] public byte Len;
        [Chars(nameof(Len))] public string Msg;
    }
}

/// <summary>The hero speaks on a channel.</summary>
public abstract class TalkRequest : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
}

public class C0201_tagCTalkGong : TalkRequest;
public class C0203_tagCTalkBang : TalkRequest;
public class C0205_tagCTalkDui : TalkRequest;
public class C0207_tagCTalkArea : TalkRequest;
public class C0208_tagCTalkCountry : TalkRequest;

public class C0209_tagCTalkMiFix : GameNetPackBasic
{
    [BYTE] public byte TalkType;
    [DWORD] public uint PlayerID;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Content;
}
