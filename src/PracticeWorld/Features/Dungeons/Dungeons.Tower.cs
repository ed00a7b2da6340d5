using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// The tower: the hero stays in the room and the floors come to him. Each is won once; whoever is first on some of them brings a gift for all.
sealed partial class Dungeons
{
    const byte CallsFloor = 0, RecordsOfTower = 10;
    const double Breath = 3;
    const int GiftsFromLevel = 100, Gifted = 31;
    const GotServerRewardType TowerGift = (GotServerRewardType)Gifted;

    sealed class Climbed { public int Highest; }
    sealed class FirstOnes { public Dictionary<int, FirstOne> ByFloor = []; }
    sealed class FirstOne { public string Name = ""; public uint Player; public int Level, Job, Realm; }

    internal static int HighestFloor(Hero hero) => hero.Keep<Climbed>().Highest;
    static SkyTowerConfig? NextStorey(Hero hero) =>
        Rules<SkyTowerConfig>.Get(HighestFloor(hero) + 1) is { } floor && hero.Level >= floor.levelLimit ? floor : null;

    static void TellTower(Hero hero) =>
        hero.Send(new HB213_tagMCSkyTowerInfo { Floor = (uint)HighestFloor(hero), ServerRewardRecord = Claims.Bits(hero, TowerGift) });

    void TellFirstOnes(IEnumerable<Hero> heroes)
    {
        var told = new HA003_tagUniversalGameRecInfo
        {
            Type = RecordsOfTower,
            UniversalGameRec = [.. World.Keep<FirstOnes>().ByFloor.OrderBy(static one => one.Key)
                .Select(static one => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
            {
                StrValue1 = one.Value.Name, StrValue2 = "", StrValue3 = "", Value1 = (uint)one.Key, Value2 = one.Value.Player,
                Value3 = (uint)one.Value.Level,
                Value4 = (uint)one.Value.Job, Value5 = (uint)one.Value.Realm,
            })],
        };
        foreach (var hero in heroes) hero.Send(told);
    }

    /// <summary>He asks for the next floor: as he comes in, and after each that he has won.</summary>
    void CallFloor(Run run, uint wanted)
    {
        if (run.Plan.Waves.Length > 0 && !run.Over || NextStorey(run.Hero) is not { } floor || floor.floorId != wanted) return;
        World.Get<Beasts>().Clear(run.Hall);
        var next = runs[run.Hero.ID] = new(TowerPlan.FloorOf(floor), run.Hall, run.Hero);
        Tick(run.Hero, CountsLeave, 0);
        BeginIn(run.Hero, Breath);
        Tell(next);
    }

    /// <summary>What the floor gives. His client must know how high he is before it shows the end of the fight.</summary>
    IEnumerable<KeyValuePair<int, int>> WinStorey(Hero hero)
    {
        if (NextStorey(hero) is not { } floor) return [];
        hero.Keep<Climbed>().Highest = floor.floorId;
        NoteFirst(hero, floor.floorId);
        TellTower(hero);
        World.Did(hero, Deed.ClimbedTower, floor.floorId);
        return floor.rewards.Select(static gift => KeyValuePair.Create(gift.x, gift.y));
    }

    void NoteFirst(Hero hero, int floor)
    {
        if (Rules<SkyTowerServerChallengeConfig>.Get(floor) is null || !World.Keep<FirstOnes>().ByFloor.TryAdd(floor, new()
            { Name = hero.Name, Player = hero.ID, Level = hero.Level, Job = hero.Job, Realm = Realms.Of(hero) })) return;
        TellFirstOnes(World.Present);
        World.Get<News>().TellAll("SkyTower_FirstThere", hero.Name, $"{floor}");
    }

    void TakeTowerGift(Hero hero, uint wanted)
    {
        int floor = (int)Math.Min(wanted, int.MaxValue);
        if (hero.Level < GiftsFromLevel || Rules<SkyTowerServerChallengeConfig>.Get(floor) is not { rewards: [var gift, ..] } row
            || !World.Keep<FirstOnes>().ByFloor.ContainsKey(floor)) return;
        if (World.Get<Claims>().Once(hero, TowerGift, row.rewardRecordIndex, [new(gift.x, gift.y)])) TellTower(hero);
    }
}
