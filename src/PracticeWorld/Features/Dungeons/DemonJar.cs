namespace PracticeWorld.Features;

/// <summary>
/// Demon-jar bosses: entry rules, entry costs and rewards. Some are fought alone; the others are shared by all players and reappear 10 minutes
/// after their death.
/// </summary>
sealed class DemonJar : SharedBossFeature
{
    const int Chest = 81, OneIn = 4;

    sealed class DoubleSetting { public bool Twice; }

    internal static DemonJarConfig? Of(int line) => line == 0 ? null : ServerTables<DemonJarConfig>.All.FirstOrDefault(row => row.LineID == line);
    internal static bool IsOwn(int line) => Of(line) is { CanEnterTimes: not 0 };
    static bool MayTwice(Hero hero) => Vip.Privilege(hero, (int)VipPrivilegeType.DemonJarDouble) > 0;
    /// <summary>True if the hero pays two visits for double rewards. This is possible only for shared bosses.</summary>
    internal static bool IsTwice(Hero hero, int line) => hero.Saved<DoubleSetting>().Twice && MayTwice(hero) && !IsOwn(line);

    internal override int RespawnSeconds => 600;
    internal override IEnumerable<int> BossIds =>
        ServerTables<DemonJarConfig>.All.Where(static row => row is { LineID: > 0, CanEnterTimes: 0 }).Select(static row => row.NPCID);
    /// <summary>Rewards depend on the damage ranking and are given at the end, so nothing is dropped.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => [];

    public override void OnLogin(Hero hero) => Tell(hero);
    static void Tell(Hero hero) => hero.Send(new HB201_tagMCFMTDoubleState { IsDouble = (byte)(hero.Saved<DoubleSetting>().Twice && MayTwice(hero) ? 1 : 0) });

    void Answer(Hero hero, CB103_tagCMSetFMTDouble wish)
    {
        hero.Saved<DoubleSetting>().Twice = wish.IsDouble == 1 && MayTwice(hero);
        Tell(hero);
    }

    /// <summary>Takes the visits if the hero's level and realm are high enough. Returns false, and takes nothing, otherwise.</summary>
    internal bool Admits(Hero hero, int line) => Of(line) is { } row && IsWise(hero, row.NPCID)
        && World.Get<Dungeons>().Enters(hero, MapIds.DemonJar, line, IsTwice(hero, line) ? 2 : 1);

    static bool IsWise(Hero hero, int kind) =>
        ServerTables<RealmConfig>.Get(ServerTables<NPCConfig>.Get(kind)?.Realm ?? 0) is not { } realm || Realms.Of(hero) >= realm.LvLarge;

    /// <summary>Rewards of a victory: the guaranteed items and sometimes a rare one. The chest goes to the hero with the most damage only.</summary>
    internal Gift[] Brings(Hero hero, int line, bool first, int times = 1)
    {
        if (Of(line) is not { } row) return [];
        var rare = WorldBosses.ForJob(hero, row.RareItemID).ToLookup(static item => ServerTables<ItemConfig>.Get(item)?.Type == Chest);
        List<int> found = first ? [.. rare[true]] : [];
        if (rare[false].ToArray() is { Length: > 0 } others && Chance.Int(0, OneIn) == 0) found.Add(others[Chance.Int(0, others.Length)]);
        foreach (int item in found) World.Get<WorldBosses>().Note(hero, row.NPCID, item);
        var sure = Dungeons.Promised(MapIds.DemonJar, line, sometimes: false);
        return [.. sure.Select(one => new Gift(one.Item, one.Count * times)), .. found.Select(item => new Gift(item, times))];
    }
}
