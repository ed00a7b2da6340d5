namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairyJadeInvestmentModel : Model
{
    [StandIn("Commerce/Gifts")] public void GetInfoSeriors(HA337_tagMCGoldInvestInfo record) { }
}
