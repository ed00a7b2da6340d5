namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FestivalRedpackModel : Model
{
    [StandIn("red packets")] public void OnReceivePackage(HAB25_tagMCFeastRedPackInfo record) { }
}
