using Vexal.UI;

/// <summary>
/// Decides whether the notice "a boss has respawned" is shown. It isn't if the boss is already in view, if the hero has no entries or rewards left
/// for it today, or on maps that are excluded by the settings.
/// </summary>
static class BossNoticeFilter
{
    static bool HasEntries(int map) => DungeonModel.Instance.GetTotalTimes(map) > DungeonModel.Instance.GetEnterTimes(map);

    static bool IsInView(int boss) =>
        GAMgr.Instance.GetAll().OfType<GActorNpcFight>().Any(one => one.NpcConfig?.NPCID == boss && !one.ActorInfo.serverDie);

    internal static bool IsWorthNotice(int boss)
    {
        if (IsInView(boss)) return false;
        var (excludedMaps, hasEntries) = FindPreciousModel.Instance.GetBossFindPreciousType(boss) switch
        {
            FindPreciousType.WorldBoss => (GeneralDefine.worldBossNoRebornRemindMaps, WorldBossModel.Instance.GetWorldBossRemainCount() > 0),
            FindPreciousType.BossHome => (GeneralDefine.bossHomeNoRebornRemindMaps, BossHomeModel.Instance.remindTimes > 0),
            FindPreciousType.ElderGodArea => (GeneralDefine.elderGodNoRebornRemindMaps, HasEntries(MapIds.ElderGods)),
            FindPreciousType.DemonJar => (GeneralDefine.demonJarNoRebornRemindMaps, HasEntries(MapIds.DemonJar)),
            FindPreciousType.CrossServerBoss => (GeneralDefine.dogzNoRebornRemindMaps, CrossServerBossModel.Instance.KillsLeft > 0),
            FindPreciousType.SablecrestBoss => ([], HasEntries(MapIds.SablecrestBoss)),
            _ => ((List<int>)[], false),
        };
        return hasEntries && !excludedMaps.Contains(PlayerDatas.Instance.baseData.MapID);
    }
}
