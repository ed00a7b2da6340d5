using PracticeWorld.Features;
using PracticeWorld.Story;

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
        SetStep(world, quest, step);
        Assert.Equal(present.Order(), ((int[])[Tiger, Brim, Pup, Horse]).Where(npc => PracticeWorld.Features.Quests.IsNpcPresent(world.Hero, npc)).Order());
    }

    static void SetStep(TestWorld world, int quest, int step)
    {
        var quests = PracticeWorld.Features.Quests.GetQuests(world.Hero);
        quests.Done.Clear();
        quests.Running.Clear();
        quests.Done.UnionWith(QuestCatalog.Main.Where(one => one < quest));
        quests.Running[quest] = new() { Step = step };
    }

    [Fact]
    public void The_tiger_disappears_when_he_has_become_a_friend()
    {
        using var world = new TestWorld(18);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = (MapIds.BambooPass, 222, 232);
        SetStep(world, 1017, 1);
        world.Do(() => world.Get<Monsters>().OnMapEntered(world.Hero));
        uint tiger = world.Sent.OfType<H0406_tagNPCAppear>().Last(static one => one.NPCID == Tiger).ObjID;
        SetStep(world, 1017, 2);
        world.Do(() => world.Get<Monsters>().UpdateStoryBosses(world.Hero));
        Assert.Contains(world.Sent.OfType<H0407_tagNPCDisappear>(), gone => gone.NPCID.Contains(tiger));
        SetStep(world, 1021, 0);
        int before = world.Sent.OfType<H0406_tagNPCAppear>().Count();
        world.Do(() => world.Get<Monsters>().UpdateStoryBosses(world.Hero));
        Assert.Equal([tiger], world.Sent.OfType<H0406_tagNPCAppear>().Skip(before).Select(static one => one.ObjID));
    }
}
