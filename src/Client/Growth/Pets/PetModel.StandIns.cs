namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class PetModel
{
    [StandIn("pets")] public void PetA339(HA339_tagMCAttrFruitEatCntList record) { }
}
