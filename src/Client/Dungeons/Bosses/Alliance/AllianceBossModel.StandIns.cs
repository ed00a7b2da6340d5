namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AllianceBossModel : Model
{
    /// <summary>How often one hero may inspire his guild.</summary>
    [StandIn("bosses")] public int personalInspireCount => 0;
    [StandIn("bosses")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    [StandIn("bosses")] public void ReceivePackage(HA40C_tagGCAllFamilyBossInfo record) { }
}
