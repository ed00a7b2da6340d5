namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class HazyGrassModel : Model
{
    /// <summary>He may still take one of these today; if not, he reads why.</summary>
    [StandIn("Dungeons/HazyRegion")] public bool CanCollect(int npcId) => true;
    [StandIn("Dungeons/HazyRegion")] public void ReceivePackage(HA714_tagMCNPCCntList record) { }
}
