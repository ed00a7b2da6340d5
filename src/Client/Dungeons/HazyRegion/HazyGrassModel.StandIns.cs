namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyGrassModel : Model
{
    /// <summary>He may still take one of these today; if not, he reads why.</summary>
    [StandIn("the hazy region")] public bool CanCollect(int npcId) => true;
    [StandIn("the hazy region")] public void ReceivePackage(HA714_tagMCNPCCntList record) { }
}
