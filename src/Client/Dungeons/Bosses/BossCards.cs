using Vexal.UI;

/// <summary>
/// Which calls to a great beast are worth a card: not for whoever stands beside it, and not when the hero has nothing left for it today.
/// </summary>
static class BossCards
{
    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();
    static WorldBossModel World => ModelCenter.Instance.GetModel<WorldBossModel>();
    static bool HasEntries(int map) => Dungeons.GetTotalTimes(map) > Dungeons.GetEnterTimes(map);

    static bool IsBeside(int boss) =>
        GAMgr.Instance.GetAll().OfType<GActorNpcFight>().Any(one => one.NpcConfig?.NPCID == boss && !one.ActorInfo.serverDie);

    internal static bool IsWorth(int boss)
    {
        if (IsBeside(boss)) return false;
        var (quiet, left) = ModelCenter.Instance.GetModel<FindPreciousModel>().GetBossFindPreciousType(boss) switch
        {
            FindPreciousType.WorldBoss => (GeneralDefine.worldBossNoRebornRemindMaps, World.GetWorldBossRemainCount() > 0),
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
