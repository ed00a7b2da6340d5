/// <summary>The seasons of the duels on the cross-server.</summary>
public partial class CrossServerOneVsOnePKSeason : Singleton<CrossServerOneVsOnePKSeason>
{
    /// <summary>Duels can be asked for now.</summary>
    public bool isSatisfyMatch { get; set; }

    const int Arena = 157;

    /// <summary>Whether the hero may enter the arena's halls at all, season or not.</summary>
    public bool IsEnterCrossServer(bool isTip)
    {
        bool open = FuncOpen.Instance.IsFuncOpen(Arena);
        if (open && TimeUtility.OpenDay >= GeneralDefine.crossServerOneVsOneOpenDay) return true;
        if (isTip && open) SysNotifyMgr.Instance.ShowTip("CrossMatching15", GeneralDefine.crossServerOneVsOneOpenDay);
        else if (isTip) SysNotifyMgr.Instance.ShowTip("FuncLimit_Level");
        return false;
    }
}

/// <summary>The hero's own record of duels.</summary>
public partial class CrossServerOneVsOnePlayerInfo : Singleton<CrossServerOneVsOnePlayerInfo>
{
    [StandIn("Events/Arena")] public int GetDayRemainNum() => 0;
}
