using Client.Tests.Starting;
using Vexal.UI;

namespace Client.Tests.Quests;

public class PrologueTests
{
    const int Talk = 1000, Stones = 1001, GuardianQuest = 1002, Accepted = 1, Done = 2;

    static readonly Vector3 firstCloud = new(183.84f, 0, 25.56f), stones = new(151.5f, 0, 36),
        guide = new(147.1f, 0, 38), lastCloud = new(122.3f, 0, 33.2f),
        arena = new(128, 0, 33.4f);

    /// <summary>Screen position of the dialogue's text. The player clicks there to continue.</summary>
    static readonly Vector2 TextPosition = new(667, 160);

    static PreFightMission Prologue => PreFightMission.Instance;
    static GA_Hero Hero => PlayerDatas.Instance.hero!;
    static bool Open<T>() where T : Window => WindowCenter.Instance.IsOpen<T>();

    static Player Start()
    {
        var player = new Player(fromTheStart: true);
        player.World.Prologue = true;
        player.Play.FrameLength = 0.05;
        Assert.True(player.Sees(() => LaunchPostProcess.Instance.completed && UITestDriver.Find("m_EnterGame") is not null, 60));
        player.Play.Wait(1);
        return player;
    }

    static void CreateHero(Player player)
    {
        player.Play.Type("m_Account", "Ann").Click("m_EnterGame");
        Assert.True(player.Sees(Open<CreateRoleWin>, 40));
        player.Play.Wait(1).Type("m_NameInput", "Lin").Click("m_Create");
        Assert.True(player.Sees(static () => !Prologue.IsFinished() && Prologue.SpecialGuideId > 0, 60));
    }

    /// <summary>Plays the prologue until the condition holds: goes where a mark leads, attacks what is near, and clicks through dialogues.</summary>
    static bool PlayUntil(Player player, Func<bool> until, double seconds)
    {
        for (double left = seconds; left > 0; left -= 0.4)
        {
            if (player.Sees(until, 0.4)) return true;
            if (UITestDriver.Find("markRay") is not null) { player.Play.Click(TextPosition); continue; }
            if (Open<TreasureSelectWin>()) { player.Play.Click("m_Look").Wait(1); continue; }
            if (GA_Hero.s_MapSwitching) continue;
            if (PreFightMission.faBaoSkillShow && Prologue.IsHeroCanCastSkill && !Prologue.IsSkillShown) { player.Play.Key(Key.N1); continue; }
            if (GAMgr.Instance.FindAtkTarget(Hero.Pos, 6, 360, -1) is not null) Hero.ComAtk();
            else if (Hero.IsIdle()) Hero.MoveToPosition(NextGoal(), 0, true);
        }
        return false;
    }

    static bool IsGuardianThere() => UITestDriver.Find(Language.Get("Operate8")) is not null;

    static Vector3 NextGoal() => Prologue.StatusIs(GuardianQuest, Accepted) ? arena : Prologue.StatusIs(GuardianQuest, Done) ? lastCloud
        : Hero.Pos.Y > 60 ? firstCloud
        : Prologue.StatusIs(Stones, Done) ? guide : stones;

