/// <summary>The rights of each duty, and the state of the guild boss.</summary>
public partial class PlayerFairyData
{
    /// <summary>Rights of members. The setting lists the lowest duty for each in this order.</summary>
    public enum LimitFunc { CanCall, CanJobTitle, CanNotify, CanLvUp, CanClearTreasury, CanKick, CanOpenBoss }

    int[]? funcArray;

    public bool IsCanFunc(LimitFunc funcType)
    {
        if (funcArray is not { Length: > 0 }) funcArray = ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("FamilyPurview")?.Numerical1);
        return mine is not null && FamilyConfig.HasRight(funcArray, funcType, mine.FamilyLV);
    }

    /// <summary>Server time in seconds at which the boss was summoned. 0 not summoned, 1 preparing, 2 closing.</summary>
    public uint IsBossOpen { get; private set; }
    public int weekBossOpenCnt { get; private set; }
    public DateTime bossOpenTime { get; private set; }

    public event Action? OnRefreshFairyBoss;

    public void OnRefreshFairy(HA402_tagGCFamilyBossFBInfo record)
    {
        (IsBossOpen, weekBossOpenCnt, bossOpenTime) = (record.IsOpen, record.OpenCnt, TimeUtility.GetTime(record.IsOpen));
        Signals.RaiseEach(OnRefreshFairyBoss);
        Vexal.UI.FairyBossModel.Instance.UpdateRedPoint();
    }
}
