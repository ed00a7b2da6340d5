namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyDemonKingModel : Model
{
    [StandIn("Dungeons/HazyRegion")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
}
