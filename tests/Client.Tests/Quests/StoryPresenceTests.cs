using PracticeWorld.Features;
using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.Quests;

public class StoryPresenceTests
{
    const int Tiger = 13017, Brim = 12004, Pup = 12007, Horse = 12005;

    /// <summary>Somebody whom the story has made a friend, a pet or a mount is no longer where the hero has found him.</summary>
    [Theory]
    [InlineData(1017, 1, Tiger)] [InlineData(1017, 2, Brim)] [InlineData(1020, 1, Brim)]
    [InlineData(1007, 2, Pup, Horse, Tiger)] [InlineData(1008, 0, Horse, Tiger)] [InlineData(1013, 1, Horse, Tiger)] [InlineData(1013, 2, Tiger)]
    public void Nobody_is_there_twice(int quest, int step, params int[] present)
    {
        using var world = new TestWorld();
        SetStep(world.Hero, quest, step);
        Assert.Equal(present.Order(), ((int[])[Tiger, Brim, Pup, Horse]).Where(npc => PracticeWorld.Features.Quests.IsNpcPresent(world.Hero, npc)).Order());
    }

    static void SetStep(PracticeWorld.Hero hero, int quest, int step)
    {
        var quests = PracticeWorld.Features.Quests.GetQuests(hero);
        quests.Done.Clear();
        quests.Running.Clear();
        quests.Done.UnionWith(QuestCatalog.Main.Where(one => one < quest));
        quests.Running[quest] = new() { Step = step };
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

    [Fact]
    public void The_tiger_disappears_when_he_has_become_a_friend()
    {
        using var world = new TestWorld(18);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = (MapIds.BambooPass, 222, 232);
        SetStep(world.Hero, 1017, 1);
        world.Do(() => world.Get<Monsters>().OnMapEntered(world.Hero));
        uint tiger = world.Sent.OfType<H0406_tagNPCAppear>().Last(static one => one.NPCID == Tiger).ObjID;
        SetStep(world.Hero, 1017, 2);
        world.Do(() => world.Get<Monsters>().UpdateStoryBosses(world.Hero));
        Assert.Contains(world.Sent.OfType<H0407_tagNPCDisappear>(), gone => gone.NPCID.Contains(tiger));
        SetStep(world.Hero, 1021, 0);
        int before = world.Sent.OfType<H0406_tagNPCAppear>().Count();
        world.Do(() => world.Get<Monsters>().UpdateStoryBosses(world.Hero));
        Assert.Equal([tiger], world.Sent.OfType<H0406_tagNPCAppear>().Skip(before).Select(static one => one.ObjID));
    }
}
