namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class VipInvestModel : Model
{
    [StandIn("Commerce/Gifts")] public void SetServerInvestInfo(HA337_tagMCGoldInvestInfo record) { }
}
