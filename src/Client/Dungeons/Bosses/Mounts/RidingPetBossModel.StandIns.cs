namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class RidingPetBossModel : Model
{
    [StandIn("Dungeons/Bosses/Mounts")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    [StandIn("Dungeons/Bosses/Mounts")] public void ReceivePackage(HAC07_tagGCHorsePetBossInfo record) { }
}
