// What messages bring and nobody keeps yet.
public partial class CrossServerOneVsOnePKSeason
{
    [StandIn("Events/Arena")] public bool InPkSeason(DateTime time) => true;
    [StandIn("Events/Arena")] public void UpdatePkSeason(HC004_tagGCCrossRealmPKSeasonInfo record) { }
    [StandIn("Events/Arena")] public void UpdateSelfSeason(HC006_tagGCCrossRealmPKSeasonState record) { }
}
