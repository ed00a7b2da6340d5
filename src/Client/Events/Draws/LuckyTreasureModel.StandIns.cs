namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LuckyTreasureModel : Model
{
    [StandIn("Events/Draws")] public void UpdateLuckyTreasureResult(HAA1E_tagMCLuckyTreasureResultInfo record) { }
}
