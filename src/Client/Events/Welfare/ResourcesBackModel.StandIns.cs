namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ResourcesBackModel : Model
{
    [StandIn("Events/Welfare")] public void ResourcesBackAcceptance(HA349_tagMCRecoverNum record) { }
    [StandIn("Events/Welfare")] public void ResourcesBackHangUpExperience(HB410_tagMCTJGDeadPay record) { }
}
