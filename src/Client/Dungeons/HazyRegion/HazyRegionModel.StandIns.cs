namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyRegionModel : Model
{
    [StandIn("the hazy region")] public void ReceivePackage(HA306_tagMCFairyDomainInfo record) { }
    [StandIn("the hazy region")] public void ReceivePackage(HA307_tagMCFairyAdventuresInfo record) { }
}
