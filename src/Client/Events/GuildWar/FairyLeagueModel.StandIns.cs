namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairyLeagueModel : Model
{
    [StandIn("the war of the guilds")] public void UpdateFairyWarHelp(string json) { }
    [StandIn("the war of the guilds")] public void UpdateFairyLeagueFairy(HA40B_tagGCPlayerJoinFamilyWarInfo record) { }
    [StandIn("the war of the guilds")] public void OnReceivePackage(HAC01_tagGCFamilyWarInfo record) { }
    [StandIn("the war of the guilds")] public void UpdateFairyResult(HB210_tagMCFamilyWarBillboard record) { }
    [StandIn("the war of the guilds")] public void UpdateFrontLeagueFairy(HA408_tagGCPyAllFamilyView record) { }
}
