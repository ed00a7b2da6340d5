namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyDemonKingModel : Model
{
    [StandIn("the hazy region")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
}
