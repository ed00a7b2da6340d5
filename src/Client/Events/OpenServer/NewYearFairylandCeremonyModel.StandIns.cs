namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class NewYearFairylandCeremonyModel : Model
{
    [StandIn("Events/OpenServer")] public void GetServerRechargeInfo(HAA22_tagMCNewXJSDRecharge record) { }
    [StandIn("Events/OpenServer")] public void GetServerPeopleInfo(HAA23_tagMCNewAllPeoplePartyInfo record) { }
    [StandIn("Events/OpenServer")] public void GetServerActiveInfo(HAC0B_tagGCNewFairyCeremonyInfo record) { }
}
