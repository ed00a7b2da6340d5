// The server's time and days.

[Wrapped(0x1801)] public class CA002_tagClientRequestServerTime : GameNetPackBasic;

/// <summary>The server's wall clock.</summary>
public class HA004_tagServerDateTime : GameNetPackBasic
{
    [WORD] public ushort Year;
    [BYTE] public byte Month, Day, Hour, Minute, Second;
    [DWORD] public uint MicSecond;
}

/// <summary>Days since the server opened and since servers were merged into it, with its clock.</summary>
public class HA005_tagOpenServerDay : GameNetPackBasic
{
    [WORD] public ushort Day;
    [BYTE] public byte IsMixServer;
    [WORD] public ushort MixDay;
    /// <summary>1 Monday to 7 Sunday.</summary>
    [BYTE] public byte OpenWeekday;
    [WORD] public ushort NowYear;
    [BYTE] public byte NowMonth, NowDay, NowHour, NowMinute, NowSecond;
    [DWORD] public uint NowMicSecond;
}

/// <summary>Something to tell everybody again and again, in the server's seconds and in minutes between.</summary>
public class HA001_tagBroadCastInfo : GameNetPackBasic
{
    [DWORD] public uint StartTime, EndTime;
    [WORD] public ushort Interval, MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    /// <summary>1 = what was told before is over.</summary>
    [BYTE] public byte IsDelOthers;
}
