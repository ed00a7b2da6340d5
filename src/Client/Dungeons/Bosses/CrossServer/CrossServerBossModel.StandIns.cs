// What messages bring and nobody keeps yet.
public partial class CrossServerBossModel
{
    [StandIn("bosses")] public void UpdateMonsterSurplusInfo(HA714_tagMCNPCCntList record) { }
    [StandIn("bosses")] public void UpdateBoxOrEliteRefreshTime(HA904_tagGCDogzNPCRefreshTime record) { }
    [StandIn("bosses")] public int bigBoxNpcId { get; set; }
    [StandIn("bosses")] public int smallBoxNpcId { get; set; }
    [StandIn("bosses")] public int bigBoxCollectCount { get; set; }
    [StandIn("bosses")] public int smallBoxCollectCount { get; set; }
    [StandIn("bosses")] public int wearyValue { get; set; }
    [StandIn("bosses")] public int buyCnt { get; set; }
    /// <summary>To the boss that suits the hero best. Whether the server was asked.</summary>
    [StandIn("bosses")] public bool TryEnterRecommended() => false;
    [StandIn("bosses")] public void RequestExit() { }
}
