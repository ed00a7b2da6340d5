// What messages bring and nobody keeps yet.
public partial class ReikiRootModel
{
    [StandIn("reiki")] public void ReceivePackage(HB107_tagMCRolePointInfo record) { }
}
