using Vexal.UI;

// The first-week event and the festivals have records of their own with the same fields.

/// <summary>Tasks of each day, and the rewards for points.</summary>
public abstract class WeekPartyInfo : TaskDaysInfo
{
    [BYTE] public byte DayCnt;
    [Many(nameof(DayCnt))] public tagMCWeekPartyDayInfo[] DayInfoList;
    [BYTE] public byte TCount;
    [Many(nameof(TCount))] public tagMCWeekPartyAction[] ActionInfo;

    public class tagMCWeekPartyDayInfo
    {
        [BYTE] public byte ActCnt;
        [WORD(nameof(ActCnt))] public ushort[] TemplateList;
        [BYTE] public byte PCount;
        [Many(nameof(PCount))] public tagMCWeekPartyItem[] PItemInfo;
    }

    public class tagMCWeekPartyItem
    {
        [WORD] public ushort NeedPoint;
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCnt;
        [BYTE] public byte IsBind;
    }

    public class tagMCWeekPartyAction
    {
        [DWORD] public uint TemplateID;
        [WORD] public ushort ActionType;
        [DWORD] public uint TotalTimes, SingleTimes, Point;
        [BYTE] public byte Count;
        [Many(nameof(Count))] public tagMCWeekPartyItem[] ItemInfo;
    }
}

/// <summary>The hero's progress on some of the days.</summary>
public abstract class WeekPartyPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCWeekPartyDayPlayerInfo[] DayInfoList;

    public class tagMCWeekPartyDayPlayerInfo
    {
        [DWORD] public uint DayIndex, Point, AwardRecord, ACount;
        [Many(nameof(ACount))] public tagMCWeekPartyTaskInfo[] TaskList;
    }

    public class tagMCWeekPartyTaskInfo
    {
        [WORD] public ushort TemplateID;
        [DWORD] public uint CurTimes, GotTimes;
    }
}

public class HAA0A_tagMCWeekPartyInfo : WeekPartyInfo;
public class HAA0B_tagMCWeekPartyPlayerInfo : WeekPartyPlayerInfo;
public class HAA20_tagMCFeastWeekPartyInfo : WeekPartyInfo;
public class HAA21_tagMCFeastWeekPartyPlayerInfo : WeekPartyPlayerInfo;

public class DTCAA0A_tagMCWeekPartyInfo : DtcBasic<HAA0A_tagMCWeekPartyInfo>
{
    public override void Done(HAA0A_tagMCWeekPartyInfo record)
    {
        OperationTimeHepler.Instance.OpenServiceAchievement(record);
        OpenServiceAchievementModel.Instance.WeekPartyInfo(record);
    }
}

public class DTCAA0B_tagMCWeekPartyPlayerInfo : DtcBasic<HAA0B_tagMCWeekPartyPlayerInfo>
{
    public override void Done(HAA0B_tagMCWeekPartyPlayerInfo record) =>
        OpenServiceAchievementModel.Instance.WeekPartyPlayerInfo(record);
}

public class DTCAA20_tagMCFeastWeekPartyInfo : DtcBasic<HAA20_tagMCFeastWeekPartyInfo>
{
    public override void Done(HAA20_tagMCFeastWeekPartyInfo record)
    {
        OperationTimeHepler.Instance.SpringFestival(record);
        SpringFestivalModel.Instance.SpringFestivalTemplate(record);
    }
}

public class DTCAA21_tagMCFeastWeekPartyPlayerInfo : DtcBasic<HAA21_tagMCFeastWeekPartyPlayerInfo>
{
    public override void Done(HAA21_tagMCFeastWeekPartyPlayerInfo record) =>
        SpringFestivalModel.Instance.SpringFestivalInfo(record);
}
