using Vexal.UI;

/// <summary>Fields that all events with daily tasks have in common: their dates, how a day resets, and the minimum level.</summary>
public abstract class TaskDaysInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort AdvanceMinutes;
    [BYTE] public byte IsDayReset, ResetType;
    [WORD] public ushort LimitLV;
}

public class HAA0C_tagMCActLoginAwardInfo : TaskDaysInfo
{
    [BYTE] public byte DayCnt;
    [Many(nameof(DayCnt))] public tagMCActLoginAwardDayInfo[] DayInfoList;
    [BYTE] public byte TCount;
    [Many(nameof(TCount))] public tagMCActLoginAwardAction[] ActionInfo;

    public class tagMCActLoginAwardDayInfo
    {
        [BYTE] public byte ActCnt;
        [WORD(nameof(ActCnt))] public ushort[] TemplateList;
        [WORD] public ushort WorldLV;
    }

    public class tagMCActLoginAwardAction
    {
        [DWORD] public uint TemplateID;
        [WORD] public ushort ActionType;
        [DWORD] public uint TotalTimes, SingleTimes;
        [WORD] public ushort Count;
        [Chars(nameof(Count))] public string ItemInfo;
    }
}

public class DTCAA0C_tagMCActLoginAwardInfo : DtcBasic<HAA0C_tagMCActLoginAwardInfo>
{
    public override void Done(HAA0C_tagMCActLoginAwardInfo record)
    {
        OperationTimeHepler.Instance.RefreshLoginReward(record);
        LoginRewardModel.Instance.LoginAwardInfo(record);
    }
}

public class HAA0D_tagMCActLoginAwardPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCActLoginAwardDayPlayerInfo[] DayInfoList;

    public class tagMCActLoginAwardDayPlayerInfo
    {
        [DWORD] public uint DayIndex, ACount;
        [Many(nameof(ACount))] public tagMCActLoginAwardTaskInfo[] TaskList;
    }

    public class tagMCActLoginAwardTaskInfo
    {
        [WORD] public ushort TemplateID, CurTimes, GotTimes;
    }
}

public class DTCAA0D_tagMCActLoginAwardPlayerInfo : DtcBasic<HAA0D_tagMCActLoginAwardPlayerInfo>
{
    public override void Done(HAA0D_tagMCActLoginAwardPlayerInfo record) =>
        LoginRewardModel.Instance.LoginAwardPlayerInfo(record);
}
