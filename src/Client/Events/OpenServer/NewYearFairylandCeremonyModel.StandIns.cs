namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class NewYearFairylandCeremonyModel : Model
{
    [StandIn("the festivals of a new server")] public void GetServerRechargeInfo(HAA22_tagMCNewXJSDRecharge record) { }
    [StandIn("the festivals of a new server")] public void GetServerPeopleInfo(HAA23_tagMCNewAllPeoplePartyInfo record) { }
    [StandIn("the festivals of a new server")] public void GetServerActiveInfo(HAC0B_tagGCNewFairyCeremonyInfo record) { }
}
