namespace PracticeWorld.Features;

/// <summary>
/// Demon-jar bosses: entry rules, entry costs and rewards. Some are fought alone; the others are shared by all players and reappear 10 minutes
/// after their death.
/// </summary>
sealed class DemonJar : SharedBossFeature
{
    const int ChestItemType = ItemTypes.Chest, RareItemOdds = 4;

    sealed class DoubleSetting { public bool Twice; }

    internal static DemonJarConfig? GetRow(int line) => line == 0 ? null : ServerTables<DemonJarConfig>.All.FirstOrDefault(row => row.LineID == line);
    internal static bool IsSoloBoss(int line) => GetRow(line) is { CanEnterTimes: not 0 };
    static bool CanDouble(Hero hero) => Vip.GetPrivilege(hero, (int)VipPrivilegeType.DemonJarDouble) > 0;
    /// <summary>True if the hero pays two visits for double rewards. This is possible only for shared bosses.</summary>
    internal static bool IsDouble(Hero hero, int line) => hero.Saved<DoubleSetting>().Twice && CanDouble(hero) && !IsSoloBoss(line);

    internal override int RespawnSeconds => 600;
    internal override IEnumerable<int> BossIds =>
        ServerTables<DemonJarConfig>.All.Where(static row => row is { LineID: > 0, CanEnterTimes: 0 }).Select(static row => row.NPCID);
    /// <summary>Rewards depend on the damage ranking and are given at the end, so nothing is dropped.</summary>
    internal override IEnumerable<int> GetDrops(Hero hero, int kind) => [];

    public override void OnLogin(Hero hero) => SendDoubleSetting(hero);
    static void SendDoubleSetting(Hero hero) =>
        hero.Send(new HB201_tagMCFMTDoubleState { IsDouble = (byte)(hero.Saved<DoubleSetting>().Twice && CanDouble(hero) ? 1 : 0) });

    void Answer(Hero hero, CB103_tagCMSetFMTDouble request)
    {
        hero.Saved<DoubleSetting>().Twice = request.IsDouble == 1 && CanDouble(hero);
        SendDoubleSetting(hero);
    }

    /// <summary>Takes the visits if the hero's level and realm are high enough. Returns false, and takes nothing, otherwise.</summary>
    internal bool TryEnter(Hero hero, int line) => GetRow(line) is { } row && HasRequiredRealm(hero, row.NPCID)
        && World.Get<Dungeons>().TryPayVisits(hero, MapIds.DemonJar, line, IsDouble(hero, line) ? 2 : 1);

    static bool HasRequiredRealm(Hero hero, int kind) =>
        ServerTables<RealmConfig>.Get(ServerTables<NPCConfig>.Get(kind)?.Realm ?? 0) is not { } realm || Realms.GetRealm(hero) >= realm.LvLarge;

    /// <summary>Rewards of a victory: the guaranteed items and sometimes a rare one. The chest goes to the hero with the most damage only.</summary>
    internal Gift[] GetRewards(Hero hero, int line, bool isTopDamage, int times = 1)
    {
        if (GetRow(line) is not { } row) return [];
        var rare = WorldBosses.GetItemsForJob(hero, row.RareItemID)
            .ToLookup(static item => ServerTables<ItemConfig>.Get(item)?.Type == ChestItemType);
        List<int> rareItems = isTopDamage ? [.. rare[true]] : [];
        if (rare[false].ToArray() is { Length: > 0 } others && Chance.Int(0, RareItemOdds) == 0) rareItems.Add(others[Chance.Int(0, others.Length)]);
        foreach (int item in rareItems) World.Get<WorldBosses>().SaveRareDrop(hero, row.NPCID, item);
        var guaranteed = Dungeons.RollListedRewards(MapIds.DemonJar, line, sometimes: false);
        return [.. guaranteed.Select(one => new Gift(one.Item, one.Count * times)), .. rareItems.Select(item => new Gift(item, times))];
    }
}
