namespace Vexal.UI;

/// <summary>Clothes that only change how the hero looks.</summary>
[StandIn("Growth/Fashion")]
public partial class FashionDressModel : Model
{
    [StandIn("Growth/Fashion")] public void ReceivePackage(HB102_tagMCClothesCoatSkinState record) { }

    /// <summary>The dress with which the window opens.</summary>
    public int jumpFashionDress { get; set; }
    /// <summary>The dresses that make up a whole suit.</summary>
    public bool TryGetFashionIds(int suitType, out List<int> ids) { ids = []; return false; }
    public bool TryGetFashionDress(int id, out FashionDress? dress) { dress = null; return false; }

    /// <summary>One dress: clothes, a weapon or what the other hand holds.</summary>
    public class FashionDress
    {
        public int fashionDressType;
        /// <summary>For a job; 0 for the hero's own.</summary>
        public int GetEquipItemId(int job) => 0;
    }
}
