namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOneModel : Model
{
    [StandIn("arena")] public void UpdatePKResultInfo(HC003_tagGCCrossRealmPKOverInfo record) { }
    [StandIn("arena")] public void OnReceivePackage(HC103_tagMCCrossRealmPKPlayerHisSeasonInfo record) { }
    [StandIn("arena")] public bool IsMatching { get; set; }
}
