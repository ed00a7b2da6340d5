namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HappyXBModel : Model
{
    [StandIn("Events/Draws")] public void GetServerXBResult(HA350_tagMCTreasureResult record) { }
    [StandIn("Events/Draws")] public void GetServerXBInfo(HA351_tagMCTreasureInfo record) { }
}
