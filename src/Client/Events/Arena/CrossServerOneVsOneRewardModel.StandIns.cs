namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOneRewardModel : Model
{
    [StandIn("Events/Arena")] public void CrossRealmPKBillboardInfo(HC005_tagGCCrossRealmPKBillboardInfo record) { }
    [StandIn("Events/Arena")] public void CrossRealmPKAwardState(HC102_tagMCCrossRealmPKAwardState record) { }
}
