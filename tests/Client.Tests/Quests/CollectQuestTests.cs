using Bag = PracticeWorld.Features.Packs;
using Favours = PracticeWorld.Features.Quests;

namespace Client.Tests.Quests;

public class CollectQuestTests
{
    /// <summary>The quest asks for pelts. It continues when the hero has enough of them, and those that he had before count too.</summary>
    [Theory]
    [InlineData(0, 4, 1)]
    [InlineData(0, 5, 2)]
    [InlineData(3, 2, 2)]
    public void A_quest_continues_when_the_wanted_items_are_in_the_bag(int before, int found, int step) => Fresh.Run(() =>
    {
        const int north = 2001, pelt = 3001;
        using var world = new TestWorld(20);
        world.Do(() =>
        {
            world.Get<Bag>().TryAdd(world.Hero, pelt, before);
            Favours.GetQuests(world.Hero).Running[north] = new() { Step = 1 };
            for (int i = 0; i < found; i++) world.Get<Bag>().TryAdd(world.Hero, pelt);
        });
        Assert.Equal(step, Favours.GetQuests(world.Hero).Running[north].Step);
    });

    // The player has sold the pelts. Otherwise the weaver would say nothing about them, and the hero would go to her again and again.
    [Fact]
    public void A_hero_who_has_lost_the_wanted_items_searches_again() => Fresh.Run(static () =>
    {
        const int north = 2001, weaver = 10003, pelt = 3001, pelts = 5;
        using var world = new TestWorld(20);
        var quest = Favours.GetQuests(world.Hero).Running[north] = new() { Step = 2 };
        Assert.Equal((false, 1), (Talk(), quest.Step));
        world.Do(() => world.Get<Bag>().TryAdd(world.Hero, pelt, pelts));
        Assert.Equal((true, 2), (Talk(), quest.Step));

        bool Talk()
        {
            bool hasAnswered = false;
            world.Do(() => hasAnswered = world.Get<Favours>().TryTalk(world.Hero, weaver));
            return hasAnswered;
        }
    });

    // The trail has three prints. The hero looks at one and waits beside it, and later the map is loaded again.
    [Fact]
    public void Each_print_of_a_trail_is_found_once() => Fresh.Run(static () =>
    {
        const int trail = 1007, print = 12203, secondsToReappear = 30;
        using var world = new TestWorld(20);
        world.Do(() => Favours.GetQuests(world.Hero).Running[trail] = new() { Step = 1 });
        for (int left = 3; left > 0; left--)
        {
            world.Do(() => { world.Sent.Clear(); world.Get<PracticeWorld.Features.Gatherings>().OnMapEntered(world.Hero); });
            var prints = Shown();
            Assert.Equal(left, prints.Length);
            world.Do(() => (world.Hero.X, world.Hero.Y) = (prints[0].PosX, prints[0].PosY));
            world.Ask(new C0801_tagCNPCTalk { NPCID = prints[0].ObjID });
            world.Wait(3);
            world.Wait(secondsToReappear);
            Assert.Empty(Shown());
        }
        Assert.Equal(2, Favours.GetQuests(world.Hero).Running[trail].Step);

        H0406_tagNPCAppear[] Shown() => [.. world.Sent.OfType<H0406_tagNPCAppear>().Where(static one => one.NPCID == print)];
    });
}
