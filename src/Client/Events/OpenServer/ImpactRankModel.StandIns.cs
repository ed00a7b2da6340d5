namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ImpactRankModel : Model
{
    [StandIn("Events/OpenServer")] public void UpdateGetState(HAB17_tagMCOpenServerCampaignAwardList record) { }
}
