using Vexal.UI;

/// <summary>The total money the player has grabbed from opening-server red packets and the number of grabs.</summary>
public class HAB24_tagMCOpenServerRedPacketInfo : GameNetPackBasic
{
    [DWORD] public uint MoneyNum;
    [WORD] public ushort GrabCnt;
    [DWORD] public uint StartTime;
}

public class DTCAB24_tagMCOpenServerRedPacketInfo : DtcBasic<HAB24_tagMCOpenServerRedPacketInfo>
{
    public override void Done(HAB24_tagMCOpenServerRedPacketInfo record) => OSRedEnvelopeModel.Instance.UpdateOSRedEnvelope(record);
}

public class HAB25_tagMCFeastRedPackInfo : GameNetPackBasic
{
    [DWORD] public uint MoneyNum;
    [WORD] public ushort GrabCnt;
}

public class DTCAB25_tagMCFeastRedPackInfo : DtcBasic<HAB25_tagMCFeastRedPackInfo>
{
    public override void Done(HAB25_tagMCFeastRedPackInfo record) => FestivalRedpackModel.Instance.OnReceivePackage(record);
}

/// <summary>Id and type of the red packet.</summary>
[Wrapped(0x03FE)]
public class CAB12_tagCMGrabFamilyRedPacket : GameNetPackBasic
{
    [DWORD] public uint RedPaketID;
    [BYTE] public byte GetWay;
}

/// <summary>The ids of red packets that no longer exist.</summary>
public class HAC05_tagGCRedPacketDel : GameNetPackBasic
{
    [DWORD] public uint Cnt;
    [DWORD(nameof(Cnt))] public uint[] DelRedPacketID;
}

public class DTCAC05_tagGCRedPacketDel : DtcBasic<HAC05_tagGCRedPacketDel>
{
    public override void Done(HAC05_tagGCRedPacketDel record) => RedEnvelopeModel.Instance.UpdateRedEnvelope(record);
}

public class HA404_tagGCFamilyRedPacketInfo : GameNetPackBasic
{
    [BYTE] public byte IsAll, Count;
    [Many(nameof(Count))] public tagRedPacketInfo[] RedPacketInfo;

    public class tagRedPacketInfo
    {
        [DWORD] public uint RedPacketID, PlayerID;
        [Chars(33)] public string Name;
        [DWORD] public uint Time;
        [BYTE] public byte PlayeJob, MoneyType;
        [WORD] public ushort MoneyNum;
        [BYTE] public byte GetWay, PacketCnt, State;
        [Chars(33)] public string Wish;
    }
}

public class DTCA404_tagGCFamilyRedPacketInfo : DtcBasic<HA404_tagGCFamilyRedPacketInfo>
{
    public override void Done(HA404_tagGCFamilyRedPacketInfo record) => RedEnvelopeModel.Instance.UpdateRedEnvelope(record);
}

/// <summary>Who has grabbed how much of one red packet.</summary>
public class HA405_tagGCFamilyRedPacketGrabInfo : GameNetPackBasic
{
    [DWORD] public uint RedPacketID;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagGrabInfo[] GrabInfo;

    public class tagGrabInfo
    {
        [Chars(33)] public string Name;
        [BYTE] public byte PlayeJob;
        [DWORD] public uint MoneyNum;
    }
}

public class DTCA405_tagGCFamilyRedPacketGrabInfo : DtcBasic<HA405_tagGCFamilyRedPacketGrabInfo>
{
    public override void Done(HA405_tagGCFamilyRedPacketGrabInfo record) => RedEnvelopeModel.Instance.UpdateRedEnvelope(record);
}

/// <summary>The money the hero has already put into guild red packets today.</summary>
public class HA505_tagMCFamilyRedPacketGoldLimit : GameNetPackBasic
{
    [DWORD] public uint HasSendGold;
}

public class DTCA505_tagMCFamilyRedPacketGoldLimit : DtcBasic<HA505_tagMCFamilyRedPacketGoldLimit>
{
    public override void Done(HA505_tagMCFamilyRedPacketGoldLimit record) => RedPacketModel.Instance.UseLimit = (int)record.HasSendGold;
}

[Wrapped(0x03FE)]
public class CA608_tagCMSendFamilyRedPacket : GameNetPackBasic
{
    [DWORD] public uint RedPacketID;
    [WORD] public ushort PacketCnt, MoneyNum;
    [Chars(33)] public string Wish;
}

public class HAC11_tagGCFeastRedPacketInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort LimitLV;
    [BYTE] public byte ResetType, RedPacketDays;
    [Many(nameof(RedPacketDays))] public tagGCFeastRedPacketDay[] RedPacketDayList;

    public class tagGCFeastRedPacketDay
    {
        [BYTE] public byte RedPacketCount;
        [WORD(nameof(RedPacketCount))] public ushort[] RedPacketIDList;
    }
}

public class DTCAC11_tagGCFeastRedPacketInfo : DtcBasic<HAC11_tagGCFeastRedPacketInfo>
{
    public override void Done(HAC11_tagGCFeastRedPacketInfo record) => OperationTimeHepler.Instance.OnReceivePackage(record);
}
