namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class SablecrestBossModel : Model
{
    [StandIn("Dungeons/Bosses/Realm")] public void OnReceivePackage(HA007_tagGCFBLinePlayerCnt record) { }
    /// <summary>Who has so many entries left cannot buy more.</summary>
    [StandIn("Dungeons/Bosses/Realm")] public int challengeLimitCount => int.MaxValue;
}
