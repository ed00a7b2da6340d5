// What messages bring and nobody keeps yet.
public partial class ReikiRootModel
{
    /// <summary>Points that wait to be given to a root; those of one root; all together.</summary>
    [StandIn("reiki")] public int freePoint => 0;
    [StandIn("reiki")] public int GetReikiRootPoint(int id) => 0;
    [StandIn("reiki")] public int GetReikiRootTotalPointWithFree() => 0;
    [StandIn("reiki")] public void ReceivePackage(HB107_tagMCRolePointInfo record) { }
}
