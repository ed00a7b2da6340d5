using Vexal.UI;

/// <summary>Result of the hero's offline fights.</summary>
public class HB409_tagMCTJGInfo : GameNetPackBasic
{
    [DWORD] public uint Exp1, Exp2, Times;
    [WORD] public ushort PurpleEquip, OrangeEquip, EatPurpleEquip, BeforeLV, GiveCnt;
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagItem[] Items;

    public class tagItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort Count;
    }
}

public class DTCB409_tagMCTJGInfo : DtcBasic<HB409_tagMCTJGInfo>
{
    public override void Done(HB409_tagMCTJGInfo record) => OffLineOnHookModel.Instance.MCTJGInfo(record);
}

/// <summary>Offline fights that ended early with the hero's death.</summary>
public class HB410_tagMCTJGDeadPay : GameNetPackBasic
{
    [DWORD] public uint Times, DeadTime, Exp, Exp1;
}

public class DTCB410_tagMCTJGDeadPay : DtcBasic<HB410_tagMCTJGDeadPay>
{
    public override void Done(HB410_tagMCTJGDeadPay record) => ResourcesBackModel.Instance.ResourcesBackHangUpExperience(record);
}

public class HA30D_tagMCDaySignInfo : GameNetPackBasic
{
    [BYTE] public byte DaySignCount, ReplenishSignCount, IsSign, IsFrist;
    [WORD] public ushort TotalSignCount;
}

public class DTCA30D_tagMCDaySignInfo : DtcBasic<HA30D_tagMCDaySignInfo>
{
    public override void Done(HA30D_tagMCDaySignInfo record) => SignInModel.Instance.OnRefreshData(record);
}

/// <summary>Numbers of prayers, by type.</summary>
public class HA330_tagMCBuySomething : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagInfo[] Infos;

    public class tagInfo
    {
        [BYTE] public byte Type, BuyCnt, HistoryBuyCnt;
        [DWORD] public uint LastFreeTime;
    }
}

public class DTCA330_tagMCBuySomething : DtcBasic<HA330_tagMCBuySomething>
{
    public override void Done(HA330_tagMCBuySomething record) => PrayerModel.Instance.OnUpdatePrayerData(record);
}

/// <summary>Rewards of missed activities that can be recovered.</summary>
public class HA349_tagMCRecoverNum : GameNetPackBasic
{
    [BYTE] public byte Num;
    [Many(nameof(Num))] public tagNumInfo[] NumInfo;

    public class tagNumInfo
    {
        [BYTE] public byte Index, RecoverCnt, ExtraCnt, ExtraData, ExtraData2, HaveRecover;
    }
}

public class DTCA349_tagMCRecoverNum : DtcBasic<HA349_tagMCRecoverNum>
{
    public override void Done(HA349_tagMCRecoverNum record) => ResourcesBackModel.Instance.ResourcesBackAcceptance(record);
}

/// <summary>0 signs in for today, 1 makes up a missed day.</summary>
[Wrapped(0x03FE)]
public class CA509_tagCMDaySign : GameNetPackBasic
{
    [BYTE] public byte Day;
}

/// <summary>13 for a copper prayer, 14 for an experience prayer.</summary>
[Wrapped(0x03FE)]
public class CA530_tagCMBuySomething : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The recovery kind, then the ids of the activities, then how often each of them is recovered.</summary>
[Wrapped(0x03FE)]
public class CA553_tagCMRecoverGain : GameNetPackBasic
{
    [BYTE] public byte Type, Cnt;
    [BYTE(nameof(Cnt))] public byte[] IndexList;
    [BYTE(nameof(Cnt))] public byte[] RecoverCntList;
}

public class HA308_tagMCOnlinePrize : GameNetPackBasic
{
    [DWORD] public uint OnlineTime;
    [BYTE] public byte Len;
    [DWORD(nameof(Len))] public uint[] PrizeInfo;
}

public class DTCA308_tagMCOnlinePrize : DtcBasic;
