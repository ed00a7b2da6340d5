namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HappyXBModel : Model
{
    [StandIn("Events/Draws")] public void GetServerXBResult(HA350_tagMCTreasureResult record) { }
    [StandIn("Events/Draws")] public void GetServerXBInfo(HA351_tagMCTreasureInfo record) { }
    /// <summary>A draw of runes costs nothing now; something lies in the store of the draws.</summary>
    [StandIn("Events/Draws")] public Redpoint? runeXBRed => null;
    [StandIn("Events/Draws")] public Redpoint? xbWarehouseRed => null;
}
