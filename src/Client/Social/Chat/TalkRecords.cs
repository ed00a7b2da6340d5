// What people say goes to the channel where they said it.

/// <summary>To the world.</summary>
public class H0201_tagTalkGong : TalkRecord;

public class DTC0201_tagTalkGong : DtcBasic<H0201_tagTalkGong>
{
    public override void Done(H0201_tagTalkGong talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

/// <summary>To the guild.</summary>
public class H0203_tagTalkBang : TalkRecord;

public class DTC0203_tagTalkBang : DtcBasic<H0203_tagTalkBang>
{
    public override void Done(H0203_tagTalkBang talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

/// <summary>To the team.</summary>
public class H0205_tagTalkDui : TalkRecord;

public class DTC0205_tagTalkDui : DtcBasic<H0205_tagTalkDui>
{
    public override void Done(H0205_tagTalkDui talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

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

public class DTC0206_tagTalkMi : DtcBasic<H0206_tagTalkMi>
{
    public override void Done(H0206_tagTalkMi talk) => ChatCtrl.Inst.RevChatInfo(talk);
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

public class DTC0207_tagTalkArea : DtcBasic<H0207_tagTalkArea>
{
    public override void Done(H0207_tagTalkArea talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

/// <summary>Across the servers.</summary>
public class H0208_tagTalkCountry : TalkRecord;

public class DTC0208_tagTalkCountry : DtcBasic<H0208_tagTalkCountry>
{
    public override void Done(H0208_tagTalkCountry talk) => ChatCtrl.Inst.RevChatInfo(talk);
}
