using Vexal.UI;

namespace Client.Tests.Quests;

public class LetterTaskTests
{
    const int RoundQuestId = 2009, Diamonds = 1;

    static TaskModel Tasks => TaskModel.Instance;
    static WindowCenter Windows => WindowCenter.Instance;
    static int InRing => TaskAllocation.Instance.ForRingNumber();

    [Fact]
    public void Letters_ask_for_monsters_that_a_hero_of_any_level_can_kill()
    {
        for (ushort level = 1; level <= 250; level++)
        {
            int[] targets = PracticeWorld.Features.Monsters.GetTaskTargets(new() { Level = level, MapID = MapIds.Village });
            Assert.InRange(targets.Max(static npc => PracticeWorld.ServerTables<NPCConfig>.Get(npc)!.NPCLV), 1, level + 3);
        }
    }

    // The experience of a night away can be worth more than one level.
    [Fact]
    public void Letters_are_offered_to_a_hero_who_skips_their_level()
    {
        using var world = new TestWorld(level: 19);
        world.Do(() => world.Get<PracticeWorld.Features.Experience>().AddExp(world.Hero, 8000));
        Assert.Equal(21, world.Hero.Level);
        Assert.Contains(world.Sent.OfType<H0827_tagMissionDesc>(), static quest => quest is { MissionID: RoundQuestId, MissionState: 0 });
        // The offer shows what a letter pays.
        Assert.Contains(world.Sent.OfType<H0820_tagMissionDict>(),
            static value => value is { MissionID: RoundQuestId, DictKey: "exp", DictValue: > 0 });
    }

    // The letterbox starts a round of tasks. The player does one task himself and pays for the others. Then the reward panel opens automatically.
    [Fact]
    public void A_round_of_letter_tasks_pays_when_it_is_complete() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(30);
        // His bag is empty. Without potions some monsters of his level defeat him now and then.
        player.World.RunAndWait(() =>
        {
            var hunter = player.World.Heroes.First();
            player.World.Get<PracticeWorld.Features.Packs>().TryAdd(hunter, PracticeWorld.Features.Loot.GetPotion(hunter), 20);
        });
        Assert.True(player.Sees(() => Tasks.GetQuestState(RoundQuestId) == 0));
        MapTransferUtility.Instance.MoveToNPC(12015, 0, false);
        Assert.True(player.Sees(() => Windows.IsOpen<TaskBoxBGMWin>(), 60));
        player.Play.Wait(0.6).Click("_BtnRewards");
        Assert.True(player.Sees(() => Tasks.BountyDic.Count == 1 && Windows.IsOpen<MainInterfaceWin>(), 10));
        // The player presses the task, and the hero travels to where it sends him.
        Tasks.ContinueQuest(Tasks.BountyDic.Keys.First());
        for (int i = 0; i < 24 && InRing == 0; i++)
        {
            if (Windows.IsOpen<TaskBoxBGMWin>()) player.Play.Wait(3.6).Click("_BtnRewards").Wait(1);
            player.Sees(static () => InRing == 1 || Windows.IsOpen<TaskBoxBGMWin>(), 10);
        }
        Assert.True(InRing == 1, $"{string.Join(' ', Tasks.BountyDic.Keys)}: {StoryTests.DescribeHero}");
        // The player stops the hero before he starts the next task.
        HeroControl.Instance.PauseQuests();
        PlayerDatas.Instance.hero!.Behaviour.StopHandupAI();

        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 500));
        Assert.True(player.Sees(() => UIHelper.GetMoneyCnt(Diamonds) >= 500));
        Assert.True(player.Sees(static () => Windows.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading));
        // The next task may have been a short one that is finished already.
        var (before, own) = (UIHelper.GetMoneyCnt(Diamonds), InRing);
        for (int done = own; done < 10; done++)
        {
            Assert.True(player.Sees(() => Tasks.BountyDic.Count == 1, 5));
            Tasks.CompletionOfTask(Tasks.BountyDic.Keys.First());
            Assert.True(player.Sees(() => InRing == done + 1, 10), $"{done}");
        }
        Assert.Equal(before - (ulong)(10 * (10 - own)), UIHelper.GetMoneyCnt(Diamonds));
        Assert.True(player.Sees(() => Windows.IsOpen<TaskWin>(), 20),
            $"the panel does not come: {string.Join(",", Windows.GetAll().Where(Windows.IsOpen))} {CoinTaskTipModel.Instance.IsPopup} {TaskAllocation.Instance.ForRingAllNumber()} {StoryTests.DescribeHero}");
        Assert.True(Tasks.BountyRewardsNumber > 0);
        Assert.True(player.Sees(() => InRing == 0 && Tasks.BountyRewardsNumber == 0 && Windows.IsOpen<MainInterfaceWin>(), 40),
            $"{InRing} {Tasks.BountyRewardsNumber} {StoryTests.DescribeHero}");
    });

    // The player has closed the panel with the reward of a complete round. Until he claims it, the next letter makes no progress.
    [Fact]
    public void A_letter_leads_to_the_unclaimed_reward() => Fresh.Run(static () =>
    {
        const int letterId = 2014, personOnOtherMap = 12001, round = 10;
        using var player = World.HeroControlTests.Begin(130, 120, 25, static hero =>
        {
            var letter = hero.Saved<PracticeWorld.Features.LetterTasks.LetterRound>();
            (letter.Day, letter.Quest, letter.TargetNpc, letter.Today, letter.DoneInRound) =
                (Clocks.Now.Date, letterId, personOnOtherMap, round, round);
        });
        player.Play.Wait(1).Click($"MoneyReward_{letterId}");
        Assert.False(player.Sees(static () => PlayerDatas.Instance.baseData.MapID != MapIds.Village, 8));
        Assert.True(Windows.IsOpen<TaskWin>());
        Assert.NotEqual(letterId, Tasks.FollowedQuest);
    });
}
