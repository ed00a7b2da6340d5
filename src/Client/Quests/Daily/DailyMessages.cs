using Vexal.UI;

public class HA315_tagMCDailyActionCnt : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCDailyActionInfo[] ActionInfo;

    public class tagMCDailyActionInfo
    {
        [DWORD] public uint ActionID;
        [WORD] public ushort DayFinishCnt;
        [BYTE] public byte DayBuyTimes, DayItemTimes;
        [DWORD] public uint WeekFinishCnt;
    }
}

public class DTCA315_tagMCDailyActionCnt : DtcBasic<HA315_tagMCDailyActionCnt>
{
    public override void Done(HA315_tagMCDailyActionCnt record) =>
        DailyQuestModel.Instance.OnDailyQuestCompletedTimesUpdate(record);
}

public class HA333_tagMCDailyActivityInfoList : GameNetPackBasic
{
    [DWORD] public uint CurValue, UsableActivePoint;
    [BYTE] public byte StageIndex;
    [DWORD] public uint AwardRecord, ExtraPoint;
}

public class DTCA333_tagMCDailyActivityInfoList : DtcBasic<HA333_tagMCDailyActivityInfoList>
{
    public override void Done(HA333_tagMCDailyActivityInfoList record)
    {
        DailyQuestModel.Instance.OnDailyQuestActiveValueInfoUpdate(record);
        MultipleRealmPointModel.Instance.SetAlreadyRealmPoint((int)record.ExtraPoint);
    }
}

/// <summary>Achievement progress.</summary>
public class HA340_tagMCSuccessInfoList : GameNetPackBasic
{
    [WORD] public ushort count;
    [Many(nameof(count))] public tagMCSuccessInfo[] SuccessInfoList;

    public class tagMCSuccessInfo
    {
        [WORD] public ushort SuccType, Len;
        [Chars(nameof(Len))] public string Condition;
        [DWORD] public uint CntValue;
    }
}

public class DTCA340_tagMCSuccessInfoInfoList : DtcBasic<HA340_tagMCSuccessInfoList>
{
    public override void Done(HA340_tagMCSuccessInfoList record)
    {
        var achievements = AchievementModel.Instance;
        foreach (var successInfo in record.SuccessInfoList ?? [])
        {
            if (RecordReading.TryParse(successInfo.Condition) is not { } text
                || RecordReading.ReadLenient<int[]>(text) is not { } condition
                || !achievements.GetAchievementIdByTypeCondition(successInfo.SuccType, condition, out var ids))
                continue;
            foreach (int id in ids) achievements.UpdateAchievementProgress(id, (int)successInfo.CntValue);
            achievements.UpdateSuccessBPRedpoint(0, successInfo.SuccType);
        }
    }
}

public class HA342_tagMCSuccessFinishAwardRecordList : GameNetPackBasic
{
    [WORD] public ushort RecordCnt;
    [Many(nameof(RecordCnt))] public tagMCSuccessFinishAwardRecord[] RecordList;

    public class tagMCSuccessFinishAwardRecord
    {
        [WORD] public ushort RecordIndex;
        [DWORD] public uint Record, PassportRecord;
    }
}

public class DTCA342_tagMCSuccessFinishAwardRecordList : DtcBasic<HA342_tagMCSuccessFinishAwardRecordList>
{
    /// <summary>Each number holds 31 flags, because its highest bit is not used.</summary>
    const int BitsPerRecord = 31;

    public override void Done(HA342_tagMCSuccessFinishAwardRecordList record)
    {
        var achievements = AchievementModel.Instance;
        foreach (var one in record.RecordList ?? [])
            for (int bit = 0; bit < BitsPerRecord; bit++)
                achievements.UpdateAchievementCompleteState(one.RecordIndex * BitsPerRecord + bit,
                    (one.Record >> bit & 1) == 1, (one.PassportRecord >> bit & 1) == 1);
    }
}

/// <summary>Requests the reward of an achievement, or that of the pass.</summary>
[Wrapped(0x03FE)]
public class CA542_tagMCGetSuccessAward : GameNetPackBasic
{
    [DWORD] public uint SuccID;
    [BYTE] public byte IsPassport;
}

public class HB027_tagMCActivityPlaceInfo : GameNetPackBasic
{
    [DWORD] public uint StartTime;
    [BYTE] public byte PlaceCount, RewardCount, RewardLen;
    [Chars(nameof(RewardLen))] public string RewardInfo;
    [DWORD] public uint TodayExp, TodayExpPoint, YestordayExp, YestordayExpPoint;
}

public class DTCB027_tagMCActivityPlaceInfo : DtcBasic<HB027_tagMCActivityPlaceInfo>
{
    public override void Done(HB027_tagMCActivityPlaceInfo record) => DailyQuestModel.Instance.OnActivityPlaceInfo(record);
}

public class HA341_tagMCSuccessFinish : GameNetPackBasic
{
    [DWORD] public uint SuccID;
}

public class DTCA341_tagMCSuccessFinish : DtcBasic;

/// <summary>Starts searches at the activity place.</summary>
[Wrapped(0x03FE)] public class CB027_tagCMActivityPlaceStart : GameNetPackBasic;

/// <summary>Finishes this number of searches at once.</summary>
[Wrapped(0x03FE)]
public class CB028_tagCMActivityPlaceQuickFinish : GameNetPackBasic
{
    [BYTE] public byte FinishCount;
}

[Wrapped(0x03FE)] public class CB029_tagCMActivityPlaceQuery : GameNetPackBasic;
