/// <summary>The seasons of the duels on the cross-server.</summary>
public partial class CrossServerOneVsOnePKSeason : Singleton<CrossServerOneVsOnePKSeason>
{
    /// <summary>Duels can be asked for now.</summary>
    public bool isSatisfyMatch { get; set; }
}

/// <summary>The hero's own record of duels.</summary>
public partial class CrossServerOneVsOnePlayerInfo : Singleton<CrossServerOneVsOnePlayerInfo>
{
    public int GetDayRemainNum() => 0;
}
