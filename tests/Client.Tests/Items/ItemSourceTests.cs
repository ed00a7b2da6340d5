using System.Text.RegularExpressions;
using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;

namespace Client.Tests.Items;

/// <summary>What a recipe, an upgrade, a quest or a window asks for can be got by a hero of that level.</summary>
public class ItemSourceTests
{
    const int FirstItem = 100, RollsPerMap = 25, Souvenir = 90, LastWornPlace = 13;
    /// <summary>All levels up to 30, then every fifth.</summary>
    static readonly int[] levels = [.. Enumerable.Range(1, 200).Where(static level => level <= 30 || level % 5 == 0)];

    /// <summary>Items that features send by mail, and what unlocks the first pet and the first mount, which come with a quest.</summary>
    static readonly int[] fromFeatures = [9194, 9212, 9222, 9232, 9242, 9252, 9395, 6323, 6326, 6000, 3511];

    /// <summary>Tables that give items: the columns with the items, and the column with the hero's level. Without one everybody gets them.</summary>
    static readonly (string Table, string Items, string Level)[] gifts =
    [
        ("Store", "ItemID|JobItem|ItemListEx", "LV"), ("Dungeon", "Rewards", "LVLimitMin"), ("SkyTower", "rewards", "levelLimit"),
        ("LVAawrd", "Reward", "LV"), ("XBGetItem", "GridItemInfo", "MinLV"), ("DailyLivenessReward", "ItemID", ""), ("SignIn", "ItemID", ""),
        ("InSevenDays", "Reward", ""), ("Success", "AwardItemList|AwardItemList2", ""), ("RidingPetBossReward", "items", ""),
        ("KingTreasureItem", "itemId", ""),
    ];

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

    /// <summary>By item, the lowest level at which a hero can get it.</summary>
    static Dictionary<int, int> FindSources()
    {
        var all = new Dictionary<int, int>();
        bool Add(int item, int level)
        {
            if (all.TryGetValue(item, out int known) && known <= level) return false;
            all[item] = level;
            return true;
        }
        foreach (int item in fromFeatures) Add(item, ServerTables<ItemConfig>.Get(item)!.UseLV);
        foreach (var (table, items, column) in gifts)
            foreach (var (item, level) in Read(table, items, column)) Add(item, level ?? 1);
        foreach (var text in ServerTables<TASKINFOConfig>.All)
            if (Regex.Match(text.code, "^r([0-9]+)") is { Success: true } quest)
                foreach (Match reward in Regex.Matches(text.show_writing, "id=([0-9]+) num"))
                    Add(int.Parse(reward.Groups[1].Value), ServerTables<PyTaskConfig>.Get(int.Parse(quest.Groups[1].Value))?.lv ?? 1);
        foreach (var step in QuestCatalog.Quests.Values.SelectMany(static steps => steps))
            if (step.Options.TryGetValue("thing", out var thing)) Add(int.Parse(thing), ServerTables<PyTaskConfig>.Get(step.Quest)?.lv ?? 1);
        AddLoot(Add);
        while (AddMadeItems(all, Add)) { }
        return all;
    }

    /// <summary>What monsters leave for heroes of each level and job, and what grows on the maps.</summary>
    static void AddLoot(Func<int, int, bool> add)
    {
        using var world = new TestWorld();
        foreach (int level in levels)
            foreach (byte job in (byte[])[1, 2])
            {
                var hero = world.Add($"{level}_{job}", (ushort)level, job);
                void AddRolls(int rank, int monster) { foreach (var (item, _) in Loot.Roll(hero, rank, monster, hero.MapID)) add(item, level); }
                foreach (var map in ServerTables<MapConfig>.All.Where(map => map.MapFBType == 0 && map.LV <= level))
                {
                    hero.MapID = (ushort)map.MapID;
                    foreach (var (kind, _) in world.Get<Gatherings>().GetGatherables(hero))
                        if (Gatherings.itemByNpc.TryGetValue(kind, out int plant)) add(plant, level);
                    for (int i = 0; i < RollsPerMap; i++) AddRolls(2, 0);
                }
                foreach (var monster in ServerTables<NPCConfig>.All.Where(npc => npc.NPCLV > 0 && npc.NPCLV <= level))
                    AddRolls(Math.Clamp(monster.IsBoss, 0, 2), monster.NPCID);
            }
    }

    /// <summary>What is in chests, and what recipes make from items that can be got. Returns false if nothing was new.</summary>
    static bool AddMadeItems(Dictionary<int, int> all, Func<int, int, bool> add)
    {
        int added = 0;
        void Add(int item, int level) { if (add(item, level)) added++; }
        foreach (var chest in ServerTables<ChestsAwardConfig>.All)
            if (all.TryGetValue(chest.BoxID, out int level))
                foreach (int item in ((int[])[1, 2]).SelectMany(job => chest.GetChoices(job).Keys)) Add(item, Math.Max(level, chest.BoxLV));
        foreach (var chest in ServerTables<NewDropItemGroupConfig>.All)
            if (all.TryGetValue(chest.id, out int level)) foreach (var thing in chest.items) Add(thing.x, level);
        // Bosses leave patterns of the suits of which the hero has a piece.
        foreach (var suit in ServerTables<FashionDressConfig>.All.GroupBy(FashionPatternGifts.GetSuit))
            if (suit.Any(piece => all.ContainsKey(piece.UnlockItemID)))
                foreach (var piece in suit) Add(piece.UnlockItemID, ServerTables<ItemConfig>.Get(piece.UnlockItemID)!.UseLV);
        foreach (var recipe in ServerTables<ItemCompoundConfig>.All)
            if (recipe.itemID.All(all.ContainsKey) && (recipe.unfixedItemCount == 0 || recipe.unfixedItemID.Any(all.ContainsKey)))
                foreach (int item in recipe.makeID) Add(item, recipe.levelNeed);
        return added > 0;
    }

    [Fact]
    public void Everything_that_is_asked_for_can_be_got_at_that_level()
    {
        var sources = FindSources();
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
                               let found = sources.GetValueOrDefault(row.ID, int.MaxValue)
                               where found == int.MaxValue || found > need.Level
                               select $"{need.Why} asks for {row.ID} {row.ItemName} at {need.Level}, got at {found}"];
        Assert.True(missing.Length == 0, string.Join('\n', missing.Distinct()));
        // Quick selling takes souvenirs, so nobody may need them.
        Assert.DoesNotContain(asked, static need => ServerTables<ItemConfig>.Get(need.Item)!.Type == Souvenir);
    }

    /// <summary>The map names the loot of each pack in the open world.</summary>
    [Fact]
    public void Monsters_leave_an_item_of_their_own_if_the_map_promises_it() => Assert.Empty(
        from point in ServerTables<MapEventPointConfig>.All
        where point.Drop1 != "" && ServerTables<MapConfig>.Get(point.DataMapID) is { MapFBType: 0 }
            && ServerTables<ItemConfig>.Get(Loot.itemByNpc.GetValueOrDefault(point.NPCID)) is null
        select $"{ServerTables<NPCConfig>.Get(point.NPCID)!.charName}: {point.Drop1}");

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
