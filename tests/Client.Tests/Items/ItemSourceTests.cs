using System.Text.RegularExpressions;
using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;

namespace Client.Tests.Items;

/// <summary>
/// Heroes can get each item that a recipe, an upgrade, a quest or a window requires at their level, and its tip names a true way to get it.
/// </summary>
public class ItemSourceTests
{
    /// <summary>The ways that a tip can name, by their id in the table GetItemWays. Some sources have none, for example a tower.</summary>
    enum Way
    {
        None, Beasts = 111, Dungeons, GreatBeasts, Shop, Story, Day = 118, Composing = 120, Wings, Joining, SideQuests = 131, Welfare, TreasureHunts,
        Deeds, Honour, RuneJoining, RuneStore, Elixirs, Fair, RuneTowers = 9001, CoolKiln, WordHunt, Rooms, GuildStore = 8013, GuildTasks, GuildBoss,
        KettleStore, Gathering, Kitchen, Bag, Festivals = 9501, FirstWeek, Mist = 9601,
    }

    const int FirstItem = 100, RollsPerMap = 60, Souvenir = 90, LastWornPlace = 13;
    /// <summary>All levels up to 30, then every fifth.</summary>
    static readonly int[] levels = [.. Enumerable.Range(1, 200).Where(static level => level <= 30 || level % 5 == 0)];

    /// <summary>Items that the code of a feature gives, not a table.</summary>
    static readonly (Way Way, int[] Items)[] fromFeatures =
    [
        (Way.None, [9194, 9395]), (Way.Story, [6000, 3511]), (Way.Dungeons, [9212, 9222, 9232, 9242, 9252, 9261, 2201, 2202, 2203]),
        (Way.GreatBeasts, [9213, 9214, 9215, 9223, 9224, 9225, 9233, 9234, 9235, 9243, 9244, 9245, 9253, 9254, 9255, 9262]),
        (Way.Day, [9261, 9263, 2115, 2117, 2118]), (Way.GuildBoss, [8005]), (Way.GuildTasks, [8001, 2115, 8002]),
        (Way.CoolKiln, [2128, 2129, 2130]), (Way.RuneTowers, [2106, 2124, 4307]),
        (Way.Beasts, [Copper, Experience]),
    ];
    const int Copper = 2100, Experience = 2103;

    /// <summary>Tables that give items: the columns with the items, and the column with the hero's level. If none, the way's counts.</summary>
    static readonly (Way Way, string Table, string Items, string Level)[] gifts =
    [
        (Way.Dungeons, "Dungeon", "Rewards", "LVLimitMin"), (Way.None, "SkyTower", "rewards", "levelLimit"), (Way.Welfare, "LVAawrd", "Reward", "LV"),
        (Way.TreasureHunts, "XBGetItem", "GridItemInfo", "MinLV"), (Way.Day, "DailyLivenessReward", "ItemID", ""),
        (Way.Welfare, "SignIn", "ItemID", ""), (Way.Welfare, "InSevenDays", "Reward", ""), (Way.Deeds, "Success", "AwardItemList|AwardItemList2", ""),
        (Way.None, "RidingPetBossReward", "items", ""), (Way.None, "KingTreasureItem", "itemId", ""), (Way.Mist, "HazyRegion", "rewards", ""),
        (Way.RuneTowers, "RuneTowerFloor", "RuneDrop", ""), (Way.Fair, "AllPeoplePartyAward", "Award", ""),
    ];

