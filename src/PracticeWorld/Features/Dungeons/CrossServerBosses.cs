using Rivers = CrossServerBossModel;

namespace PracticeWorld.Features;

/// <summary>Three bosses on the cross-server, in one room for all players. Each full hour brings new chests and elite monsters.</summary>
sealed partial class CrossServerBosses : SharedBossFeature
{
    const int Function = FuncIds.CrossServerBoss, SharedInstanceId = 3_000_000;

    sealed class DailyKills : DailyBossKills
    {
        public int Bought;
        public Dictionary<int, int> Opened = [];
    }

    bool isOpen;

    static Place PlaceAt((int X, int Y) place) => new(MapIds.CrossServerBoss, place.X, place.Y) { InstanceId = SharedInstanceId };
    static IEnumerable<int> GetNpcIds(int kind) =>
        ServerTables<CrossServerBossConfig>.All.Where(row => row.MonsterType == kind).Select(static row => row.NPCID);
    internal static bool IsIn(Hero hero) => hero.InstanceId == SharedInstanceId;

    internal override int RespawnSeconds => 1200;
    internal override IEnumerable<int> BossIds => GetNpcIds(Rivers.Boss);

    void Answer(Hero hero, CC105_tagCMEnterCrossServer request)
    {
        if (request.DataMapID != MapIds.CrossServerBoss) return;
        if (!Functions.IsOpen(hero, Function) || World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != 0)
        {
            Notices.Send(hero, "DungeonNoGO");
            hero.Send(new HC106_tagMCEnterCrossServerError());
            return;
        }
        Open();
        World.Get<Dungeons>().CountVisit(hero, MapIds.CrossServerBoss);
        SendHero(hero);
    }

    void SendHero(Hero hero) => World.Get<CrossServer>()
        .SendHero(hero, Place.SpawnPoint(MapIds.CrossServerBoss) with { InstanceId = SharedInstanceId }, MapIds.CrossServerBoss);

    void Open()
    {
        if (isOpen) return;
        isOpen = true;
        foreach (int kind in BossIds)
            if (ServerTables<MonsterRefreshPointConfig>.Get(kind) is { } refreshPoint)
                World.Get<Monsters>().SpawnBoss(kind, PlaceAt(((int)refreshPoint.Position.X, (int)refreshPoint.Position.Y)));
        SpawnElites();
    }

    public override void OnLogin(Hero hero)
    {
        SendKillCount(hero);
        SendOpenedChests(hero);
        SendRefreshTimes(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendKillCount(Hero hero)
    {
        var kills = hero.SavedToday<DailyKills>();
        hero.Send(new HA3B7_tagMCBOSSAttactCnt { KillCntInfoList =
            [new() { BossType = Rivers.BossKind, KillCnt = (uint)kills.RewardedKills, BuyCnt = (byte)kills.Bought }] });
    }

    static string GetSetting(string key, Func<FuncConfigConfig, string> number) =>
        ServerTables<FuncConfigConfig>.Get(key) is { } row ? number(row) : "";
    static int RewardedKillsPerDay =>
        ConfigParse.GetDic<int, int>(GetSetting("KillBossCntLimit", static row => row.Numerical2))?.GetValueOrDefault(Rivers.BossKind) ?? 0;
    static uint[] ExtraKillPrices =>
        RecordReading.TryParse(GetSetting("KillBossCntLimit1", static row => row.Numerical3))?[$"{Rivers.BossKind}"]?.ToObject<uint[]>() ?? [];

    internal override void OnBossKilled(Hero hero, int kind)
    {
        var kills = hero.SavedToday<DailyKills>();
        kills.CountKill(RewardedKillsPerDay + kills.Bought);
        SendKillCount(hero);
    }

    internal override bool CanGetReward(Hero hero) =>
        hero.SavedToday<DailyKills>().IsBelowLimit(RewardedKillsPerDay + hero.SavedToday<DailyKills>().Bought);
    internal override bool GivesReward(Hero hero, int kind) => hero.SavedToday<DailyKills>().LastGaveReward;

    /// <summary>Each item that the boss's page shows drops with a chance of 1 in 3.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => GetRareItems(hero, kind).Where(static _ => Chance.Int(0, 3) == 0);

    static int[] GetRareItems(Hero hero, int kind) =>
        [.. WorldBosses.GetItemsForJob(hero, ServerTables<CrossServerBossConfig>.Get(kind)!.RareItemID)];

    /// <summary>Buys one more rewarded boss kill for today. The hero must have used one of the free kills first.</summary>
    void Answer(Hero hero, CA50A_tagCMBuyKillBossCnt request)
    {
        var kills = hero.SavedToday<DailyKills>();
        if (request.KillBossMark != Rivers.BossKind || kills.RewardedKills <= kills.Bought || kills.Bought >= ExtraKillPrices.Length
            || !World.Get<Wallet>().Pay(hero, Money.Diamonds, ExtraKillPrices[kills.Bought])) return;
        kills.Bought++;
        SendKillCount(hero);
    }
}
