namespace Vexal.UI;

/// <summary>Clothes that only change how the hero looks.</summary>
[StandIn("fashion")]
public partial class FashionDressModel : Model
{
    [StandIn("wings")] public void ReceivePackage(HB102_tagMCClothesCoatSkinState record) { }

    /// <summary>The dress with which the window opens.</summary>
    public int jumpFashionDress { get; set; }
}
