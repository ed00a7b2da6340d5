namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AlchemyModel : Model
{
    [StandIn("alchemy")] public void ReceivePackage(HA339_tagMCAttrFruitEatCntList record) { }
    [StandIn("alchemy")] public void ReceivePackage(HA3BF_tagMCPlayerStoveMsg record) { }
}
