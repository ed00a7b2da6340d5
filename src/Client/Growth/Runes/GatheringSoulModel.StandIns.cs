namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class GatheringSoulModel : Model
{
    [StandIn("runes")] public void OnReceiveServerPack(HA31E_tagMCGatherSoulHoleInfo record) { }
}
