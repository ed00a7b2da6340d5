/*
 * Describes two server records about events and passes them on. The attributes give the size or
 * count of each field, and the Done method of the matching DtcBasic class hands the record to
 * OperationTimeHepler, which parses the texts.
 */
using Vexal.UI;

/// <summary>The multiple-experience activity.</summary>
public class HAC06_tagGCMultiExpRateInfo : GameNetPackBasic
{
    /// <summary>
    /// Ten characters are just enough for a date such as "2025-12-31". If this or the end date is
    /// empty, the event is closed.
    /// </summary>
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ActivityTimeCount;
    /// <summary>
    /// The length is given by ActivityTimeCount, which nameof ties to this array.
    /// </summary>
    [Many(nameof(ActivityTimeCount))] public tagGCMultiExpRateTime[] ActivityTime;
    [WORD] public ushort LimitLV;
    [DWORD] public uint AddExpRate;

    public class tagGCMultiExpRateTime
    {
        [Chars(5)] public string StartTime;
        [Chars(5)] public string EndtTime;
    }
}

public class DTCAC06_tagGCMultiExpRateInfo : DtcBasic<HAC06_tagGCMultiExpRateInfo>
{
    public override void Done(HAC06_tagGCMultiExpRateInfo record) => OperationTimeHepler.Instance.UpdateMultipleExp(record);
}

/// <summary>The multiple-realm-point days.</summary>
public class HAC0A_tagGCMultiRealmPointInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte Multiple;
    [WORD] public ushort LimitLV;
    /// <summary>
    /// Converted to int when it is stored as limitRealmPoint.
    /// </summary>
    [DWORD] public uint LimitPoint;
}

public class DTCAC0A_tagGCMultiRealmPointInfo : DtcBasic<HAC0A_tagGCMultiRealmPointInfo>
{
    public override void Done(HAC0A_tagGCMultiRealmPointInfo record) => OperationTimeHepler.Instance.RefreshNTimesPractice(record);
}
