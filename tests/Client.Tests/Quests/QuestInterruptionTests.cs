using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Quests;

public class QuestInterruptionTests
{
    static WindowCenter Windows => WindowCenter.Instance;
    static bool IsDialogueOpen => Windows.IsOpen<TaskBoxBGMWin>();

    // The player has sent his hero to an NPC and opens his bag meanwhile. The dialogue waits until the bag is closed.
    [Fact]
    public void A_dialogue_waits_until_a_large_window_is_closed() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(20);
        var tasks = TaskModel.Instance;
        MapTransferUtility.Instance.MoveToNPC(10001, 0, false);
        Windows.Open("KnapSackWin");
        Assert.True(player.Sees(static () => Windows.IsOpen("KnapSackWin")));
        // The server moves the hero on his way, and he walks on from there.
        var (data, hero) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.hero!);
        PackageRegedit.Distribute(
            new H0429_tagObjResetPos { ObjID = data.PlayerID, PosX = (ushort)(hero.Pos.X * 2), PosY = (ushort)(hero.Pos.Z * 2) });
        player.Play.Wait(0.6);
        Assert.True(Windows.IsOpen("KnapSackWin"), StoryTests.DescribeHero);
        Assert.False(player.Sees(static () => IsDialogueOpen, 20));
        Assert.True(Windows.IsOpen("KnapSackWin"));
        player.Play.Key(Key.Escape);
        Assert.True(player.Sees(static () => IsDialogueOpen, 10), StoryTests.DescribeHero);
        int step = tasks.allMissionDict[tasks.currentMission].descIndex;
        player.Play.Wait(1.5).Click("_BtnRewards");
        Assert.True(player.Sees(() => tasks.allMissionDict[tasks.currentMission].descIndex != step, 10));
    });

    // The connection breaks while the player reads. His answer must count all the same, also if he gives it before the client notices the break.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_dialogue_can_be_answered_after_a_disconnect(bool isAtOnce) => Fresh.Run(() =>
    {
        using var player = StoryTests.Begin(20);
        var tasks = TaskModel.Instance;
        MapTransferUtility.Instance.MoveToNPC(10001, 0, false);
        Assert.True(player.Sees(static () => IsDialogueOpen, 20), StoryTests.DescribeHero);
        player.Play.Wait(1.5);
        int step = tasks.allMissionDict[tasks.currentMission].descIndex;
        NetworkFaults.Drop(player.World);
        if (isAtOnce) player.Play.Click("_BtnRewards");
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        if (!isAtOnce) player.Play.Wait(1.5).Click("_BtnRewards");
        Assert.True(player.Sees(() => tasks.allMissionDict.GetValueOrDefault(tasks.currentMission) is { } quest && quest.descIndex != step, 3));
    });

    // The player declines the ferryman's offer. His next answer to somebody else must not take him away.
    [Fact]
    public void A_declined_crossing_does_not_begin_with_the_next_dialogue() => Fresh.Run(static () =>
    {
        const int ferryman = 10004, keeper = 10001;
        using var player = StoryTests.Begin(20);
        foreach (int npc in (int[])[ferryman, keeper])
        {
            MapTransferUtility.Instance.MoveToNPC(npc, 0, false);
            Assert.True(player.Sees(static () => IsDialogueOpen, 30), StoryTests.DescribeHero);
            player.Play.Wait(1.5);
            if (npc == ferryman) player.Play.Key(Key.Escape); else player.Play.Click("_BtnRewards");
        }
        Assert.False(player.Sees(static () => PlayerDatas.Instance.baseData.MapID != MapIds.Village, 5));
    });

    // The player has selected somebody and walked away from him.
    [Fact]
    public void The_hero_follows_his_quest_also_if_somebody_far_away_is_selected() => Fresh.Run(static () =>
    {
        const int ferryman = 10004;
        using var player = StoryTests.Begin(20);
        HeroControl.Instance.PauseQuests();
        var hero = PlayerDatas.Instance.hero!;
        hero.LockTarget = GAMgr.Instance.GetAll().OfType<GActorNpcNoFight>().First(static one => one.NpcConfig?.NPCID == ferryman);
        Assert.True(Vector3.Distance(hero.LockTarget.Pos, hero.Pos) > GeneralDefine.FarawayNpcDist);
        TaskModel.Instance.ContinueQuest(TaskModel.Instance.currentMission);
        Assert.True(player.Sees(static () => IsDialogueOpen, 40), StoryTests.DescribeHero);
    });

    // With a full bag the player can't take a quest's reward. He opens the bag, makes room, and the dialogue continues.
    [Fact]
    public void A_dialogue_continues_when_the_bag_has_room() => Fresh.Run(static () =>
    {
        const int egg = 3501;
        using var player = StoryTests.Begin(20);
        TipPanel.Initialize();
        typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(TaskModel.Instance, 999);
        var bag = PackModel.Instance;
        var (world, packs) = (player.World, player.World.Get<PracticeWorld.Features.Packs>());
        world.RunAndWait(() => { while (packs.TryAdd(world.Heroes.First(), egg)) { } });
        Assert.True(player.Sees(() => bag.GetEmptyGridCount(PackType.Item) == 0));
        MapTransferUtility.Instance.MoveToNPC(10001, 0, false);
        Assert.True(player.Sees(static () => IsDialogueOpen, 20), StoryTests.DescribeHero);
        player.Play.Wait(1.5).Click("_BtnRewards");
        Assert.False(player.Sees(static () => !IsDialogueOpen, 1));
        Windows.Open("KnapSackWin");
        world.RunAndWait(() => packs.TryTake(world.Heroes.First(), egg, 5));
        player.Play.Wait(2).Key(Key.Escape);
        // This works whenever he closes the bag, even if the hero is just about to start his next quest.
        for (int i = 0; i < 12 && !IsDialogueOpen; i++)
        {
            player.Play.Wait(0.5);
            Windows.Open("KnapSackWin");
            player.Play.Wait(0.3).Key(Key.Escape);
        }
        Assert.True(player.Sees(static () => IsDialogueOpen, 20), StoryTests.DescribeHero);
    });

    // The player closes a dialogue. The hero stays until the player has done nothing for some seconds.
    [Fact]
    public void A_quest_does_not_interrupt_what_the_player_has_chosen() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(20);
        var tasks = TaskModel.Instance;
        TipPanel.Initialize();
        typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(tasks, 999);
        Assert.True(player.Sees(static () => IsDialogueOpen, 40), StoryTests.DescribeHero);
        player.Play.Wait(0.5).Key(Key.Escape);
        Assert.False(player.Sees(static () => IsDialogueOpen, 5), StoryTests.DescribeHero);
        Assert.True(player.Sees(static () => IsDialogueOpen, 20), StoryTests.DescribeHero);
        // Travelling to a quest's NPC counts as part of the quest, even if the hero walks the last steps. Travelling to a friend doesn't.
        tasks.FollowLink(tasks.currentMission, static () => MapTransferUtility.Instance.MissionFlyTo(10010, 10001, MapTransferType.MissionTransport));
        Assert.False(HeroControl.Instance.AreQuestsPaused);
        HrefAnalysis.ExcuteHrefEvent("<a>here|movepos=1 x=200 y=200</a>", 0, true);
        Assert.True(HeroControl.Instance.AreQuestsPaused);
    });

    // A drop of his last enemy lies there, and the hero picks it up before he sets out.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // the player steers him just then
    public void A_drop_holds_nobody_up(bool steers) => Fresh.Run(() =>
    {
        const int pelt = 3501;
        using var player = StoryTests.Begin(20);
        typeof(TaskModel).GetProperty(nameof(TaskModel.TaskAutoLv))!.SetValue(TaskModel.Instance, 999);
        var hero = PlayerDatas.Instance.hero!;
        player.Play.Wait(1);
        // Only this client knows the drop, so the hero can't get it.
        PackageRegedit.Distribute(new H0701_tagItemDrop
        {
            DropID = 4, ItemTypeID = pelt, OwnerType = 1, OwnerID = PlayerDatas.Instance.PlayerId, UserData = "{}", RemainTime = 600000,
            PosX = (ushort)(hero.Pos.X * 2 + GA_Hero.MapOffset.X + 10), PosY = (ushort)(hero.Pos.Z * 2 + GA_Hero.MapOffset.Z),
        });
        TaskModel.Instance.ContinueQuest(TaskModel.Instance.currentMission);
        player.Play.Wait(0.7);
        if (steers)
        {
            var from = hero.Pos;
            player.Play.Hold(Key.D, 0.6);
            Assert.True(Vector3.Distance(from, hero.Pos) > 1, "He doesn't move");
        }
        Assert.True(player.Sees(static () => IsDialogueOpen, 30), StoryTests.DescribeHero);
    });

    // The world calculates where a leap takes the hero. If something interrupts the leap, he stays where he was. The world must still let him pick
    // up the letter beside him, because he doesn't walk before he tries again.
    [Fact]
    public void A_hero_gathers_after_an_interrupted_leap() => Fresh.Run(static () =>
    {
        const int letters = 1010, boar = 13011, leap = 12000;
        using var player = Player.AtHome(11, MapIds.BambooPass, prepare: static player =>
        {
            player.World.RunAndWait(() =>
            {
                var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
                (hero.StartLevel, hero.X, hero.Y) = (1, 214, 97);
                var quests = PracticeWorld.Features.Quests.GetQuests(hero);
                quests.Done.UnionWith(Enumerable.Range(1001, 9));
                quests.Running[letters] = new() { Step = 2 };
            });
            ModelCenter.Instance.Init();
            NewBieCenter.Instance.Init();
        });
        NewBieCenter.Instance.CompleteAllGuides();
        // Otherwise he would attack the monsters nearby before the test gives him the order.
        HeroControl.Instance.IsAutoOn = false;
        var hero = PlayerDatas.Instance.hero!;
        var monsters = player.World.Get<PracticeWorld.Features.Monsters>();
        uint target = 0;
        player.Play.Wait(1);
        player.World.RunAndWait(() => target = monsters.Spawn(PracticeWorld.ServerTables<NPCConfig>.Get(boar)!, new(MapIds.BambooPass, 214, 109)));
        player.Play.Wait(1);
        hero.SelectTarget = hero.LockTarget = GAMgr.Instance.GetBySID(target);
        hero.Behaviour.StartKillUntilDieAI(leap);
        player.Play.Wait(0.3);
        hero.StopAll();
        player.World.RunAndWait(() => monsters.RemoveMonster(target));
        player.Play.Wait(1);
        Assert.Equal((97, 105), ((int)(hero.Pos.Z * 2), player.World.Heroes.First().Y));
        TaskModel.Instance.ContinueQuest(letters);
        Assert.True(player.Sees(hero.IsCollect, 10), StoryTests.DescribeHero);
    });
}
