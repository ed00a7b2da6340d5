using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.Quests;

public class StoryPresenceTests
{
    const int ForeverDone = 1100;

    /// <summary>People of the story with their NPC ids. Nobody is on the map as two NPCs at once.</summary>
    static readonly int[][] people = [[10002, 12009], [12011, 12012]];

    /// <summary>Companions: until which step the hero meets them as NPCs. Then they are his pet and his mount.</summary>
    static readonly (int Npc, (int Quest, int Step) Until)[] companions = [(12007, (1008, 0)), (12005, (1013, 2))];

    /// <summary>Bosses and the NPCs that they become when they are defeated. The boss reappears later for other players.</summary>
    static readonly (int Boss, int Friend)[] bosses = [(10102, 12008), (13017, 12004), (10404, 12013), (13047, 13104)];

    [Fact]
    public void Everybody_to_whom_a_quest_leads_is_there_once()
    {
        using var world = new TestWorld(level: 250);
        var broken = new List<string>();
        foreach (var (quest, step) in QuestCatalog.Main.SelectMany(static quest => QuestCatalog.Quests[quest].Select(step => (quest, step.Index)))
            .Append((ForeverDone, 0)))
        {
            SetStep(world.Hero, quest, step);
            world.Do(() => world.Get<PracticeWorld.Features.Quests>().OnLogin(world.Hero));
            bool IsPresent(int npc) => PracticeWorld.Features.Quests.IsNpcPresent(world.Hero, npc);
            var wanted = PracticeWorld.Features.Quests.GetQuests(world.Hero).Running
                .SelectMany(run => QuestCatalog.Quests[run.Key].Skip(run.Value.Step).Take(QuestCatalog.SideQuests.ContainsKey(run.Key) ? 99 : 1));
            broken.AddRange(wanted.Where(static one => one.IsTalk).SelectMany(one => one.Npcs.Where(npc => !IsPresent(npc))
                .Select(npc => $"{quest}_{step}: {npc} is absent, but {one.Quest}_{one.Index} needs him")));
            broken.AddRange(people.Where(ids => ids.Count(IsPresent) > 1).Select(ids => $"{quest}_{step}: {ids[0]} is there twice"));
            broken.AddRange(companions.Where(one => (quest, step).CompareTo(one.Until) >= 0 && IsPresent(one.Npc))
                .Select(one => $"{quest}_{step}: {one.Npc} is there twice"));
        }
        Assert.Empty(broken);
    }

    [Fact]
    public void Bosses_live_far_from_the_friends_that_they_have_become()
    {
        const float farInCells = 50;
        Assert.Empty(from one in bosses let home = ServerTables<MonsterRefreshPointConfig>.Get(one.Boss)!
            where NpcTalk.GetNpcPlace(one.Friend, (ushort)home.MapId)!.Value
                .DistanceTo(new((ushort)home.MapId, home.Position.X, home.Position.Y)) < farInCells select one);
    }

    [Fact]
    public void A_side_quest_ends_when_its_npc_leaves_the_story()
    {
        const int errand = 2034, practice = 2036, level = 70, errandCopper = 640, practiceCopper = 1900;
        using var world = new TestWorld(level);
        SetStep(world.Hero, 1055, 1);
        var quests = PracticeWorld.Features.Quests.GetQuests(world.Hero);
        foreach (int quest in (int[])[errand, practice]) quests.Running[quest] = new() { Step = 1 };
        // The first reward raises the hero's level.
        world.Do(() => world.Get<Experience>().AddExp(world.Hero, (uint)ServerTables<PlayerLVConfig>.Get(level)!.EXP2 - 1));
        uint before = Wallet.GetAmount(world.Hero, Money.Copper);
        world.Do(() => world.Get<PracticeWorld.Features.Quests>().OnLogin(world.Hero));
        Assert.False(quests.Running.ContainsKey(errand) || quests.Running.ContainsKey(practice));
        Assert.Equal(level + 1, world.Hero.Level);
        // The hero has begun them, so he gets their rewards, each once.
        Assert.Equal(before + errandCopper + practiceCopper, Wallet.GetAmount(world.Hero, Money.Copper));
    }

    static void SetStep(PracticeWorld.Hero hero, int quest, int step)
    {
        var quests = PracticeWorld.Features.Quests.GetQuests(hero);
        quests.Done.Clear();
        quests.Running.Clear();
        quests.Done.UnionWith(QuestCatalog.Main.Where(one => one < quest));
        if (QuestCatalog.Quests.ContainsKey(quest)) quests.Running[quest] = new() { Step = step };
    }

    [Fact]
    public void The_hero_wears_the_hat_that_he_was_lent_until_it_is_stolen() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(11);
        foreach (var (quest, step, hasHat) in new[] { (1008, 0, false), (1009, 0, true), (1012, 2, true), (1012, 3, false) })
        {
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Heroes.Single();
                SetStep(hero, quest, step);
                player.World.Get<PracticeWorld.Features.Quests>().SendQuest(hero, quest);
            });
            Assert.True(player.Sees(() => TaskModel.Instance.allMissionDict.GetValueOrDefault(quest)?.descIndex == step, 3));
            player.Play.Wait(0.2);
            Assert.Equal((quest, step, hasHat), (quest, step, PlayerDatas.Instance.hero!.ClothedModel!.FindDeep("Bip001 Head")!.At.ChildList
                .Any(static one => one.Owner.Name.Contains("worn_hat"))));
        }
    });
}
