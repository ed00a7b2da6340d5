// What messages bring and nobody keeps yet.
public partial class FindPreciousModel
{
    [StandIn("bosses")] public void OnUpdateBossLineInfos(HA901_tagGCBossShuntLineStateInfo record) { }
    [StandIn("bosses")] public void OnUpdateBossInfos(HA902_tagGCGameWorldBossInfo record) { }
    [StandIn("bosses")] public void OnUpdateBossSubscribe(HA909_tagGCBossAttentionInfo record) { }
    [StandIn("bosses")] public bool IsBossAlive(int bossId) => GAMgr.Instance.GetCloserNPC(default, bossId) is not null;
    /// <summary>The hero's realm is high enough for the beast's.</summary>
    public bool IsBossUnlock(int bossId) => (NPCConfig.Get(bossId)?.Realm ?? 0) is var realm && (realm == 0 || PlayerDatas.Instance.baseData.realmLevel >= (RealmConfig.Get(realm)?.LvLarge ?? 0));
    /// <summary>What the server has said of a boss: when he comes again.</summary>
    public class BossInfo { public DateTime refreshTime; }

    /// <summary>A boss has died or come back.</summary>
    [StandIn("bosses")] public event Action<int>? bossInfoUpdateEvent { add { } remove { } }
    [StandIn("bosses")] public bool TryGetBossInfo(int bossId, out BossInfo? info) => (info = null) is not null;
    /// <summary>Seconds after which it comes again, as the server last said; 0 for nothing known.</summary>
    [StandIn("bosses")] public int RestOf(int bossId) => 0;
    /// <summary>The page of a beast in its lists; 0 for none.</summary>
    [StandIn("bosses")] public int GetBossFuncIDByBossID(int bossId) => 0;
}
