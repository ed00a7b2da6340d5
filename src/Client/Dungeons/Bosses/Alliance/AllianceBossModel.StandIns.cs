namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class AllianceBossModel : Model
{
    /// <summary>It is beaten for today.</summary>
    [StandIn("Dungeons/Bosses/Alliance")] public bool isActivityOver => false;
    [StandIn("Dungeons/Bosses/Alliance")] public event Action? allianceBossStateRefresh { add { } remove { } }
    /// <summary>How often one hero may inspire his guild.</summary>
    [StandIn("Dungeons/Bosses/Alliance")] public int personalInspireCount => 0;
    [StandIn("Dungeons/Bosses/Alliance")] public void ReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    [StandIn("Dungeons/Bosses/Alliance")] public void ReceivePackage(HA40C_tagGCAllFamilyBossInfo record) { }
}
