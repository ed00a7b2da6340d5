namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TaiChiModel : Model
{
    [StandIn("Dungeons/Towers")] public void SetTaiChiModel(HAB22_tagMCDiceExResult record) { }
    [StandIn("Dungeons/Towers")] public void GetTaichiResult(int count) { }
}
