// What messages bring and nobody keeps yet.
public partial class ReikiRootModel
{
    /// <summary>What the hero shows of his strength has changed.</summary>
    [StandIn("Growth/Reiki")] public event Action? onReikiRootEffectRefresh { add { } remove { } }
    [StandIn("Growth/Reiki")] public event Action? onReikiRootPointRefresh { add { } remove { } }
    /// <summary>Points that wait to be given to a root; those of one root; all together.</summary>
    [StandIn("Growth/Reiki")] public int freePoint => 0;
    [StandIn("Growth/Reiki")] public int GetReikiRootPoint(int id) => 0;
    [StandIn("Growth/Reiki")] public int GetReikiRootTotalPointWithFree() => 0;
    [StandIn("Growth/Reiki")] public void ReceivePackage(HB107_tagMCRolePointInfo record) { }
    /// <summary>The player has taken his points back, and a form of a skill sleeps again for it.</summary>
    [StandIn("Growth/Reiki")] public bool resetReikiRootRecord { get; set; }
    [StandIn("Growth/Reiki")] public bool resetReikiRemind { get; set; }
    /// <summary>The root that its window shows first, and whether a skill sent the player there.</summary>
    [StandIn("Growth/Reiki")] public int selectReikiRoot { get; set; }
    [StandIn("Growth/Reiki")] public bool openFromTreasureSkill { get; set; }
    /// <summary>Ways to more points.</summary>
    [StandIn("Growth/Reiki")] public int[] reikiRootGetWays => [];
    /// <summary>From which level on a root may be chosen whose neighbours are not ready.</summary>
    [StandIn("Growth/Reiki")] public int resetReikiLimitLevel => 1;
    [StandIn("Growth/Reiki")] public int afterReikiRootLimitLevel => 1;
    [StandIn("Growth/Reiki")] public bool IsSatisfyReikiRootCondition(int id, out int condition) { condition = 0; return true; }
}
