namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HappyXBModel : Model
{
    [StandIn("draws")] public void GetServerXBResult(HA350_tagMCTreasureResult record) { }
    [StandIn("draws")] public void GetServerXBInfo(HA351_tagMCTreasureInfo record) { }
}
