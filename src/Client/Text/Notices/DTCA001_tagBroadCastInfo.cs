using Vexal.UI;

/// <summary>An announcement that is repeated. Start and end are in server seconds, the interval in minutes.</summary>
public class HA001_tagBroadCastInfo : GameNetPackBasic
{
    [DWORD] public uint StartTime, EndTime;
    [WORD] public ushort Interval, MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    /// <summary>1: removes all earlier announcements.</summary>
    [BYTE] public byte IsDelOthers;
}

public class DTCA001_tagBroadCastInfo : DtcBasic<HA001_tagBroadCastInfo>
{
    public override void Done(HA001_tagBroadCastInfo record) => GMNotify.Instance.Notify(record);
}
