namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TaiChiModel : Model
{
    [StandIn("towers")] public void SetTaiChiModel(HAB22_tagMCDiceExResult record) { }
    [StandIn("towers")] public void GetTaichiResult(int count) { }
}
