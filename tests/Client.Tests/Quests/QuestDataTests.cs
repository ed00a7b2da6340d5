using System.Text.RegularExpressions;
using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Quests;

/// <summary>Each step of each quest can be done at the level at which the quest is offered.</summary>
public partial class QuestDataTests
{
    [GeneratedRegex(@"\|(\w+)=(\d+)")] private static partial Regex Link { get; }

    static int GetLevel(int quest) => ServerTables<PyTaskConfig>.Get(quest)!.lv;
    internal static bool CanEnter(int map, int level) => ServerTables<MapConfig>.Get(map) is { MapFBType: 0 } row && row.LV <= level;

    /// <summary>Maps on which the NPC, monster or object stands.</summary>
    internal static IEnumerable<int> GetMaps(int npc) => ServerTables<mapnpcConfig>.All.Where(row => row.NPCID == npc).Select(static row => row.MapID)
        .Concat(ServerTables<MonsterRefreshPointConfig>.All.Where(row => row.NPCID == npc).Select(static row => row.MapId))
        .Concat(QuestCatalog.Quests.Values.SelectMany(static steps => steps).Where(step => step.Npcs.Contains(npc) && step.Map != 0)
            .Select(static step => (int)step.Map));

    [Fact]
    public void Each_link_of_a_quest_leads_somewhere_at_its_level()
    {
        var broken = new List<string>();
        foreach (var step in QuestCatalog.Quests.Values.SelectMany(static steps => steps))
        {
            int level = GetLevel(step.Quest);
            var text = ServerTables<TASKINFOConfig>.Get($"{step.Quest}_{step.Index}")?.show_writing ?? "";
            var links = Link.Matches(text).Select(static link => (Kind: link.Groups[1].Value, To: int.Parse(link.Groups[2].Value))).ToArray();
            bool leads = links.Length > 0 && links.All(link => link.Kind switch
            {
                "movenpc" => GetMaps(link.To).Any(map => CanEnter(map, level)),
                "enterfb" => PracticeWorld.Features.Dungeons.FindConfig(link.To, 0)?.LVLimitMin <= level,
                "openui" => ServerTables<WindowSearchConfig>.Get(link.To) is { } window
                    && (window.Lv == 0 || ServerTables<FuncOpenLVConfig>.Get(window.Lv)?.LimitLV <= level),
                _ => false,
            });
            if (!leads) broken.Add($"{step.Quest}_{step.Index} at level {level}: {text}");
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_list_of_main_quests_shows_the_rewards_of_each_job(int job) => Assert.Empty(
        from row in ServerTables<TaskListConfig>.All
        let paid = ServerTables<TASKINFOConfig>.Get($"r{row.TaskID}_{job}") ?? ServerTables<TASKINFOConfig>.Get($"r{row.TaskID}")
        where paid?.code != row.GetRewards(job) select $"{row.TaskID}: {row.GetRewards(job)}");

    /// <summary>"Go" of an achievement or of a task of the week leads to a window, or refuses with the level from which it is open.</summary>
    [Fact]
    public void Each_link_of_an_achievement_and_a_daily_task_has_a_window() => Assert.Empty(
        from link in ServerTables<SuccessConfig>.All.Select(static row => (Name: row.Describe, row.Jump))
            .Concat(ServerTables<WeekPartyConfig>.All.Select(static row => (Name: row.Description, Jump: row.jump)))
        where link.Jump != 0 && (ServerTables<WindowSearchConfig>.Get(link.Jump) is null || JumpWindows.Find((JumpUIType)link.Jump)?.Window is null)
        select $"{link.Name}: {link.Jump}");

    /// <summary>The page of the pass has two cells for the rewards that everybody gets.</summary>
    [Fact]
    public void Each_achievement_of_the_pass_shows_what_it_gives_to_all() => Assert.Empty(
        from row in ServerTables<SuccessConfig>.All
        where row.AwardItemList2 != "" && new Achievement(row).GetCellItems().Length is not (1 or 2) select row.Describe);

    /// <summary>
    /// For a parcel the client shows the receiver's greeting, but only if the task has a text, too. The guild's errand board shows its greeting to
    /// heroes for whom it has nothing.
    /// </summary>
    [Fact]
    public void Everybody_who_gets_a_parcel_says_something()
    {
        int[] deliveries = [2014, 2015, 9205, 9206];
        var receivers = new ushort[] { MapIds.Village, MapIds.SaltRoad }
            .SelectMany(static map => NpcTalk.GetNpcsOnOtherMaps(new() { Level = 250, MapID = map }));
        Assert.Empty(deliveries.Select(static quest => $"t{quest}_0").Concat(receivers.Select(static npc => $"d_{npc}_0_1"))
            .Where(static key => ServerTables<TASKINFOConfig>.Get(key) is null));
    }

    /// <summary>A hero who no longer has the items for a person goes back by one step.</summary>
    [Fact]
    public void The_step_before_a_delivery_is_the_search_for_the_items() => Assert.Empty(
        from steps in QuestCatalog.Quests.Values
        from step in steps where step.Kind == "bring"
        let search = steps.ElementAtOrDefault(step.Index - 1)
        where search?.Kind != "own" || (search.Options["item"], search.Count) != (step.Options["item"], step.Count)
        select $"{step.Quest}_{step.Index}");

    /// <summary>Functions that a quest asks the hero to use are unlocked at its level.</summary>
    [Fact]
    public void Functions_are_open_when_a_quest_asks_for_them() => Assert.Empty(
        from step in QuestCatalog.Quests.Values.SelectMany(static steps => steps) where step.Kind == "use"
        let function = step.Options["use"] switch
        {
            "strengthen" => FuncIds.Strengthening, "ride" => FuncIds.Mounts, "wings" => FuncIds.Wings, _ => 0,
        }
        where !(ServerTables<FuncOpenLVConfig>.Get(function)?.LimitLV <= GetLevel(step.Quest))
        select $"{step.Quest}_{step.Index}");

    /// <summary>Functions are announced for the level at which they open, in this order.</summary>
    [Fact]
    public void Functions_open_when_their_announcement_says() => Assert.Equal(
        ServerTables<FunctionForecastConfig>.All.Select(static row => ServerTables<FuncOpenLVConfig>.Get(row.FuncId)!.LimitLV).Order()
            .Select(static (level, index) => (index + 1, level, $"unlocks at Lv. {level}")),
        ServerTables<FunctionForecastConfig>.All.Select(static row => (row.OpenNumber, row.DisplayLevel, row.OpenDescribe)));

    /// <summary>Realm 5 asks for a whole set of clothes. Heroes of both jobs get it from the story before they reach the realm's level.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_story_gives_the_clothes_for_the_first_realm_that_asks_for_them(byte job)
    {
        const int realm = 5;
        using var world = new TestWorld(level: 150, job);
        var row = ServerTables<RealmConfig>.Get(realm)!;
        var given = new HashSet<int>();
        world.Do(() =>
        {
            foreach (int quest in QuestCatalog.Main.Where(quest => GetLevel(quest) <= row.NeedLV))
            {
                Bags.GetPack(world.Hero, PackType.Item).Clear();
                world.Get<PracticeWorld.Features.Quests>().GiveRewards(world.Hero, quest);
                given.UnionWith(Bags.GetPack(world.Hero, PackType.Item).Values.Select(static one => one.Item));
            }
        });
        Assert.Empty(RecordReading.Parse(row.RecommandEquips)[$"{job}"]!.ToObject<int[]>()!.Except(given));
    }

    /// <summary>True if the hero can claim the achievement's reward.</summary>
    static bool TryClaim(TestWorld world, uint achievement)
    {
        world.Ask(new CA542_tagMCGetSuccessAward { SuccID = achievement });
        return world.Last<HA342_tagMCSuccessFinishAwardRecordList>() is not null;
    }

    [Fact]
    public void Achievements_that_count_everything_of_a_kind_can_be_reached() => Trial.RunAll(
        new("all bells of the river in one day", 150, static world =>
        {
            const uint achievement = 7083;
            int[] bells = [10001, 12217, 12228, 12254, 13110];
            foreach (int bell in bells)
            {
                if (TryClaim(world, achievement)) return $"reached before bell {bell}";
                var (hero, map) = (world.Hero, (ushort)GetMaps(bell).First());
                var at = (NpcTalk.GetPoint(bell, map) ?? NpcTalk.GetNpcPlace(bell, map))!.Value;
                (hero.MapID, hero.X, hero.Y) = (map, at.CellX, at.CellY);
                world.Wait(3);
            }
            return TryClaim(world, achievement);
        }, true),
        new("help in ten dungeons is paid into the purse", 60, static world =>
        {
            const uint achievement = 7038;
            for (int i = 0; i < 10; i++) world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.Helped));
            return (TryClaim(world, achievement), Wallet.GetAmount(world.Hero, Money.Thanks));
        }, (true, 30u)));
}