    /// <summary>The way to each store, by the store's number. The way to the shop finds its item in any of the main stores.</summary>
    static readonly Dictionary<StoreFunc, Way> stores = new()
    {
        [StoreFunc.DayStore] = Way.Shop, [StoreFunc.CommonStore] = Way.Shop, [StoreFunc.GrowStrongerStore] = Way.Shop,
        [StoreFunc.BindStore] = Way.Shop, [StoreFunc.IntegralStore] = Way.Shop, [StoreFunc.ToolStore] = Way.GuildStore,
        [StoreFunc.MountStoneStore] = Way.GuildStore, [StoreFunc.MountSkillBookStore] = Way.GuildStore, [StoreFunc.XBEquipStore] = Way.TreasureHunts,
        [StoreFunc.XBToolStore] = Way.TreasureHunts, [StoreFunc.XBRuneStore] = Way.WordHunt, [StoreFunc.RuneStore] = Way.RuneStore,
        [StoreFunc.CrossOneVsOneHonor] = Way.Honour, [StoreFunc.DanDrugStore] = Way.KettleStore, [StoreFunc.Festivals] = Way.Fair,
        [StoreFunc.BagStore] = Way.Bag,
    };

    /// <summary>Tables that ask for items, in the same form. Without a level column the item's own level counts.</summary>
    static readonly (string Table, string Items, string Level)[] needs =
    [
        ("ItemCompound", "itemID|unfixedItemID", "levelNeed"), ("Chests", "BoxID|ExpendItemID", ""), ("Dungeon", "TicketID", "LVLimitMin"),
        ("Dungeon", "SweepItemID", "SweepLVLimit"),
        ("ItemPlus", "costItemInfo", ""), ("EquipPlusEvolve", "CostItem", ""), ("EquipStar", "CostItemDict", ""), ("EquipWash", "costItem", ""),
        ("PetInfo", "UnLockNeedItemID", ""), ("HorseSkinPlus", "UnlockItemID", ""), ("FashionDress", "UnlockItemID", ""),
        ("Alchemy", "LearnNeedItemID|Material", ""), ("WingRefineExp", "ID", ""), ("Realm", "RecommandEquips", "NeedLV"),
    ];

    static IEnumerable<(int Item, int? Level)> Read(string table, string items, string level)
    {
        var lines = TableText.ReadLines(Path.Combine(StoreRoots.Assets, "config", table + ".txt")).Select(static line => line.Split('\t')).ToArray();
        int[] columns = [.. items.Split('|').Select(name => Array.IndexOf(lines[0], name))];
        int at = Array.IndexOf(lines[0], level);
        return from row in lines.Skip(3)
               from column in columns
               from Match number in Regex.Matches(row[column], @"(?<![0-9_.])[0-9]{3,}")
               let item = int.Parse(number.Value)
               where item >= FirstItem && ServerTables<ItemConfig>.Get(item) is not null
               select (item, at < 0 ? (int?)null : int.Parse(row[at]));
    }

    /// <summary>By item, the ways to get it, each with the lowest level at which it gives the item to a hero.</summary>
    sealed class Sources : Dictionary<int, Dictionary<Way, int>>
    {
        /// <returns>True if this way was unknown, or known only for a higher level.</returns>
        internal bool Add(int item, int level, Way way)
        {
            if (!TryGetValue(item, out var ways)) this[item] = ways = [];
            if (ways.TryGetValue(way, out int known) && known <= level) return false;
            ways[way] = level;
            return true;
        }

        internal IEnumerable<(Way Way, int Level)> Find(int item) =>
            TryGetValue(item, out var ways) ? [.. ways.Select(static one => (one.Key, one.Value))] : [];
        internal int GetLevel(int item) => Find(item).Select(static one => one.Level).DefaultIfEmpty(int.MaxValue).Min();
    }

    /// <summary>The activity that earns the first patterns of each suit. Bosses drop the other patterns.</summary>
    static readonly Dictionary<int, Way> patterns =
        new() { [1] = Way.SideQuests, [2] = Way.Dungeons, [3] = Way.Dungeons, [4] = Way.Day, [5] = Way.Day, [6] = Way.Dungeons };

    static readonly Lazy<Sources> sources = new(FindSources);

