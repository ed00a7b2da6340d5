namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class DogzModel : Model
{
    [StandIn("divine beasts")] public void SetServerAddAssistDogzCnt(HA3C0_tagMCDogzInfo record) { }
    [StandIn("divine beasts")] public void SetServerAssistDogzState(HA3C1_tagMCDogzHelpbattleState record) { }
}
