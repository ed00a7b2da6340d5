namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DungeonUseBuffModel : Model
{
    [StandIn("dungeons")] public void ReceivePackage(HB215_tagMCFBBuyBuffInfo record) { }
}
