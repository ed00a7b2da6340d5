namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RealmModel : Model
{
    [StandIn("realm")] public void ReceivePackage(HA311_tagMCSyncRealmInfo record) { }
    [StandIn("realm")] public void ReceivePackage(HA327_tagMCRealmExpInfo record) { }
}
