namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOneRewardModel : Model
{
    [StandIn("arena")] public void CrossRealmPKBillboardInfo(HC005_tagGCCrossRealmPKBillboardInfo record) { }
    [StandIn("arena")] public void CrossRealmPKAwardState(HC102_tagMCCrossRealmPKAwardState record) { }
}
