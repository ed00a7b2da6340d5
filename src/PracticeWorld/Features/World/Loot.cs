namespace PracticeWorld.Features;

/// <summary>Loot of killed monsters: copper, their own items, equipment, materials, potions and sometimes a chest.</summary>
sealed class Loot : Feature
{
    const int MountFood = 3531, PetFood = 4151, SmallWingItem = 3807, Down = 3808, LargeWingItem = 6044, GodWeaponItem = 6061;
    static readonly int[] singleWeaponItems = [6062, 6063, 6064, 6065];
    const int OldCoin = 150, StarSand = 3237, StarIron = 3238, SparkRuby = 3201, DewPearl = 3211;

    /// <summary>Factors for copper by rank: common monsters, elite monsters and bosses.</summary>
    static readonly int[] copperFactors = [1, 5, 20];

    /// <summary>The item that each kind of monster drops, by NPC id.</summary>
    internal static readonly Dictionary<int, int> itemByNpc = new()
    {
        [13001] = 3141, [10101] = 3001, [10111] = 3002, [13011] = 3002, [13002] = 3158, [13012] = 3140, [13013] = 3140, [13014] = 3159, [13015] = 3157,
        [10301] = 3144, [10302] = 3143, [10303] = 3145, [13024] = 3160, [13025] = 3163, [13026] = 3168, [10401] = 3147, [13031] = 3161, [10403] = 3148,
        [13032] = 3148, [13041] = 3152, [13042] = 3153, [13043] = 3154, [13044] = 3162, [13045] = 3164, [13003] = 3002, [13016] = 3023, [13027] = 3169,
        [13033] = 3149, [13046] = 3155, [10102] = 3004, [13017] = 3142, [10304] = 3146, [13029] = 3165, [10402] = 3150, [10404] = 3151, [13034] = 3166,
        [13047] = 3156, [13048] = 3167, [10605] = 3143, [10606] = 3164, [10405] = 3148, [10406] = 3147, [10607] = 3157,
        [10608] = 3164, [10609] = 3164, [10601] = 3170, [10603] = 3170, [10602] = 3171, [12101] = 3002, [12102] = 3148,
        [14001] = 7001, [14002] = 7002, [14003] = 7003, [14004] = 7004, [14005] = 7005, [14006] = 7006, [14007] = 7007, [14008] = 7008, [10604] = 7009,
    };
    /// <summary>Cooking and alchemy ingredients that some monsters drop.</summary>
    internal static readonly Dictionary<int, int> ingredientByNpc =
        new() { [10111] = 8207, [10301] = 8207, [10302] = 8207, [13026] = 8207, [10401] = 8208 };
    /// <summary>The chest of each map.</summary>
    static readonly Dictionary<ushort, int> chestByMap = new()
    {
        [MapIds.Village] = 3301, [MapIds.BambooPass] = 3302, [MapIds.LanternMarsh] = 3303, [MapIds.RedTerraces] = 3304, [MapIds.SaltRoad] = 3305, [MapIds.WhiteEar] = 3305,
    };
    /// <summary>Strengthening stones by the hero's minimum level.</summary>
    static readonly (int Level, int Stone)[] stones = [(60, 3233), (40, 3232), (20, 3231), (0, 3021)];

    /// <summary>Drop rates by monster rank, in thousandths. More than 1000 means several items.</summary>
    readonly record struct DropOdds(int Common, int Strong, int Great) { internal int this[int rank] =>
        rank switch { 0 => Common, 1 => Strong, _ => Great }; }

    const int Always = 1000;

    internal void DropLoot(Hero hero, NPCConfig npc, Place at)
    {
        // Simulated scenes give their reward at the end. Their positions don't exist on the server's map, so nothing can be dropped there.
        if (World.Get<CustomScenes>().IsHidden(hero) || !World.Get<WorldBosses>().GivesLoot(hero, npc.NPCID, at)) return;
        World.Get<Wallet>().Add(hero, Money.Copper,
            HeroHealth.PowerAtLevel(npc.NPCLV) / 100 * (uint)copperFactors[Math.Clamp(npc.IsBoss, 0, 2)]);
        int rank = Math.Clamp(npc.IsBoss, 0, 2);
        var all = Enumerable.Range(0, World.Get<PassiveEffects>().RollDoubleLoot(hero) ? 2 : 1)
            .SelectMany(_ => Roll(hero, rank, npc.NPCID, at.Map)).ToArray();
        if (rank == 2 && !DamageRanks.IsNear(hero, at))
        {
            World.Get<Mail>().GiveBossReward(hero, false, npc.NPCID, all.Select(static one => new Gift(one.Item, one.Count)));
            return;
        }
        foreach (var (item, count) in all) World.Get<GroundItems>().Drop(hero, item, count, at.RandomNear(2), isBossLoot: rank == 2);
        if (Dungeons.GetKylinHallItem(hero) is > 0 and var hallItem)
            World.Get<GroundItems>().Drop(hero, hallItem, 1, at.RandomNear(2), isBossLoot: true);
    }