    // The guardian has followed the hero to the edge of the cloud.
    [Fact]
    public void All_small_guardians_appear_where_the_hero_can_walk() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        WalkMap.Open(new(0, 0, 20, 20));
        Prologue.Create8SmallBoss(new(1, 0, 10));
        var places = GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().Select(static guardian => guardian.Pos).ToArray();
        Assert.Equal(8, places.Distinct().Count());
        Assert.All(places, static place => Assert.True(WalkMap.IsFree(place), $"{place}"));
    });

    [Fact] public void A_new_player_finishes_the_prologue() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(Stones, Accepted), 40), "talk");
        player.Play.Wait(1).Key(Key.Enter).Wait(1);
        Assert.False(Open<ChatWin>(), "a press of Enter too many");
        // The player clicks on the ground behind the cloud.
        MapTransferUtility.Instance.WalkTo(Hero, firstCloud - new Vector3(2.5f, 0, 0.5f));
        Assert.True(player.Sees(static () => Open<NewGuideWin>() && Hero.Pos.Y < 60 && !GA_Hero.s_MapSwitching, 60), "the quest is shown");
        var landing = Hero.Pos;
        player.Play.Wait(12);
        Assert.Equal(landing, Hero.Pos);
        player.Play.Click("Main_1000");
        Assert.True(player.Sees(static () => Hero.State == E_ActorState.AutoRun, 2), "the hero sets out, although the player has read for a while");
        var stone = GAMgr.Instance.GetAll().OfType<GA_NpcClientFightNorm>().First();
        stone.OnClick();
        player.Play.Wait(0.3).Key(Key.N1);
        Assert.True(player.Sees(() => stone.ActorInfo.serverDie, 10), "the hero breaks the stone that the player has clicked");
        player.Play.Wait(1);
        landing = Hero.Pos;
        player.Play.Wait(5);
        Assert.Equal(landing, Hero.Pos);
        stone.OnClick();
        Assert.NotSame(stone, Hero.LockTarget);
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(Stones, Done), 90), "stones");
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(GuardianQuest, Accepted), 60), "second talk");
        player.Play.Wait(12);
        Assert.True(UITestDriver.Find("Walk over the bridge.") is not null);
        player.Play.Click("Main_1000");
        Assert.True(player.Sees(IsGuardianThere, 20), "the quest leads to the guardian");
        player.Play.Wait(1).Key(Key.Space).Wait(8);
        Assert.True(Hero.aiHandler.currentType == E_HeroAIType.KillUntilDie, "after one press the hero goes on attacking");
        Assert.True(PlayUntil(player, Open<TreasureNewGotWin>, 120), "the new treasure");
        var health = GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().Single().ActorInfo.RealHp;
        for (int second = 0; second < 60; second += 10) player.Play.Key(Key.Tab).Wait(10);
        Assert.True(Open<TreasureNewGotWin>() && GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().Single().ActorInfo.RealHp == health,
            "the fight waits for a player who reads");
        player.Play.Click(TextPosition);
        Assert.True(player.Sees(static () => Prologue.IsHeroCanCastSkill, 10), "the new skill");
        for (int second = 0; second < 60; second += 10) player.Play.Key(Key.Tab).Wait(10);
        Assert.False(Prologue.IsSkillShown, "only the player uses the new skill");
        Assert.Equal(health, GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().Single().ActorInfo.RealHp);
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(GuardianQuest, Done), 60), "guardian");
        var friend = GAMgr.Instance.GetAll().OfType<GA_NpcClientFunc>().Single();
        Assert.True(MathUtility.DistanceSqrtXZ(friend.Pos, Hero.Pos) > 2 * 2, "the small guardian stands beside the hero");
        while (player.Sees(static () => UITestDriver.Find("markRay") is not null, 4)) player.Play.Click(TextPosition);
        Assert.True(player.Sees(Open<TreasureSelectWin>, 10), "the first treasure");
        player.Play.Wait(2).Click("m_Look");
        while (player.Sees(static () => UITestDriver.Find("markRay") is not null, 4)) player.Play.Click(TextPosition);
        Assert.True(player.Sees(static () => Prologue.IsFinished(), 30), "the hero sets out by himself");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10010 && !StageLoad.Instance.isLoading
            && Open<MainInterfaceWin>(), 40));
        Assert.Equal(PlayerDatas.Instance.extersion.MaxHP, (int)PlayerDatas.Instance.baseData.HP);
        Assert.Equal(Hero.ActorInfo.RealMaxHp, Hero.ActorInfo.RealHp);
    });

    // On mobile data the other files are only downloaded when the player agrees.
    [Fact] public void The_first_download_contains_the_prologue_and_the_village() => Fresh.Run(static () =>
    {
        Newcomer.UseOwnFolders();
        using var player = new Player(fromTheStart: true);
        using var complaints = new Complaints(LogKind.Warning);
        player.World.Prologue = true;
        player.Play.FrameLength = 0.05;
        PracticeWorld.FreshInstall.Begin(player.World);
        DeviceFacts.Reach = Reachability.Mobile;
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Confirm"), 60), "the question");
        player.Play.Click("m_Confirm");
        Assert.True(player.Sees(static () => LaunchPostProcess.Instance.completed && UITestDriver.CanClick("m_EnterGame"), 120), "the login");
        player.Play.Wait(1);
        CreateHero(player);
        Assert.True(PlayUntil(player, static () => Prologue.IsFinished(), 300), "farewell");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10010 && !StageLoad.Instance.isLoading
            && Open<MainInterfaceWin>(), 40));
        player.Play.Wait(2);
        lock (complaints) Assert.Empty(complaints);
    });

    // The connection breaks during the first talk, on the stones and before the guardian. Each time the prologue continues at the same point.
    [Fact] public void The_prologue_continues_after_a_disconnect() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(player.Sees(Open<GuideDialogueWin>, 20));
        Reconnect(player);
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(Stones, Accepted), 40), "talk");
        Assert.False(player.Sees(Open<GuideDialogueWin>, 10), "the talk begins only once more");
        Reconnect(player);
        Assert.True(player.Sees(static () => Open<NewGuideWin>() && !GA_Hero.s_MapSwitching, 20), "the quest is shown");
        // On a slow computer the last hint closes in the same frame in which the next one opens.
        player.Play.FrameLength = 0.2;
        Hero.MoveToPosition(stones, 0, true);
        static bool IsStrikeShown() => UITestDriver.Find(Language.Get("Operate4")) is not null;
        Assert.True(player.Sees(IsStrikeShown, 20), "the next hint appears, although the player hasn't followed the last one");
        player.Play.Run(3);
        Assert.True(IsStrikeShown(), "it stays");
        player.Play.FrameLength = 0.05;
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(GuardianQuest, Accepted), 150), "second talk");
        Reconnect(player);
        Assert.True(player.Sees(IsGuardianThere, 20), "the guardian appears at once");
        Assert.True(PlayUntil(player, static () => Prologue.IsFinished(), 240), "farewell");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10010 && !StageLoad.Instance.isLoading
            && Open<MainInterfaceWin>(), 40));
    });

    // Otherwise the fight would begin again below the window, and the player would read everything once more.
    [Fact] public void The_treasure_is_shown_once_although_the_connection_breaks() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(PlayUntil(player, Open<TreasureNewGotWin>, 400), "the treasure");
        player.Play.Wait(1);
        Reconnect(player);
        Assert.False(Open<TreasureNewGotWin>());
        Assert.True(PlayUntil(player, Open<TreasureNewGotWin>, 120), "the treasure, after the break");
        Assert.True(PlayUntil(player, static () => !Open<TreasureNewGotWin>() && Prologue.IsHeroCanCastSkill, 60), "its skill");
        Reconnect(player);
        Assert.True(PlayUntil(player, static () => Open<TreasureNewGotWin>() || Prologue.IsFinished(), 240) && Prologue.IsFinished(), "farewell");
    });

    // The connection breaks while the camera flies to the stones. Afterwards it flies there again, and the first flight must not unlock the hero.
    [Fact] public void The_hero_waits_for_the_camera_after_a_disconnect() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(PlayUntil(player, static () => !Hero.needSyncGroundHeight, 40), "the ride");
        Assert.True(player.Sees(static () => Hero.needSyncGroundHeight, 20), "the landing");
        Reconnect(player);
        player.Play.Wait(2);
        Assert.True(GA_Hero.s_MapSwitching);
    });

    // The player goes to the login screen during the last talk. Its next step must not open windows there. After the login the talk begins again.
    [Fact] public void A_logout_interrupts_the_prologue() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            foreach (uint step in (uint[])[1, 1000, 2, 1007]) player.World.Handle(hero, new CA225_tagCMClientTaskCount { CountID = step });
        });
        Assert.True(player.Sees(static () => Prologue.StatusIs(GuardianQuest, Done) && Open<GuideDialogueWin>(), 20));
        player.Play.Wait(1);
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }, 10));
        Assert.False(player.Sees(static () => Open<GuideDialogueWin>() || Open<TreasureSelectWin>(), 5));
        player.Play.Type("m_Account", "Ann").Click("m_EnterGame");
        Assert.True(player.Sees(Open<SelectRoleWin>, 40));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => Prologue.StatusIs(GuardianQuest, Done) && Open<GuideDialogueWin>(), 40));
    });

    // A new level must not send the first quest of the story, because the prologue uses the same ids for its steps.
    [Fact] public void The_story_waits_for_the_end_of_the_prologue()
    {
        using var world = new TestWorld();
        world.World.Prologue = true;
        var hero = world.Add("Ben", level: 1);
        world.RunAfter(0, () => world.Get<PracticeWorld.Features.Quests>().OnLevelUp(hero));
        Assert.Empty(world.Sent.OfType<H0827_tagMissionDesc>());
        world.Ask(new CA225_tagCMClientTaskCount { CountID = 3 }, hero);
        Assert.NotEmpty(world.Sent.OfType<H0827_tagMissionDesc>());
    }

    static void Reconnect(Player player)
    {
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20), "gone");
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && !StageLoad.Instance.isLoading, 60), "back");
    }

    // Space is for the attack. Many players press Enter once too often, or hold it.
    [Fact] public void Enter_and_Escape_lead_through_a_dialogue_line_by_line() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(player.Sees(Open<GuideDialogueWin>, 20));
        var line = DialogConfig.Get(GuideDialogueModel.Instance.dialogID)!;
        foreach (var key in (Key[])[Key.Space, Key.Enter, Key.Escape])
        {
            player.Play.Wait(1.2).Key(key);
            if (key == Key.Enter) player.Play.Hold(key, 1);
            if (key != Key.Space) line = DialogConfig.Get(line.nextID)!;
            Assert.Equal(line.content, SpokenLine());
            Assert.False(Open<ChatWin>() || Open<ExitGameWin>(), $"{key}");
        }
        Assert.True(PlayUntil(player, static () => Prologue.StatusIs(Stones, Accepted), 40), "the story goes on");
    });

    /// <summary>The text that is shown. The speaker may be the hero himself.</summary>
    static string? SpokenLine() => (UITestDriver.Find("m_NpcDialogue") ?? UITestDriver.Find("m_PlayerDialogue"))?.Get<Label>()?.Text;

    [Fact] public void The_prologue_can_be_skipped() => Fresh.Run(static () =>
    {
        using var player = Start();
        CreateHero(player);
        // The button to skip must be available during a dialogue too.
        Assert.True(player.Sees(static () => Open<PrologueSkipWin>() && Open<GuideDialogueWin>(), 20));
        player.Play.Wait(0.5).Click("PrologueSkipWin/m_Skip").Wait(1).Key(Key.Enter);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10010 && !StageLoad.Instance.isLoading
            && Open<MainInterfaceWin>(), 60));
    });

    // The cloud switches off that the hero's height follows the ground. Then the player skips the prologue, or loses the connection.
    [Theory, InlineData(true), InlineData(false)] public void A_hero_who_leaves_his_cloud_walks_on_the_ground(bool isSkipping) => Fresh.Run(() =>
    {
        using var player = Start();
        CreateHero(player);
        Assert.True(PlayUntil(player, static () => !Hero.needSyncGroundHeight, 40), "the ride");
        if (!isSkipping) Reconnect(player);
        else
        {
            player.Play.Click("PrologueSkipWin/m_Skip").Wait(0.5).Click("OK");
            Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == 10010 && !StageLoad.Instance.isLoading
                && Open<MainInterfaceWin>(), 60));
        }
        Assert.True(Hero.needSyncGroundHeight);
    });
}
