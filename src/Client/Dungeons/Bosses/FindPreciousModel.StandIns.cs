// What messages bring and nobody keeps yet.
public partial class FindPreciousModel
{
    [StandIn("Dungeons/Bosses")] public void OnUpdateBossLineInfos(HA901_tagGCBossShuntLineStateInfo record) { }
    [StandIn("Dungeons/Bosses")] public void OnUpdateBossInfos(HA902_tagGCGameWorldBossInfo record) { }
    [StandIn("Dungeons/Bosses")] public void OnUpdateBossSubscribe(HA909_tagGCBossAttentionInfo record) { }
    [StandIn("Dungeons/Bosses")] public bool IsBossAlive(int bossId) => GAMgr.Instance.GetCloserNPC(default, bossId) is not null;
    /// <summary>The hero's realm is high enough for the beast's.</summary>
    public bool IsBossUnlock(int bossId) => (NPCConfig.Get(bossId)?.Realm ?? 0) is var realm && (realm == 0 || PlayerDatas.Instance.baseData.realmLevel >= (RealmConfig.Get(realm)?.LvLarge ?? 0));
    /// <summary>What the server has said of a boss: when he comes again.</summary>
    public class BossInfo { public DateTime refreshTime; }

    /// <summary>A boss has died or come back.</summary>
    [StandIn("Dungeons/Bosses")] public event Action<int>? bossInfoUpdateEvent { add { } remove { } }
    [StandIn("Dungeons/Bosses")] public bool TryGetBossInfo(int bossId, out BossInfo? info) => (info = null) is not null;
    /// <summary>Seconds after which it comes again, as the server last said; 0 for nothing known.</summary>
    [StandIn("Dungeons/Bosses")] public int RestOf(int bossId) => 0;
    /// <summary>The page of a beast in its lists; 0 for none.</summary>
    [StandIn("Dungeons/Bosses")] public int GetBossFuncIDByBossID(int bossId) => 0;
}
