using Vexal.UI;

/// <summary>
/// Which calls to a great beast are worth a card: not for whoever stands beside it, and not when the hero has nothing left for it today.
/// </summary>
static class BossCards
{
    static bool HasEntries(int map) => DungeonModel.Instance.GetTotalTimes(map) > DungeonModel.Instance.GetEnterTimes(map);

    static bool IsBeside(int boss) =>
        GAMgr.Instance.GetAll().OfType<GActorNpcFight>().Any(one => one.NpcConfig?.NPCID == boss && !one.ActorInfo.serverDie);

    internal static bool IsWorth(int boss)
    {
        if (IsBeside(boss)) return false;
        var (quiet, left) = FindPreciousModel.Instance.GetBossFindPreciousType(boss) switch
        {
            FindPreciousType.WorldBoss => (GeneralDefine.worldBossNoRebornRemindMaps, WorldBossModel.Instance.GetWorldBossRemainCount() > 0),
            FindPreciousType.BossHome => (GeneralDefine.bossHomeNoRebornRemindMaps, true),
            FindPreciousType.ElderGodArea => (GeneralDefine.elderGodNoRebornRemindMaps, HasEntries(MapIds.ElderGods)),
            FindPreciousType.DemonJar => (GeneralDefine.demonJarNoRebornRemindMaps, HasEntries(MapIds.JarHall)),
            FindPreciousType.CrossServerBoss => (GeneralDefine.dogzNoRebornRemindMaps, true),
            FindPreciousType.SablecrestBoss => ([], HasEntries(MapIds.GatedBoss)),
            _ => ((List<int>)[], false),
        };
        return left && !quiet.Contains(PlayerDatas.Instance.baseData.MapID);
    }
}
