namespace PracticeWorld.Features;

/// <summary>The sky tower: the highest floor of each hero, and rewards for all players when somebody is the first to clear certain floors.</summary>
sealed class SkyTower : Feature
{
    const byte RecordType = 10;
    const int GiftRewardType = 31;
    const GotServerRewardType TowerGift = (GotServerRewardType)GiftRewardType;

    sealed class HighestFloor { public int Highest; }
    sealed class FirstClears { public Dictionary<int, FirstClear> ByFloor = []; }
    sealed class FirstClear { public string Name = ""; public uint Player; public int Level, Job, Realm; }

    internal static int GetHighestFloor(Hero hero) => hero.Saved<HighestFloor>().Highest;
    internal static SkyTowerConfig? GetNextFloor(Hero hero) =>
        ServerTables<SkyTowerConfig>.Get(GetHighestFloor(hero) + 1) is { } floor && hero.Level >= floor.levelLimit ? floor : null;

    public override void OnLogin(Hero hero)
    {
        SendProgress(hero);
        SendFirstClears([hero]);
    }

    static void SendProgress(Hero hero) =>
        hero.Send(new HB213_tagMCSkyTowerInfo { Floor = (uint)GetHighestFloor(hero), ServerRewardRecord = RewardClaims.GetBits(hero, TowerGift) });

    void SendFirstClears(IEnumerable<Hero> heroes)
    {
        var record = new HA003_tagUniversalGameRecInfo
        {
            Type = RecordType,
            UniversalGameRec = [.. World.Saved<FirstClears>().ByFloor.OrderBy(static one => one.Key)
                .Select(static one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
            {
                StrValue1 = one.Value.Name, StrValue2 = "", StrValue3 = "", Value1 = (uint)one.Key, Value2 = one.Value.Player,
                Value3 = (uint)one.Value.Level,
                Value4 = (uint)one.Value.Job, Value5 = (uint)one.Value.Realm,
            })],
        };
        foreach (var hero in heroes) hero.Send(record);
    }

    /// <summary>Saves a victory. The client needs the new floor before the result record.</summary>
    internal void Win(Hero hero, int floor)
    {
        hero.Saved<HighestFloor>().Highest = floor;
        SaveFirstClear(hero, floor);
        SendProgress(hero);
        World.ReportActivity(hero, HeroActivity.ClearedSkyTower, floor);
    }

    void SaveFirstClear(Hero hero, int floor)
    {
        if (ServerTables<SkyTowerServerChallengeConfig>.Get(floor) is null || !World.Saved<FirstClears>().ByFloor.TryAdd(floor, new()
            { Name = hero.Name, Player = hero.ID, Level = hero.Level, Job = hero.Job, Realm = Realms.GetRealm(hero) })) return;
        SendFirstClears(World.OnlineHeroes);
        World.Get<Notices>().SendToAll("SkyTower_FirstThere", hero.Name, $"{floor}");
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        int floor = (int)Math.Min(request.DataEx, int.MaxValue);
        if (request.RewardType != GiftRewardType || hero.Level < SkyTowerServerChallengeConfig.MinLevel
            || ServerTables<SkyTowerServerChallengeConfig>.Get(floor) is not { rewards: [var gift, ..] } row
            || !World.Saved<FirstClears>().ByFloor.ContainsKey(floor)) return;
        if (World.Get<RewardClaims>().TryClaim(hero, TowerGift, row.rewardRecordIndex, [new(gift.x, gift.y)])) SendProgress(hero);
    }
}
