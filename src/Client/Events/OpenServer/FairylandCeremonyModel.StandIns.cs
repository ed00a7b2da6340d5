namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FairylandCeremonyModel : Model
{
    [StandIn("the festivals of a new server")] public void GetServerRechargeInfo(HAA14_tagMCXJSDRecharge record) { }
    [StandIn("the festivals of a new server")] public void GetServerPeopleInfo(HAA15_tagMCAllPeoplePartyInfo record) { }
    [StandIn("the festivals of a new server")] public void GetServerActiveInfo(HAC09_tagGCFairyCeremonyInfo record) { }
}
