using Vexal.UI;

/// <summary>Renames the hero with a rename item.</summary>
[Wrapped(0x03FE)]
public class CA122_tagUpdatePlayerName : GameNetPackBasic
{
    [BYTE] public byte NewNameLen;
    [Chars(nameof(NewNameLen))] public string NewName;
    [BYTE] public byte ItemIndex;
    [DWORD] public uint ServerID;
}

public class HA717_tagMCChatBubbleBoxState : GameNetPackBasic
{
    [DWORD] public uint BoxState;
}

public class DTCA717_tagMCChatBubbleBoxState : DtcBasic<HA717_tagMCChatBubbleBoxState>
{
    public override void Done(HA717_tagMCChatBubbleBoxState record) => ChatBubbleModel.Instance.UpdateBubbleState(record);
}

/// <summary>A trumpet message.</summary>
[Wrapped(0x03FE)]
public class CA217_tagCMPYSpeaker : GameNetPackBasic
{
    [BYTE] public byte SpeakerType, IsUseGold, ItemIndex;
    [WORD] public ushort TextLen;
    [Chars(nameof(TextLen))] public string Text;
}

/// <summary>Use a chat bubble.</summary>
[Wrapped(0x03FE)]
public class CA230_tagCMSetChatBubbleBox : GameNetPackBasic
{
    [BYTE] public byte BubbleBoxType;
}

/// <summary>A trumpet (loudspeaker) message.</summary>
public class HA9A3_tagGCPYSpeakerContent : GameNetPackBasic
{
    [BYTE] public byte AccIDLen;
    [Chars(nameof(AccIDLen))] public string AccID;
    [DWORD] public uint PlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [BYTE] public byte SpeakerType;
    [WORD] public ushort TextLen;
    [Chars(nameof(TextLen))] public string Text;
    [DWORD] public uint ExtraValue;
    [Chars(256)] public string Extras;
}

public class DTCA9A3_tagGCPYSpeakerContent : DtcBasic<HA9A3_tagGCPYSpeakerContent>
{
    public override void Done(HA9A3_tagGCPYSpeakerContent record) => ChatCtrl.Inst.RevChatInfo(record);
}

public class HB311_tagGCTalkCache : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte ChannelType, NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [DWORD] public uint PlayerID, Time;
        [WORD] public ushort Len;
        [Chars(nameof(Len))] public string Content;
        [Chars(256)] public string Extras;
    }
}

public class DTCB311_tagGCTalkCache : DtcBasic<HB311_tagGCTalkCache>
{
    public override void Done(HB311_tagGCTalkCache record) => ChatCtrl.Inst.RevChatInfo(record);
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

/// <summary>A voice chat message (sender, receiver, voice data bytes, extra texts).</summary>
public class HB310_tagGCVoiceChat : GameNetPackBasic
{
    [BYTE] public byte ChannelType, SrcNameLen;
    [Chars(nameof(SrcNameLen))] public string SrcName;
    [DWORD] public uint PlayerID;
    [BYTE] public byte ToNameLen;
    [Chars(nameof(ToNameLen))] public string ToName;
    [DWORD] public uint ToPlayerID;
    [WORD] public ushort Len;
    [BYTE(nameof(Len))] public byte[] Content;
    [DWORD] public uint ExtraValue;
    [Chars(256)] public string Extras;
}

public class DTCB310_tagGCVoiceChat : DtcBasic;

// Passes the messages of players to their channel.

/// <summary>World channel.</summary>
public class H0201_tagTalkGong : TalkRecord;

public class DTC0201_tagTalkGong : DtcBasic<H0201_tagTalkGong>
{
    public override void Done(H0201_tagTalkGong talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

/// <summary>Guild channel.</summary>
public class H0203_tagTalkBang : TalkRecord;

public class DTC0203_tagTalkBang : DtcBasic<H0203_tagTalkBang>
{
    public override void Done(H0203_tagTalkBang talk) => ChatCtrl.Inst.RevChatInfo(talk, 0);
}

/// <summary>Team channel.</summary>
public class H0205_tagTalkDui : TalkRecord;

public class DTC0205_tagTalkDui : DtcBasic<H0205_tagTalkDui>
{
    public override void Done(H0205_tagTalkDui talk) => ChatCtrl.Inst.RevChatInfo(talk);
}

/// <summary>Private message.</summary>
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

/// <summary>Area channel, for players nearby.</summary>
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

/// <summary>Channel across the servers.</summary>
public class H0208_tagTalkCountry : TalkRecord;

public class DTC0208_tagTalkCountry : DtcBasic<H0208_tagTalkCountry>
{
    public override void Done(H0208_tagTalkCountry talk) => ChatCtrl.Inst.RevChatInfo(talk);
}
