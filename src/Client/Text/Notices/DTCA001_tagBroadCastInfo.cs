using Vexal.UI;

/// <summary>Something to tell everybody again and again, in the server's seconds and in minutes between.</summary>
public class HA001_tagBroadCastInfo : GameNetPackBasic
{
    [DWORD] public uint StartTime, EndTime;
    [WORD] public ushort Interval, MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    /// <summary>1 = what was told before is over.</summary>
    [BYTE] public byte IsDelOthers;
}

public class DTCA001_tagBroadCastInfo : DtcBasic<HA001_tagBroadCastInfo>
{
    public override void Done(HA001_tagBroadCastInfo told) => GMNotify.Instance.Notify(told);
}
