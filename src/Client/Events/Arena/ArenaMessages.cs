using Vexal.UI;

[Wrapped(0x03FE)]
public class CA51D_tagCMWearMagicWeapon : GameNetPackBasic
{
    [DWORD] public uint MWID;
    [BYTE] public byte State;
}

/// <summary>Sent when matching has started. IsRobot is 1 if the client has to simulate the opponent.</summary>
public class HC002_tagGCCrossRealmPKStartMatch : GameNetPackBasic
{
    [BYTE] public byte IsRobot;
}

public class DTCC002_tagGCCrossRealmPKStartMatch : DtcBasic<HC002_tagGCCrossRealmPKStartMatch>
{
    public static event Action? CrossServerStartMatchEvent;

    public override void Done(HC002_tagGCCrossRealmPKStartMatch record)
    {
        if (!CrossServerOneVsOneModel.Instance.IsSearchRequested) return;
        if (record.IsRobot == 1)
        {
            ClientCrossServerOneVsOne.FakeMatchOk();
            return;
        }
        CrossServerOneVsOneModel.Instance.IsMatching = true;
        Signals.RaiseEach(CrossServerStartMatchEvent);
    }
}

/// <summary>The result of a duel.</summary>
public class HC003_tagGCCrossRealmPKOverInfo : GameNetPackBasic
{
    [Chars(19)] public string TimeStr;
    [BYTE] public byte OverType;
    [DWORD] public uint WinnerID;
    [BYTE] public byte RoundCount;
    [DWORD(nameof(RoundCount))] public uint[] RoundWinnerID;
    [WORD] public ushort AddScore;
    [DWORD] public uint Score;
    [BYTE] public byte DanLV;
    [WORD] public ushort CWinCnt;
    [BYTE] public byte TagNameLen;
    [Chars(nameof(TagNameLen))] public string TagName;
}

public class DTCC003_tagGCCrossRealmPKOverInfo : DtcBasic<HC003_tagGCCrossRealmPKOverInfo>
{
    public override void Done(HC003_tagGCCrossRealmPKOverInfo record) => CrossServerOneVsOneModel.Instance.UpdatePKResultInfo(record);
}

/// <summary>The arena zones with their seasons (dates as 10-byte date texts, the end time as a 5-byte time text).</summary>
public class HC004_tagGCCrossRealmPKSeasonInfo : GameNetPackBasic
{
    [BYTE] public byte ZoneCount;
    [Many(nameof(ZoneCount))] public tagZone[] ZoneList;

    public class tagZone
    {
        [BYTE] public byte ZoneID, ZoneNameLen;
        [Chars(nameof(ZoneNameLen))] public string ZoneName;
        [WORD] public ushort SeasonCount;
        [Many(nameof(SeasonCount))] public tagSeason[] SeasonList;
    }

    public class tagSeason
    {
        [WORD] public ushort SeasonID;
        [Chars(10)] public string StartDate;
        [Chars(10)] public string EndDate;
        [Chars(5)] public string EndTime;
    }
}

public class DTCC004_tagGCCrossRealmPKSeasonInfo : DtcBasic<HC004_tagGCCrossRealmPKSeasonInfo>
{
    public override void Done(HC004_tagGCCrossRealmPKSeasonInfo record) => CrossServerOneVsOnePKSeason.Instance.UpdatePkSeason(record);
}

/// <summary>The ranking of one zone and season, best first.</summary>
public class HC005_tagGCCrossRealmPKBillboardInfo : GameNetPackBasic
{
    [BYTE] public byte ZoneID, SeasonID;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagGCCrossRealmPKBillboardData[] PKBillboardList;

    public class tagGCCrossRealmPKBillboardData
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string PlayerName;
        [BYTE] public byte Job;
        [DWORD] public uint FightPower;
        [WORD] public ushort RealmLV;
        [DWORD] public uint PKScore;
        [BYTE] public byte DanLV;
    }
}

