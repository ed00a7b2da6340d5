namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyGrassModel : Model
{
    [StandIn("the hazy region")] public void ReceivePackage(HA714_tagMCNPCCntList record) { }
}
