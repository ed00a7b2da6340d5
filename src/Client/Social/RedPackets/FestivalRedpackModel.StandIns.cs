namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FestivalRedpackModel : Model
{
    [StandIn("Social/RedPackets")] public void OnReceivePackage(HAB25_tagMCFeastRedPackInfo record) { }
}