    static Sources FindSources()
    {
        var all = new Sources();
        foreach (var (way, items) in fromFeatures) foreach (int item in items) all.Add(item, ServerTables<ItemConfig>.Get(item)!.UseLV, way);
        foreach (var (way, table, items, column) in gifts) foreach (var (item, level) in Read(table, items, column))
            all.Add(item, level ?? GetFirstLevel(way), way);
        foreach (var good in ServerTables<StoreConfig>.All)
            foreach (int job in (int[])[1, 2])
                foreach (var item in good.GetItems(job)) all.Add(item.id, good.LV, stores.GetValueOrDefault((StoreFunc)good.ShopType));
        foreach (var soul in ((int[])[2, 3, 4, 5]).SelectMany(GatherSouls.GetSimpleSouls))
            all.Add(soul.ID, GetFirstLevel(Way.CoolKiln), Way.CoolKiln);
        foreach (var party in QuestCatalog.ReadRows("parties"))
            all.Add(int.Parse(party[7].Split('_')[0]), 1, party[0] == "week" ? Way.FirstWeek : Way.Festivals);
        foreach (var text in ServerTables<TASKINFOConfig>.All)
            if (Regex.Match(text.code, "^r([0-9]+)") is { Success: true } quest)
                foreach (Match reward in Regex.Matches(text.show_writing, "id=([0-9]+) num"))
                    AddQuestItem(all, int.Parse(reward.Groups[1].Value), int.Parse(quest.Groups[1].Value));
        foreach (var step in QuestCatalog.Quests.Values.SelectMany(static steps => steps))
            if (step.Options.TryGetValue("thing", out var thing)) AddQuestItem(all, int.Parse(thing), step.Quest);
        AddLoot(all);
        while (AddMadeItems(all)) { }
        AddColours(all);
        return all;
    }

    /// <summary>The level at which tips begin to show this way.</summary>
    static int GetFirstLevel(Way way) =>
        ServerTables<FuncOpenLVConfig>.Get(ServerTables<GetItemWaysConfig>.Get((int)way)?.FuncOpenId ?? 0)?.LimitLV ?? 1;

    static void AddQuestItem(Sources all, int item, int quest) => all.Add(item, ServerTables<PyTaskConfig>.Get(quest)?.lv ?? 1,
        ServerTables<HolidayHomingConfig>.All.Any(feast => feast.Favour == quest) ? Way.Festivals
            : QuestCatalog.SideQuests.ContainsKey(quest) ? Way.SideQuests : Way.Story);

    /// <summary>Adds the drops of monsters for heroes of each level and job, and the plants of the maps.</summary>
    static void AddLoot(Sources all)
    {
        int firstDungeon = ServerTables<DungeonConfig>.All.Where(static row => row.TicketID > 0).Min(static row => row.LVLimitMin);
        int firstBoss = GetFirstLevel(Way.GreatBeasts);
        using var world = new TestWorld();
        foreach (int level in levels)
            foreach (byte job in (byte[])[1, 2])
            {
                var hero = world.Add($"{level}_{job}", (ushort)level, job);
                foreach (var map in ServerTables<MapConfig>.All.Where(map => map.MapFBType == 0 && map.LV <= level))
                {
                    hero.MapID = (ushort)map.MapID;
                    foreach (var (kind, _) in world.Get<Gatherings>().GetGatherables(hero))
                        if (Gatherings.itemByNpc.TryGetValue(kind, out int plant)) all.Add(plant, level, Way.Gathering);
                    // All monsters leave the same items, bosses only more of them.
                    for (int i = 0; i < RollsPerMap; i++)
                        foreach (var (item, _) in Loot.Roll(hero, 2, 0, hero.MapID))
                        {
                            all.Add(item, level, Way.Beasts);
                            if (level >= firstBoss) all.Add(item, level, Way.GreatBeasts);
                            if (level >= firstDungeon) all.Add(item, level, Way.Dungeons);
                        }
                }
                foreach (var monster in ServerTables<NPCConfig>.All.Where(npc => npc.NPCLV > 0 && npc.NPCLV <= level))
                {
                    bool isBoss = WorldBosses.IsWorldBoss(monster.NPCID);
                    if (isBoss && level < firstBoss) continue;
                    var items = Loot.Roll(hero, 2, monster.NPCID, hero.MapID).Select(static one => one.Item);
                    foreach (int item in isBoss ? items.Concat(WorldBosses.RollDrops(hero, monster.NPCID)) : items)
                        all.Add(item, level, isBoss ? Way.GreatBeasts : Way.Beasts);
                }
            }
    }