public class DTCC005_tagGCCrossRealmPKBillboardInfo : DtcBasic<HC005_tagGCCrossRealmPKBillboardInfo>
{
    public override void Done(HC005_tagGCCrossRealmPKBillboardInfo record) =>
        CrossServerOneVsOneRewardModel.Instance.CrossRealmPKBillboardInfo(record);
}

public class HC006_tagGCCrossRealmPKSeasonState : GameNetPackBasic
{
    [BYTE] public byte ZoneID;
    [WORD] public ushort SeasonID;
    [BYTE] public byte SeasonState, MatchState, CrossZoneNameLen;
    [Chars(nameof(CrossZoneNameLen))] public string CrossZoneName;
}

public class DTCC006_tagGCCrossRealmPKSeasonState : DtcBasic<HC006_tagGCCrossRealmPKSeasonState>
{
    public override void Done(HC006_tagGCCrossRealmPKSeasonState record) => CrossServerOneVsOnePKSeason.Instance.UpdateSelfSeason(record);
}

[Wrapped(0x1801)]
public class CC001_tagCGViewCrossPKBillboard : GameNetPackBasic
{
    [BYTE] public byte ZoneID, SeasonID;
}

public class HC101_tagMCCrossRealmPKPlayerInfo : GameNetPackBasic
{
    [DWORD] public uint Score;
    [BYTE] public byte DanLV;
    [WORD] public ushort PKCount, WinCount, CWinCount;
    [BYTE] public byte DayPKCount, DayWinCount, DayBuyCount, DayItemAddCount;
}

public class DTCC101_tagMCCrossRealmPKPlayerInfo : DtcBasic<HC101_tagMCCrossRealmPKPlayerInfo>
{
    public override void Done(HC101_tagMCCrossRealmPKPlayerInfo record) => CrossServerOneVsOnePlayerInfo.Instance.UpdatePlayerInfo(record);
}

/// <summary>Claim states of the daily-fights, daily-wins, rank-level and season awards.</summary>
public class HC102_tagMCCrossRealmPKAwardState : GameNetPackBasic
{
    [DWORD] public uint DayPKCountAwardState, DayWinCountAwardState, DanLVAwardState;
    [BYTE] public byte SeasonAwardState;
}

public class DTCC102_tagMCCrossRealmPKAwardState : DtcBasic<HC102_tagMCCrossRealmPKAwardState>
{
    public override void Done(HC102_tagMCCrossRealmPKAwardState record) => CrossServerOneVsOneRewardModel.Instance.CrossRealmPKAwardState(record);
}

/// <summary>The hero's past seasons.</summary>
public class HC103_tagMCCrossRealmPKPlayerHisSeasonInfo : GameNetPackBasic
{
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagSeason[] SeasonList;

    public class tagSeason
    {
        [WORD] public ushort SeasonID, Order;
        [BYTE] public byte DanLV;
        [DWORD] public uint Score;
        [BYTE] public byte AwardLV;
    }
}

public class DTCC103_tagMCCrossRealmPKPlayerHisSeasonInfo : DtcBasic<HC103_tagMCCrossRealmPKPlayerHisSeasonInfo>
{
    public override void Done(HC103_tagMCCrossRealmPKPlayerHisSeasonInfo record) => CrossServerOneVsOneModel.Instance.OnReceivePackage(record);
}

/// <summary>Buys one more match for today.</summary>
[Wrapped(0x03FE)] public class CC102_tagCMCrossRealmPKBuy : GameNetPackBasic;

[Wrapped(0x03FE)]
public class CC103_tagCMCrossRealmPKGetAward : GameNetPackBasic
{
    [BYTE] public byte AwardType, AwardData;
}

[Wrapped(0x03FE)]
public class CC108_tagCMCrossRealmPKRobotOver : GameNetPackBasic
{
    [BYTE] public byte IsWin;
}
