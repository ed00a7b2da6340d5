namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairyJadeInvestmentModel : Model
{
    [StandIn("gifts")] public void GetInfoSeriors(HA337_tagMCGoldInvestInfo record) { }
}
