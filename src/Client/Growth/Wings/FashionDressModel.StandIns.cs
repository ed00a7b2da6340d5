namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class FashionDressModel : Model
{
    [StandIn("wings")] public void ReceivePackage(HB102_tagMCClothesCoatSkinState record) { }
}
