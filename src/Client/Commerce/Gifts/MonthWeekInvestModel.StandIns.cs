namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class MonthWeekInvestModel : Model
{
    [StandIn("Commerce/Gifts")] public void OnReceivePackage(HA337_tagMCGoldInvestInfo record) { }
}
