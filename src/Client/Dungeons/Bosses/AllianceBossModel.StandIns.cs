namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AllianceBossModel : Model
{
    [StandIn("bosses")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    [StandIn("bosses")] public void ReceivePackage(HA40C_tagGCAllFamilyBossInfo record) { }
}
