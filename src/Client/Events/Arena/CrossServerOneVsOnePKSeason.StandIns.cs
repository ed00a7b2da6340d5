// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOnePKSeason
{
    [StandIn("arena")] public void UpdatePkSeason(HC004_tagGCCrossRealmPKSeasonInfo record) { }
    [StandIn("arena")] public void UpdateSelfSeason(HC006_tagGCCrossRealmPKSeasonState record) { }
}