    /// <summary>Rolls the loot of one monster. A kind of 0 gives the treasure of a place, without items of a monster's own.</summary>
    internal static IEnumerable<(int Item, int Count)> Roll(Hero hero, int rank, int kind, ushort map)
    {
        var all = new List<(int Item, int Count)>
        {
            (itemByNpc.GetValueOrDefault(kind), RollCount(new(550, 4 * Always, Always), rank)),
            (GetStone(hero), RollCount(new(120, 3 * Always, 10 * Always), rank)),
            (GetPotion(hero), RollCount(new(50, Always, 3 * Always), rank)), (OldCoin, RollCount(new(40, 3 * Always, 10 * Always), rank)),
            (chestByMap.GetValueOrDefault(map), RollCount(new(0, 100, 500), rank)),
        };
        if (Functions.IsOpen(hero, Skills.RaisingFunction))
            all.Add((Skills.RaisingItem, RollCount(new(120, 2 * Always, 8 * Always), rank) * (1 + hero.Level / 20)));
        all.AddRange(RollGrowthItems(hero, rank));
        all.Add((ingredientByNpc.GetValueOrDefault(kind), RollCount(new(300, Always, Always), rank)));
        if (hero.Level >= 25) all.Add((hero.Level >= 50 ? StarIron : StarSand, RollCount(new(0, 200, 2 * Always), rank)));
        if (hero.Level >= 30) all.Add((Chance.Int(0, 2) == 0 ? SparkRuby : DewPearl, RollCount(new(10, 100, 2 * Always), rank)));
        // Players without a weapon are sent to monsters that live alone.
        for (int i = RollCount(new(60, 500, 2 * Always), rank == 0 && Monsters.LivesAlone(kind) ? 1 : rank); i > 0; i--) all.Add((RollEquipment(hero, suit: false), 1));
        if (RollCount(new(4, 30, 330), rank) > 0) all.Add((RollEquipment(hero, suit: true), 1));
        return all.Where(static one => one is { Item: > 0, Count: > 0 });
    }

    /// <summary>The stone that the hero's equipment needs next, or the usual one of his level if it needs none.</summary>
    static int GetStone(Hero hero) => EquipStrengthening.GetNextStone(hero) ?? stones.First(one => one.Level <= hero.Level).Stone;

    /// <summary>Items for mounts, pets, wings, god weapons and fashion.</summary>
    static IEnumerable<(int Item, int Count)> RollGrowthItems(Hero hero, int rank)
    {
        yield return (MountFood, RollCount(new(15, 300, 12 * Always), rank));
        if (Functions.IsOpen(hero, Pets.Function)) yield return (PetFood, RollCount(new(15, 300, 12 * Always), rank));
        if (hero.Level >= 25) yield return (CompanionTreats.GetRandomItem(hero), RollCount(new(0, 40, 700), rank));
        if (Functions.IsOpen(hero, Wings.Function)) yield return (SmallWingItem, RollCount(new(6, 150, 3 * Always), rank));
        if (Functions.IsOpen(hero, Wings.Function)) yield return (hero.Level >= 100 ? LargeWingItem : Down, RollCount(new(0, 30, 500), rank));
        if (Functions.IsOpen(hero, GodWeapons.Function)) yield return (GodWeaponItem, RollCount(new(8, 200, 4 * Always), rank));
        if (Functions.IsOpen(hero, GodWeapons.Function)) yield return (GetSingleWeaponItem(hero), RollCount(new(0, 40, 700), rank));
        if (Functions.IsOpen(hero, Fashion.Function)) yield return (Fashion.GetRandomPattern(hero), RollCount(new(0, 20, 350), rank));
    }

    /// <summary>An item that feeds only one of the god weapons that open by the hero's level.</summary>
    static int GetSingleWeaponItem(Hero hero)
    {
        int[] suitable = [.. singleWeaponItems.Where(item => ServerTables<ItemConfig>.Get(item)!.UseLV <= hero.Level)];
        return suitable.Length == 0 ? 0 : suitable[Chance.Int(0, suitable.Length)];
    }

    /// <summary>The best map chest for the hero's level.</summary>
    internal static int GetChest(Hero hero) =>
        chestByMap.Where(one => (ServerTables<MapConfig>.Get(one.Key)?.LV ?? 0) <= hero.Level).Select(static one => one.Value).Max();

    static int RollCount(DropOdds odds, int rank) => odds[rank] / Always + (Chance.Int(0, Always) < odds[rank] % Always ? 1 : 0);

    /// <summary>The strongest potion that the hero can use.</summary>
    internal static int GetPotion(Hero hero) =>
        ServerTables<ItemConfig>.All.Where(row => row.Effect1 == 3101 && row.UseLV <= hero.Level).MaxBy(static row => row.EffectValueA1)?.ID ?? 0;

    /// <summary>
    /// A random piece of the highest equipment set that the hero can wear. Four of five pieces are for his own job; set pieces always are. If his
    /// next realm requires set pieces of a lower set, those that he lacks come first. Nothing else would drop them all.
    /// </summary>
    static int RollEquipment(Hero hero, bool suit)
    {
        const int lastSlot = 12;
        // Each realm opens the set of its number.
        int realm = Realms.GetRealm(hero);
        var suitable = ServerTables<ItemConfig>.All.Where(row => row.EquipPlace is >= 1 and <= lastSlot && row.SuiteiD > 0 == suit
            && row.ItemColor <= (suit ? 3 : 2) && row.UseLV <= hero.Level && row.LV <= realm && row.ID >= 10000).ToArray();
        if (suitable.Length == 0) return 0;
        int set = suitable.Max(static row => row.LV);
        if (suit && Realms.GetMissingSuitPieces(hero) is { Slots.Length: > 0 } missing && missing.Set < set)
        {
            set = missing.Set;
            suitable = [.. suitable.Where(row => missing.Slots.Contains(row.EquipPlace))];
        }
        bool isOwnJob = suit || Chance.Int(0, 5) > 0;
        var rows = suitable.Where(row => row.LV == set && (row.JobLimit == 0 || row.JobLimit == hero.Job == isOwnJob)).ToArray();
        return rows.Length == 0 ? 0 : rows[Chance.Int(0, rows.Length)].ID;
    }
}
