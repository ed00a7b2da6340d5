namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ResourcesBackModel : Model
{
    [StandIn("welfare")] public void ResourcesBackAcceptance(HA349_tagMCRecoverNum record) { }
    [StandIn("welfare")] public void ResourcesBackHangUpExperience(HB410_tagMCTJGDeadPay record) { }
}
