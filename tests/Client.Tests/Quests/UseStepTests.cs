using PracticeWorld;
using PracticeWorld.Story;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;
using Story = PracticeWorld.Features.Quests;

namespace Client.Tests.Quests;

/// <summary>
/// Quest steps that ask the player to use a function wait until he has done it. They never stop a hero who can't, or who has done it before.
/// </summary>
public class UseStepTests
{
    const int StrengthenQuest = 1011, RideQuest = 1013, WingsQuest = 1501, FirstWings = 1821, Egg = 3501, RideLesson = 41;

    static SortedDictionary<int, ItemStack> Worn(TestWorld world) => Bags.GetPack(world.Hero, PackType.Equip);
    static SortedDictionary<int, ItemStack> Bag(TestWorld world) => Bags.GetPack(world.Hero, PackType.Item);
    static void Spend(TestWorld world) =>
        world.Get<PracticeWorld.Features.Wallet>().Pay(world.Hero, Money.Copper, PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Copper));

    /// <summary>The quest's step after a login, and after the player's request.</summary>
    static (int, int) Play(TestWorld world, int quest, int step, Action prepare, Func<GameNetPackBasic> request)
    {
        var quests = Story.GetQuests(world.Hero);
        world.Do(() =>
        {
            prepare();
            quests.Done = [.. QuestCatalog.Main.TakeWhile(one => one < quest)];
            quests.Running = new() { [quest] = new() { Step = step } };
            world.Get<Story>().OnLogin(world.Hero);
        });
        int before = quests.Running[quest].Step;
        world.Ask(request());
        return (before, quests.Running[quest].Step);
    }

    static CA301_tagEquipPlus Strengthen(TestWorld world) =>
        new() { PackType = (byte)PackType.Equip, ItemIndex = (ushort)Worn(world).FirstOrDefault(static one => one.Value.Row.EquipPlace == 1).Key };
    static C0703_tagCEquipItem PutOnWings(TestWorld world) =>
        new() { ItemIndex = (byte)Bag(world).FirstOrDefault(static one => one.Value.Item == FirstWings).Key };
    static CA502_tagPlayerChooseHorse ChooseMount() => new() { ChooseType = 1, LVID = 1 };

    [Fact]
    public void A_step_waits_until_the_player_has_used_the_function() => Trial.RunAll(
        new("the first strengthening, by a hero without copper", 12,
            static world => Play(world, StrengthenQuest, 3, () => Spend(world), () => Strengthen(world)), (3, 4)),
        new("strengthened before", 12, static world =>
        {
            world.Ask(Strengthen(world));
            return Play(world, StrengthenQuest, 3, static () => { }, () => Strengthen(world));
        }, (4, 4)),
        new("nothing to strengthen", 12, static world => Play(world, StrengthenQuest, 3, () => Worn(world).Clear(), () => Strengthen(world)), (4, 4)),
        new("the first ride", 1, static world => Play(world, RideQuest, 2, () => world.Hero.Level = 13, ChooseMount), (2, 3)),
        new("ridden before", 20, static world => Play(world, RideQuest, 2, static () => { }, ChooseMount), (3, 3)),
        new("the wings are gone", 50, static world => Play(world, WingsQuest, 0, () => Worn(world).Clear(), () => PutOnWings(world)), (0, 1)),
        new("wings worn before", 50, static world => Play(world, WingsQuest, 0, static () => { }, () => PutOnWings(world)), (1, 1)));

    /// <summary>A full bag doesn't stop the quest: the wings come by mail, once, and wait there until the hero has room.</summary>
    [Fact]
    public void Wings_for_a_full_bag_come_by_mail()
    {
        using var world = new TestWorld(level: 50);
        void FillBag()
        {
            Worn(world).Clear();
            while (world.Get<Bags>().TryAdd(world.Hero, Egg)) { }
        }
        for (int login = 0; login < 2; login++) Play(world, WingsQuest, 0, FillBag, () => PutOnWings(world));
        var letter = world.Hero.Saved<PracticeWorld.Features.Mail.Mailbox>().Mails.Single(static one => one.HasAttachments);
        world.Do(Bag(world).Clear);
        world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter.Guid });
        world.Ask(PutOnWings(world));
        Assert.Equal(1, Story.GetQuests(world.Hero).Running[WingsQuest].Step);
    }

    // The bag was full, so the wings came by mail. The quest's row leads there, and after the player has claimed them, to the bag.
    [Fact]
    public void The_quest_leads_to_where_the_wings_are() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(50);
        var hero = player.World.Accounts.Find("Ann")!.Hero!;
        player.World.RunAndWait(() =>
        {
            Bags.GetPack(hero, PackType.Equip).Remove(0);
            while (player.World.Get<Bags>().TryAdd(hero, Egg)) { }
            Story.GetQuests(hero).Done.Remove(WingsQuest);
            Story.GetQuests(hero).Running = new() { [WingsQuest] = new() };
            player.World.Get<Story>().OnLogin(hero);
        });
        void AssertLeadsTo(string window)
        {
            player.Play.Wait(0.5);
            static FlyingShoesTask? FindRow() => TreeRoots.FindComponents<FlyingShoesTask>().Find(static row => row.Task_ID == WingsQuest);
            Assert.True(player.Sees(static () => FindRow() is not null), StoryTests.DescribeHero);
            FindRow()!.Owner.FindDeep("m_FlyingShoesTaskButton")!.Get<PressButton>()!.OnClick(new());
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(window), 5), $"{window}: {StoryTests.DescribeHero}");
        }

        AssertLeadsTo("MailFrameWin");
        player.World.RunAndWait(() =>
        {
            player.World.Get<Bags>().TryTake(hero, Egg, Bags.Count(hero, Egg));
            player.World.Get<Bags>().TryAdd(hero, FirstWings);
        });
        AssertLeadsTo("BagWin");
    });

    static Player BeginBeforeRide()
    {
        var player = Player.AtHome(13, MapIds.BambooPass, prepare: static player =>
        {
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
                hero.StartLevel = 1;
                var quests = Story.GetQuests(hero);
                quests.Done = [.. QuestCatalog.Main.TakeWhile(static one => one < RideQuest)];
                quests.Running = new() { [RideQuest] = new() { Step = 2 } };
            });
            ModelCenter.Instance.Init();
            NewBieCenter.Instance.Init();
        });
        // Heroes who begin at this level know the lessons. A newcomer doesn't know this one yet.
        NewBieCenter.Instance.CompleteAllGuides();
        NewBieCenter.Instance.completeGuidesBuf.RemoveAll(static guide => guide == RideLesson);
        TipPanel.Initialize();
        typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(TaskModel.Instance, 999);
        return player;
    }

    // The quest opens the window of the mounts. If the player closes it, it stays closed while he does something else. "Ride" ends the step.
    [Fact]
    public void The_first_ride_begins_in_the_window_of_mounts() => Fresh.Run(static () =>
    {
        using var player = BeginBeforeRide();
        var tasks = TaskModel.Instance;
        static bool IsOpen() => WindowCenter.Instance.IsOpen<MountWin>();
        Assert.True(player.Sees(IsOpen, 20), StoryTests.DescribeHero);
        // A lesson points to the button. The player skips it, and closes the window.
        Assert.True(player.Sees(static () => NewBieCenter.Instance.inGuiding && UITestDriver.Find("m_ClickHintRoot") is not null, 5));
        player.Play.Wait(0.5).Key(Key.Escape).Wait(0.5).Key(Key.Escape);
        Assert.False(player.Sees(IsOpen, 5), "the window opens again");
        tasks.ContinueQuest(RideQuest);
        Assert.True(player.Sees(IsOpen, 10), StoryTests.DescribeHero);
        player.Play.Wait(0.5).Click("UseModel");
        Assert.True(player.Sees(() => tasks.allMissionDict[RideQuest].descIndex == 3, 5));
    });
}
