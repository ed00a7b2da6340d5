using Vexal.UI;

/// <summary>The boss-reborn event with its tasks.</summary>
public class HAB04_tagMCBossRebornInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [BYTE] public byte ResetType;
    [WORD] public ushort LimitLV;
    [BYTE] public byte TaskCnt;
    [Many(nameof(TaskCnt))] public tagMCBossRebornTaskInfo[] TaskInfo;

    public class tagMCBossRebornTaskInfo
    {
        [BYTE] public byte TaskID, TotalTimes, SingleTimes, AwardItemCount;
        [Many(nameof(AwardItemCount))] public tagMCBossRebornAwardItem[] AwardItem;
    }

    public class tagMCBossRebornAwardItem
    {
        [DWORD] public uint ItemID;
        [WORD] public ushort ItemCount;
        [BYTE] public byte IsBind;
    }
}

public class DTCAB04_tagMCBossRebornInfo : DtcBasic<HAB04_tagMCBossRebornInfo>
{
    public override void Done(HAB04_tagMCBossRebornInfo record) => OperationTimeHepler.Instance.UpdateBossReborn(record);
}

public class HAB03_tagMCBossRebornPlayerInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCBossRebornData[] DataList;

    public class tagMCBossRebornData
    {
        [BYTE] public byte ActID;
        [WORD] public ushort CurTimes, GotTimes;
    }
}

public class DTCAB03_tagMCBossRebornPlayerInfo : DtcBasic<HAB03_tagMCBossRebornPlayerInfo>
{
    public override void Done(HAB03_tagMCBossRebornPlayerInfo record) => BossRebornModel.Instance.UpdateTaskData(record);
}

/// <summary>The boss-reborn event's current and total points, and the current and full number of rebirths.</summary>
public class HAC08_tagGCBossRebornPoint : GameNetPackBasic
{
    [DWORD] public uint Point, TotalPoint;
    [WORD] public ushort RebornCnt, TotalRebornCnt;
}

public class DTCAC08_tagGCBossRebornPoint : DtcBasic<HAC08_tagGCBossRebornPoint>
{
    public override void Done(HAC08_tagGCBossRebornPoint record)
    {
        var model = BossRebornModel.Instance;
        model.bossRebornIntegral = (int)record.Point;
        model.bossRebornIndegralTotal = (int)record.TotalPoint;
        model.bossRebornCount = record.RebornCnt;
        model.bossRebornFullCnt = record.TotalRebornCnt;
    }
}
