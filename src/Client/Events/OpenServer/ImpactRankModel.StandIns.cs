namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class ImpactRankModel : Model
{
    [StandIn("the festivals of a new server")] public void UpdateGetState(HAB17_tagMCOpenServerCampaignAwardList record) { }
}
