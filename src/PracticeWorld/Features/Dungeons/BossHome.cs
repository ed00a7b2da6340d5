namespace PracticeWorld.Features;

/// <summary>The boss home. Each floor is one room shared by all players. Only the first few boss kills of a day give loot.</summary>
sealed class BossHome : SharedBossFeature
{
    const int Function = FuncIds.BossHome, BossType = 2, MonstersPerKind = 4, FirstInstanceId = 4_000_000;
    const byte BossHomeKind = 1;

    sealed class DailyKills : DailyBossKills { }

    readonly HashSet<int> openFloors = [];

    // Must run before positions are saved: a disconnected player is moved out of the room first.
    protected override int Order => -200;

    internal override int RespawnSeconds => 900;
    internal override IEnumerable<int> BossIds =>
        ServerTables<BossHomeConfig>.All.Where(static row => row.MonsterType == BossType).Select(static row => row.NPCID);

    internal static int GetInstanceId(int floor) => FirstInstanceId + floor;
    static bool IsIn(Hero hero) => hero.MapID == MapIds.BossHome && hero.InstanceId >= FirstInstanceId;

    /// <summary>Takes the hero to the floor of this boss. He can also change floors from inside.</summary>
    internal void Enter(Hero hero, int npc)
    {
        if (GetClosedReason(hero, npc) is { } reason)
        {
            Notices.Send(hero, reason);
            hero.Send(new HA125_tagMCChangeMapFail());
            return;
        }
        int floor = ServerTables<BossHomeConfig>.Get(npc)!.FloorNum;
        OpenFloor(floor);
        hero.SendValue(PlayerDataType.FBID, (uint)floor - 1);
        World.Get<Dungeons>().Enter(hero, Place.SpawnPoint(MapIds.BossHome) with { InstanceId = GetInstanceId(floor) }, floor - 1);
    }

    string? GetClosedReason(Hero hero, int npc)
    {
        if (World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != 0 && !IsIn(hero)) return "DungeonNoGO";
        return !Functions.IsOpen(hero, Function) || ServerTables<BossHomeConfig>.Get(npc) is not { FloorNum: var floor }
            || Dungeons.FindConfig(MapIds.BossHome, floor - 1) is not { } row || hero.Level < row.LVLimitMin ? "Dungeon_TooEarly" : null;
    }

    void OpenFloor(int floor)
    {
        if (!openFloors.Add(floor)) return;
        foreach (var row in ServerTables<BossHomeConfig>.All.Where(row => row.FloorNum == floor))
        {
            if (ServerTables<MonsterRefreshPointConfig>.Get(row.NPCID) is not { } refreshPoint) continue;
            var home = new Place(MapIds.BossHome, refreshPoint.Position.X, refreshPoint.Position.Y) { InstanceId = GetInstanceId(floor) };
            for (int i = row.MonsterType == BossType ? 1 : MonstersPerKind; i > 0; i--) World.Get<Monsters>().SpawnBoss(row.NPCID, home);
        }
    }

    void Answer(Hero hero, C0310_tagCExitFB exit)
    {
        if (!IsIn(hero)) return;
        hero.SendValue(PlayerDataType.FBID, 0);
        World.Get<Dungeons>().ReturnHero(hero);
    }

    public override void OnDisconnected(Hero hero) { if (IsIn(hero)) Dungeons.ReturnOffline(hero); }
    public override void OnLogin(Hero hero) => SendKillCount(hero);
    public override void OnNewDay(Hero hero) => SendKillCount(hero);

    static void SendKillCount(Hero hero) =>
        hero.Send(new HA3B7_tagMCBOSSAttactCnt { KillCntInfoList =
            [new() { BossType = BossHomeKind, KillCnt = (uint)hero.SavedToday<DailyKills>().RewardedKills }] });

    internal override void OnBossKilled(Hero hero, int kind)
    {
        hero.SavedToday<DailyKills>().CountKill(GetDailyLimit(hero));
        SendKillCount(hero);
        World.ReportActivity(hero, HeroActivity.KilledBossHomeBoss);
    }

    static int GetDailyLimit(Hero hero) => Vip.GetPrivilege(hero, (int)VipPrivilegeType.BossHomeAwardLimit);
    internal override bool CanGetReward(Hero hero) => hero.SavedToday<DailyKills>().IsBelowLimit(GetDailyLimit(hero));
    internal override bool GivesReward(Hero hero, int kind) => hero.SavedToday<DailyKills>().LastGaveReward;

    /// <summary>Each item that the boss's page shows drops with a chance of 1 in 4.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) =>
        WorldBosses.GetItemsForJob(hero, ServerTables<BossHomeConfig>.Get(kind)!.RareItemID).Where(static _ => Chance.Int(0, 4) == 0);
}
