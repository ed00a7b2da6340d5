// What messages bring and nobody keeps yet.
public partial class CrossServerBossModel
{
    [StandIn("Dungeons/Bosses/CrossServer")] public void UpdateMonsterSurplusInfo(HA714_tagMCNPCCntList record) { }
    [StandIn("Dungeons/Bosses/CrossServer")] public void UpdateBoxOrEliteRefreshTime(HA904_tagGCDogzNPCRefreshTime record) { }
    [StandIn("Dungeons/Bosses/CrossServer")] public int bigBoxNpcId { get; set; }
    [StandIn("Dungeons/Bosses/CrossServer")] public int smallBoxNpcId { get; set; }
    [StandIn("Dungeons/Bosses/CrossServer")] public int bigBoxCollectCount { get; set; }
    [StandIn("Dungeons/Bosses/CrossServer")] public int smallBoxCollectCount { get; set; }
    [StandIn("Dungeons/Bosses/CrossServer")] public int wearyValue { get; set; }
    [StandIn("Dungeons/Bosses/CrossServer")] public int buyCnt { get; set; }
    /// <summary>To the boss that suits the hero best. Whether the server was asked.</summary>
    [StandIn("Dungeons/Bosses/CrossServer")] public bool TryEnterRecommended() => false;
    [StandIn("Dungeons/Bosses/CrossServer")] public void RequestExit() { }
}
