namespace PracticeWorld.Features;

/// <summary>
/// The jar: who may lift which lid, for how many visits, and what lies below what was kept there. What many have put away is there for everybody, and
/// when it has fallen its jar needs a while to fill again.
/// </summary>
sealed class DemonJar : SharedBossFeature
{
    const int Chest = 81, OneIn = 4;

    sealed class DoubleSetting { public bool Twice; }

    internal static DemonJarConfig? Of(int line) => line == 0 ? null : ServerTables<DemonJarConfig>.All.FirstOrDefault(row => row.LineID == line);
    internal static bool IsOwn(int line) => Of(line) is { CanEnterTimes: not 0 };
    static bool MayTwice(Hero hero) => Vip.Privilege(hero, (int)VipPrivilegeType.DemonJarDouble) > 0;
    /// <summary>Two visits for twice the things, where others fight along.</summary>
    internal static bool IsTwice(Hero hero, int line) => hero.Saved<DoubleSetting>().Twice && MayTwice(hero) && !IsOwn(line);

    internal override int RespawnSeconds => 600;
    internal override IEnumerable<int> BossIds =>
        ServerTables<DemonJarConfig>.All.Where(static row => row is { LineID: > 0, CanEnterTimes: 0 }).Select(static row => row.NPCID);
    /// <summary>What each gets depends on what he has done.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => [];

    public override void OnLogin(Hero hero) => Tell(hero);
    static void Tell(Hero hero) => hero.Send(new HB201_tagMCFMTDoubleState { IsDouble = (byte)(hero.Saved<DoubleSetting>().Twice && MayTwice(hero) ? 1 : 0) });

    void Answer(Hero hero, CB103_tagCMSetFMTDouble wish)
    {
        hero.Saved<DoubleSetting>().Twice = wish.IsDouble == 1 && MayTwice(hero);
        Tell(hero);
    }

    /// <summary>He pays for it, if he is old and wise enough.</summary>
    internal bool Admits(Hero hero, int line) => Of(line) is { } row && IsWise(hero, row.NPCID)
        && World.Get<Dungeons>().Enters(hero, MapIds.DemonJar, line, IsTwice(hero, line) ? 2 : 1);

    static bool IsWise(Hero hero, int kind) =>
        ServerTables<RealmConfig>.Get(ServerTables<NPCConfig>.Get(kind)?.Realm ?? 0) is not { } realm || Realms.Of(hero) >= realm.LvLarge;

    /// <summary>Everybody gets what is sure and now and then one of the rare things; the chest is for whoever struck most.</summary>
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
