/// <summary>What an office in the guild allows, and whether the beast has been called.</summary>
public partial class PlayerFairyData
{
    /// <summary>In the order in which the tunable lists the lowest office for each.</summary>
    public enum LimitFunc { CanCall, CanJobTitle, CanNotify, CanLvUp, CanClearTreasury, CanKick, CanOpenBoss }

    int[]? funcArray;

    public bool IsCanFunc(LimitFunc funcType)
    {
        if (funcArray is not { Length: > 0 }) funcArray = ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("FamilyPurview")?.Numerical1);
        return mine is not null && FamilyConfig.Allows(funcArray, funcType, mine.FamilyLV);
    }

    /// <summary>When the guild called its beast, in the server's seconds; 0 = not called, 1 and 2 on the way there and when it is over.</summary>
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