    /// <summary>Adds the contents of chests and the results of recipes whose ingredients can be got. Returns false if nothing was new.</summary>
    static bool AddMadeItems(Sources all)
    {
        int added = 0;
        void Add(int item, int level, Way way) { if (all.Add(item, level, way)) added++; }
        void AddRecipe(int item, int level, Way way, IEnumerable<int> parts)
        {
            if (parts.All(all.ContainsKey)) Add(item, Math.Max(level, parts.Select(all.GetLevel).DefaultIfEmpty().Max()), way);
        }
        foreach (var chest in ServerTables<ChestsAwardConfig>.All)
            foreach (var (way, level) in all.Find(chest.BoxID))
                foreach (int item in ((int[])[1, 2]).SelectMany(job => chest.GetChoices(job).Keys)) Add(item, Math.Max(level, chest.BoxLV), way);
        foreach (var chest in ServerTables<NewDropItemGroupConfig>.All)
            foreach (var (way, level) in all.Find(chest.id)) foreach (var item in chest.items) Add(item.x, level, way);
        foreach (var piece in ServerTables<FashionDressConfig>.All)
            foreach (var way in (Way[])[patterns.GetValueOrDefault(FashionPatternGifts.GetSuit(piece)), Way.GreatBeasts])
                Add(piece.UnlockItemID, ServerTables<ItemConfig>.Get(piece.UnlockItemID)!.UseLV, way);
        foreach (var mount in ServerTables<HorseConfig>.All) foreach (var (way, level) in all.Find(mount.UnlockItemID)) Add(mount.ItemID, level, way);
        foreach (var recipe in ServerTables<ItemCompoundConfig>.All)
            if (recipe.unfixedItemCount == 0 || recipe.unfixedItemID.Any(all.ContainsKey))
                foreach (int item in recipe.makeID) AddRecipe(item, recipe.levelNeed, GetWay(recipe), recipe.itemID);
        foreach (var rune in ServerTables<RuneComposeConfig>.All) AddRecipe(rune.TagItemID, 1, Way.RuneJoining, rune.NeedItem);
        foreach (var soul in ServerTables<GatherSoulComposeConfig>.All) AddRecipe(soul.TagItemID, soul.NeedLV, Way.Rooms, soul.NeedItem);
        foreach (var elixir in ServerTables<AlchemyConfig>.All)
            AddRecipe(elixir.AlchemItemID, 1, Way.Elixirs, [elixir.LearnNeedItemID, .. elixir.Materials.Keys]);
        return added > 0;
    }

    static Way GetWay(ItemCompoundConfig recipe) => (recipe.firstType, recipe.secondType) switch
    {
        (1, _) => Way.Wings, (5, 5 or 6) => Way.Kitchen, (5, 1 or 2 or 4) => Way.Composing, (4, _) => Way.Joining, _ => Way.None,
    };

    /// <summary>Achievements show the tips of items that stand for all equipment, or for all equipment of a colour.</summary>
    static void AddColours(Sources all)
    {
        const int equipment = 2108, white = 2110;
        foreach (var row in ServerTables<ItemConfig>.All)
            if (row.EquipPlace is >= 1 and <= LastWornPlace && row.ItemColor is >= 1 and <= 5) foreach (var (way, level) in all.Find(row.ID))
                foreach (int item in (int[])[equipment, white + row.ItemColor - 1]) all.Add(item, level, way);
    }

