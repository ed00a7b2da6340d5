namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairylandCeremonyModel : Model
{
    [StandIn("Events/OpenServer")] public void GetServerRechargeInfo(HAA14_tagMCXJSDRecharge record) { }
    [StandIn("Events/OpenServer")] public void GetServerPeopleInfo(HAA15_tagMCAllPeoplePartyInfo record) { }
    [StandIn("Events/OpenServer")] public void GetServerActiveInfo(HAC09_tagGCFairyCeremonyInfo record) { }
}
