namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class VirtualPackModel : Model
{
    [StandIn("items")] public void OnReceiveServerPack(HA204_tagMCVPackRefresh record) { }
    [StandIn("items")] public void OnReceiveServerPack(HA205_tagMCVPackClear record) { }
}