    [Fact]
    public void Everything_that_is_asked_for_can_be_got_at_that_level()
    {
        var worn = ServerTables<ItemConfig>.All.Where(static row => row.EquipPlace is >= 1 and <= LastWornPlace && row.GetWay.Length > 0)
            .Select(static row => (Why: "worn", Item: row.ID, Level: (int?)null));
        var asked = needs.SelectMany(static one => Read(one.Table, one.Items, one.Level).Select(need => (Why: one.Table, need.Item, need.Level)))
            .Concat(worn)
            .Concat(from step in QuestCatalog.Quests.Values.SelectMany(static steps => steps)
                    where step.Options.ContainsKey("item")
                    let level = ServerTables<PyTaskConfig>.Get(step.Quest)?.lv
                    select (Why: $"quest {step.Quest}", Item: int.Parse(step.Options["item"]), Level: level));
        string[] missing = [.. from need in asked
                               let row = ServerTables<ItemConfig>.Get(need.Item)!
                               let found = sources.Value.GetLevel(row.ID)
                               where found == int.MaxValue || found > need.Level
                               select $"{need.Why} asks for {row.ID} {row.ItemName} at {need.Level}, got at {found}"];
        Assert.True(missing.Length == 0, string.Join('\n', missing.Distinct()));
        // Quick selling takes souvenirs, so nobody may need them.
        Assert.DoesNotContain(asked, static need => ServerTables<ItemConfig>.Get(need.Item)!.Type == Souvenir);
    }

    // A new hero can't drink potions for level 5, so they don't save him.
    [Fact]
    public void Potions_gear_and_food_that_a_hero_is_given_fit_his_level()
    {
        const int experience = 1;
        var firstDay = ServerTables<InSevenDaysConfig>.Get(1)!.RewardByJob.Values.SelectMany(static items => items)
            .Select(static item => (Item: item.id, Level: 1));
        var levelGifts = Read("LVAawrd", "Reward", "LV").Select(static one => (one.Item, one.Level!.Value));
        // The experience for the quest comes first.
        var quests = from text in ServerTables<TASKINFOConfig>.All
                     let quest = Regex.Match(text.code, "^r([0-9]+)")
                     where quest.Success && ServerTables<PyTaskConfig>.Get(int.Parse(quest.Groups[1].Value)) is not null
                     from Match reward in Regex.Matches(text.show_writing, "id=([0-9]+) num")
                     select (int.Parse(reward.Groups[1].Value), ServerTables<PyTaskConfig>.Get(int.Parse(quest.Groups[1].Value))!.lv + experience);
        Assert.Empty(from given in firstDay.Concat(levelGifts).Concat(quests)
                     let row = ServerTables<ItemConfig>.Get(given.Item1)
                     where row is { Type: not 0 } && row.UseLV > given.Item2
                     select $"{row.ItemName} needs level {row.UseLV}, given at {given.Item2}");
    }

    /// <summary>The map names the loot of each pack in the open world.</summary>
    [Fact]
    public void Monsters_leave_an_item_of_their_own_if_the_map_promises_it() => Assert.Empty(
        from point in ServerTables<MapEventPointConfig>.All
        where point.Drop1 != "" && ServerTables<MapConfig>.Get(point.DataMapID) is { MapFBType: 0 }
            && ServerTables<ItemConfig>.Get(Loot.itemByNpc.GetValueOrDefault(point.NPCID)) is null
        select $"{ServerTables<NPCConfig>.Get(point.NPCID)!.charName}: {point.Drop1}");

