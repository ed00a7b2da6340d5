// What messages bring and nobody keeps yet.
public partial class FindPreciousModel
{
    [StandIn("bosses")] public void OnUpdateBossLineInfos(HA901_tagGCBossShuntLineStateInfo record) { }
    [StandIn("bosses")] public void OnUpdateBossInfos(HA902_tagGCGameWorldBossInfo record) { }
    [StandIn("bosses")] public void OnUpdateBossSubscribe(HA909_tagGCBossAttentionInfo record) { }
    [StandIn("bosses")] public bool IsBossAlive(int bossId) => GAMgr.Instance.GetCloserNPC(default, bossId) is not null;
}