    /// <summary>A player who lacks an item looks into its tip. What it names must give the item, and its button must lead there.</summary>
    [Fact]
    public void Tips_name_true_ways()
    {
        foreach (var way in GetItemWaysConfig.GetValues())
            Assert.True(way.ActiveType == -1 && WindowSearchConfig.Get(way.OpenpanelId) is { } jump && (jump.Lv == 0 || jump.Lv == way.FuncOpenId)
                && JumpWindows.Find((JumpUIType)way.OpenpanelId) is { Window: not null }, $"way {way.ID} leads nowhere, or is shown too early");
        var items = ServerTables<ItemConfig>.All.SelectMany(static row => Compare($"{row.ID} {row.ItemName}", row.GetWay, [row.ID]));
        // The windows for equipment name ways for all pieces of a set that fit in one place.
        var pieces = ServerTables<ItemConfig>.All.ToLookup(static row => (row.LV, row.EquipPlace), static row => row.ID);
        var places = ServerTables<EquipControlConfig>.All.SelectMany(place =>
            Compare($"set {place.level}, place {place.equipType}", place.getWays, pieces[(place.level, place.equipType)]));
        string[] wrong = [.. items, .. places];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));

        static IEnumerable<string> Compare(string name, int[] named, IEnumerable<int> items)
        {
            int[] ways = [.. items.SelectMany(sources.Value.Find).Select(static one => (int)one.Way).Where(static way => way != 0).Distinct()];
            foreach (int way in named.Select(GetKind).Except(ways)) yield return $"{name} doesn't come from {way}";
            if (named.Length == 0 && ways.Length > 0) yield return $"{name} names none of {string.Join('|', ways)}";
        }
    }

    /// <summary>The general way of the same name, for example "Gathering" for "Gathering in the Lantern Marsh".</summary>
    static int GetKind(int way) => ServerTables<GetItemWaysConfig>.Get(way) is { customize: > 1 } row
        ? ServerTables<GetItemWaysConfig>.All.First(other => other.customize == 0 && other.name == row.name).ID : way;

    /// <summary>Most ingredients of elixirs and dishes grow or drop in one land. Their tips open its map.</summary>
    [Fact]
    public void Tips_of_ingredients_open_the_right_map()
    {
        const int map = (int)JumpUIType.BigMap, dishes = 5;
        using var world = new TestWorld();
        var hero = world.Add("Lin", 200, 1);
        var lands = ServerTables<MapConfig>.All.Where(static row => row.MapFBType == 0).Select(static row => row.MapID).ToArray();
        var plants = lands.SelectMany(land =>
        {
            hero.MapID = (ushort)land;
            return world.Get<Gatherings>().GetGatherables(hero).Select(plant => (Item: Gatherings.itemByNpc.GetValueOrDefault(plant.Kind), Land: land));
        }).ToLookup(static one => one.Item, static one => one.Land);
        var drops = Loot.itemByNpc.Concat(Loot.ingredientByNpc).SelectMany(static drop => ServerTables<MapEventPointConfig>.All
            .Where(point => point.NPCID == drop.Key).Select(point => (Item: drop.Value, Land: point.DataMapID)))
            .ToLookup(static one => one.Item, static one => one.Land);
        var ingredients = ServerTables<AlchemyConfig>.All.SelectMany(static row => row.Materials.Keys)
            .Concat(ServerTables<ItemCompoundConfig>.All.Where(static row => row.firstType == dishes && GetWay(row) == Way.Kitchen)
                .SelectMany(static row => row.itemID)).Distinct();
        Assert.Empty(from item in ingredients
                     from way in ServerTables<ItemConfig>.Get(item)!.GetWay
                     let row = ServerTables<GetItemWaysConfig>.Get(way)!
                     where row.OpenpanelId == map
                     let found = (GetKind(way) == (int)Way.Gathering ? plants : drops)[item]
                     where row.customize == 0 ? found.Distinct().Count() < 2 : !found.Contains(row.customize)
                     select $"{item} {ServerTables<ItemConfig>.Get(item)!.ItemName}: {row.Text}");
    }

    /// <summary>A new chest is offered to the player only if he has its key.</summary>
    [Fact]
    public void Quests_give_the_key_before_the_chest()
    {
        foreach (var text in ServerTables<TASKINFOConfig>.All)
        {
            int[] rewards = [.. Regex.Matches(text.show_writing, "id=([0-9]+) num").Select(static reward => int.Parse(reward.Groups[1].Value))];
            foreach (var chest in ServerTables<ChestsConfig>.All)
                if (rewards.Contains(chest.BoxID) && rewards.Contains(chest.ExpendItemID))
                    Assert.True(Array.IndexOf(rewards, chest.ExpendItemID) < Array.IndexOf(rewards, chest.BoxID), text.code);
        }
    }
}
