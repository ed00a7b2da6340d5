using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Quests;

public class GuideTests
{
    const int FirstGuide = 1, TalkHint = 11, AttackHint = 12, EquipHint = 16, ForgeGuide = 21, ForgeNotice = 1, OrbId = 12202;

    static NewBieCenter Guides => NewBieCenter.Instance;
    static TaskModel Tasks => TaskModel.Instance;
    static bool ShowsHint(int hint) =>
        FunctionalGuideCenter.Instance.ExistUnderwayGuide(hint) && UITestDriver.Find("FunctionalGuideBehaviour") is not null;

    /// <summary>Asserts that the tip of the guide's finger is on the element, whatever the screen size.</summary>
    static void AssertPointsAt(string thing)
    {
        var finger = UITestDriver.Find("m_Arrow")!.At;
        var box = UITestDriver.Find(thing)!.Get<UIRect>()!;
        var tip = finger.ToWorld(new(0, -finger.Owner.Get<UIRect>()!.Size.Y / 2 + 4, 0));
        var at = box.At.ToLocal(tip);
        Assert.InRange(at.X, box.Inner.X - 12, box.Inner.Right + 12);
        Assert.InRange(at.Y, box.Inner.Y - 12, box.Inner.Top + 12);
    }

    [Fact]
    public void Guides_lead_a_new_player_and_never_block_him() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(1, isAutoOn: false);
        var play = player.Play;
        Assert.True(player.Sees(static () => Guides.currentGuide == FirstGuide && UITestDriver.Find("SelectBox1") is not null));
        foreach (var (width, height) in new[] { (1024, 768), (1920, 1080), (1334, 750) })
        {
            ScreenSpace.Resize(width, height);
            play.Wait(0.3);
            AssertPointsAt("m_FlyingShoesTaskButton");
        }
        play.Click("m_FlyingShoesTaskButton");
        Assert.False(Guides.inGuiding);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TaskBoxBGMWin>() && ShowsHint(TalkHint)));
        play.Wait(0.5);
        AssertPointsAt("_BtnRewards");
        play.Click("_BtnRewards");
        Assert.True(player.Sees(static () => Tasks.allMissionDict[1001].descIndex == 1));
        Assert.False(ShowsHint(TalkHint));
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_FlyingShoesTaskButton"), 5));
        play.Wait(0.5).Click("m_FlyingShoesTaskButton");
        Assert.True(player.Sees(static () => ShowsHint(AttackHint), 30));
        play.Wait(0.5).Click("AttackBtn");
        Assert.False(ShowsHint(AttackHint));
        HeroControl.Instance.PauseQuests();
        player.World.RunAndWait(() => player.World.Get<Monsters>().KillAround(player.World.Heroes.Single()));

        // The bag contains a better item than the worn one.
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Accounts.GetOrCreate("Ann").Hero!, 250));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Packs>().TryAdd(player.World.Accounts.GetOrCreate("Ann").Hero!, OrbId));
        Assert.True(player.Sees(static () => UITestDriver.Find("m_Puton") is not null && UITestDriver.Find("m_Beside") is not null, 40));
        play.Wait(0.5);
        AssertPointsAt("m_Puton");
        play.Click("m_Puton");
        Assert.True(Guides.IsGuideCompleted(EquipHint));
        // The game would put this simple item on by itself after some time, so a press does it, too, and doesn't open the bag.
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Equip, OrbId, true) == 1, 3));
        Assert.True(WindowCenter.Instance.IsOpen<MainInterfaceWin>());

        // The forge is unlocked: its icon flies to the new button, and a guide leads into the window.
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Accounts.GetOrCreate("Ann").Hero!, 4000));
        Assert.True(player.Sees(static () => Guides.currentGuide == ForgeGuide));
        Assert.True(player.Sees(static () => Guides.guideStep != 0 && UITestDriver.Find("m_ClickHintRoot") is not null));
        Assert.True(NewUnLockFunctionEffectRecorder.Contain(ForgeNotice));
        play.Wait(0.5);
        AssertPointsAt("Strengthen1Button");
        play.Click("Strengthen1Button");
        Assert.False(NewUnLockFunctionEffectRecorder.Contain(ForgeNotice));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<EquipFrameWin>()));
        // When the player closes the window, the guide ends.
        play.Wait(0.5).Key(Key.Escape);
        Assert.True(player.Sees(static () => !Guides.inGuiding, 8));
        int[] done = [FirstGuide, TalkHint, AttackHint, ForgeGuide];
        Assert.All(done, static guide => Assert.True(Guides.IsGuideCompleted(guide)));
        Assert.Equal([], done.Except(PracticeWorld.Features.Guides.GetFinished(player.World.Accounts.GetOrCreate("Ann").Hero!)));
    });

    // The player wants to do something else. His click counts for what is there. In the first second and a half he hasn't seen the guide yet.
    [Theory]
    [InlineData(0.8)]
    [InlineData(1.8)]
    public void A_click_beside_the_control_ends_a_guide_and_counts(double seconds) => Fresh.Run(() =>
    {
        using var player = World.HeroControlTests.Begin(128, 68, 20);
        Guides.StartNewBieGuide(ForgeGuide);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_ClickHintRoot") is not null, 8));
        var rewards = UITestDriver.GetClickPoint("WelfareBtn");
        player.Play.Wait(seconds).Click(rewards).Wait(0.2);
        Assert.False(Guides.inGuiding);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<WelfareWin>(), 3));
    });

    // First the icon of the forge flies to its button. The player hasn't read yet what the forge is for.
    [Fact]
    public void A_click_before_the_explanation_only_postpones_a_guide() => Fresh.Run(static () =>
    {
        using var player = World.HeroControlTests.Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        player.Play.Wait(1);
        var rewards = UITestDriver.GetClickPoint("WelfareBtn");
        Guides.completeGuidesBuf.RemoveAll(static one => one == ForgeGuide);
        Guides.StartNewBieGuide(ForgeGuide);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<NewBieWin>(), 3));
        player.Play.Wait(1.8).Click(rewards).Wait(0.2);
        Assert.Equal((false, false), (Guides.inGuiding, Guides.IsGuideCompleted(ForgeGuide)));
    });

    // The hero may have reached somebody just when the guide opens. The dialogue then closes it.
    [Theory, InlineData(0.3), InlineData(8)]
    public void A_guide_that_something_else_closes_at_once_comes_again(double seconds) => Fresh.Run(() =>
    {
        using var player = World.HeroControlTests.Begin(128, 68, 20);
        Guides.completeGuidesBuf.RemoveAll(static one => one == ForgeGuide);
        player.Play.Wait(1);
        Guides.StartNewBieGuide(ForgeGuide);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<NewBieWin>(), 3));
        player.Play.Wait(seconds);
        WindowCenter.Instance.CloseImmediately(nameof(NewBieWin));
        Assert.Equal((false, seconds > 1), (Guides.inGuiding, Guides.IsGuideCompleted(ForgeGuide)));
    });

    // Many players click anywhere to close a guide. The hero mustn't run to that place, or attack somebody there.
    [Fact]
    public void A_click_on_the_ground_only_closes_a_guide() => Fresh.Run(static () =>
    {
        using var player = World.HeroControlTests.Begin(128, 68, 20);
        HeroControl.Instance.PauseQuests();
        Guides.StartNewBieGuide(ForgeGuide);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_ClickHintRoot") is not null, 8));
        var start = PlayerDatas.Instance.hero!.Pos;
        player.Play.Wait(1.8).Click(new Vector2(ScreenSpace.Width * 0.5f, ScreenSpace.Height * 0.3f)).Wait(1);
        Assert.False(Guides.inGuiding);
        Assert.Equal(start, PlayerDatas.Instance.hero.Pos);
    });

    // It blocked all clicks for some seconds. The grid of functions, to which its icon flies, covered the skills for ten more.
    [Fact]
    public void A_player_who_clicks_during_the_announcement_of_a_function_goes_on_at_once() => Fresh.Run(static () =>
    {
        const int announcement = 22, mounts = 8;
        using var player = StoryTests.Begin(20);
        Guides.StartNewBieGuide(announcement);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<NewBieWin>(), 3));
        player.Play.Wait(0.5).Click("WelfareBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<WelfareWin>(), 3));
        Assert.Equal((false, true), (Guides.inGuiding, MainPositionTween.isDefaultState));
        Assert.True(NewUnLockFunctionEffectRecorder.Contain(mounts));
    });

    [Fact]
    public void A_player_who_presses_something_all_the_time_sees_new_functions() => Fresh.Run(static () =>
    {
        using var player = BeginWithNewFunction(22);
        for (int i = 0; i < 4 && !Guides.inGuiding; i++) player.Play.Key(Key.Tab).Wait(0.5);
        Assert.True(Guides.inGuiding);
    });

    // The grid of functions, to which the icon flies, takes the place of the skills.
    [Fact]
    public void The_skills_are_back_some_seconds_after_a_new_function_was_shown() => Fresh.Run(static () =>
    {
        using var player = BeginWithNewFunction(22);
        Assert.True(player.Sees(static () => !MainPositionTween.isDefaultState, 60));
        Assert.True(player.Sees(static () => !Guides.inGuiding && MainPositionTween.isDefaultState, 5));
    });

    static Player BeginWithNewFunction(int guide)
    {
        var player = StoryTests.Begin(20);
        HeroControl.Instance.PauseQuests();
        Guides.CompleteAllGuides();
        Guides.completeGuidesBuf.RemoveAll(completed => completed == guide);
        player.Play.Wait(1);
        WindowCenter.Instance.Get(nameof(MainInterfaceWin))!.Owner.FindBelow<NewBieTrigger>(true)!.CheckNewBieGuide();
        return player;
    }

    // Otherwise the screen would be dark while somebody hits the hero.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // the enemy hasn't hit him yet, but the ground shows where he will
    public void A_guide_waits_while_the_hero_is_attacked(bool isWarning) => Fresh.Run(() =>
    {
        const int guard = 13016;
        using var player = StoryTests.Begin(9);
        Guides.CompleteAllGuides();
        Guides.ResetGuide(ForgeGuide);
        var world = player.World;
        var monsters = world.Get<Monsters>();
        uint enemy = 0;
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Login>().Travel(world.Heroes.Single(), new(MapIds.BambooPass, 200, 150)));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.BambooPass && !StageLoad.Instance.isLoading));
        world.RunAndWait(() =>
        {
            var hero = world.Heroes.Single();
            enemy = monsters.Spawn(PracticeWorld.ServerTables<NPCConfig>.Get(guard)!, PracticeWorld.Place.Of(hero));
        });
        Assert.True(player.Sees(() => GAMgr.Instance.GetBySID(enemy) is GActorFight, 5));
        var victim = PlayerDatas.Instance.hero!;
        if (isWarning) WarnEffectController.ShowCircle(GA_PVPClientPlayer.WarningEffect, victim.Pos, 8, 5000, skillId: 1);
        else HeroControl.Instance.OnAttacked(victim, (GActorFight)GAMgr.Instance.GetBySID(enemy)!, 0);
        world.RunAndWait(() => { while (world.Heroes.Single().Level < 12) world.Get<Experience>().AddExp(world.Heroes.Single(), 1000); });
        Assert.False(player.Sees(static () => Guides.inGuiding, 4));
        world.RunAndWait(() => monsters.RemoveMonster(enemy));
        Assert.True(player.Sees(static () => Guides.currentGuide == ForgeGuide, 10));
    });

    // The hero reaches the level of a new function just when he leaves the map.
    [Fact]
    public void A_new_function_is_shown_after_the_next_map_has_loaded() => Fresh.Run(static () =>
    {
        const int realmGuide = 24;
        using var player = StoryTests.Begin(33);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.Single();
            player.World.Get<PracticeWorld.Features.Login>().Travel(hero, PracticeWorld.Place.SpawnPoint(MapIds.RedTerraces));
            while (hero.Level == 33) player.World.Get<Experience>().AddExp(hero, 1000);
        });
        Assert.True(player.Sees(static () => StageLoad.Instance.isLoading, 2));
        Assert.True(player.Sees(static () => !StageLoad.Instance.isLoading && Guides.currentGuide == realmGuide, 20));
    });

    [Theory]
    [InlineData(29, "DailyBtn", "m_Points")]
    [InlineData(40, "Head", "Function_1", "m_Recommend")]
    public void A_guide_points_at_each_control_that_it_explains(int guide, params string[] controls) => Fresh.Run(() =>
    {
        using var player = StoryTests.Begin(36);
        // The other guides belong to functions that were unlocked earlier.
        Guides.CompleteAllGuides();
        Guides.completeGuidesBuf.RemoveAll(one => one == guide);
        Guides.StartNewBieGuide(guide);
        foreach (var control in controls)
        {
            Assert.True(player.Sees(() => Guides.guideStep != 0 && UITestDriver.Find("m_ClickHintRoot") is not null
                && UITestDriver.Find(control) is not null),
                control);
            player.Play.Wait(0.8);
            AssertPointsAt(control);
            var middle = UITestDriver.Find("m_ClickHintRoot")!.At.Position;
            player.Play.Click(ScreenSpace.FromPlane(new(middle.X, middle.Y)));
        }
        Assert.True(player.Sees(() => Guides.IsGuideCompleted(guide)));
    });

    [Fact]
    public void The_reward_for_a_new_function_is_given_once() => Fresh.Run(static () =>
    {
        const int iron = 3021, tooEarly = 12;
        using var player = StoryTests.Begin(12);
        var (notices, packs) = (FeatureNoticeModel.Instance, PackModel.Instance);
        Assert.True(player.Sees(() => notices.IsRewardClaimable(ForgeNotice)));
        int before = packs.GetItemCountByID(PackType.Item, iron);
        for (int i = 0; i < 2; i++) notices.SendGetAward(ForgeNotice);
        notices.SendGetAward(tooEarly);
        Assert.True(player.Sees(() => notices.IsRewardClaimed(ForgeNotice)));
        Assert.False(player.Sees(() => notices.IsRewardClaimed(tooEarly), 1));
        Assert.Equal(before + 3, packs.GetItemCountByID(PackType.Item, iron));
    });

    // The reward of a quest unlocks the forge, and the same quest takes the hero to another map.
    [Fact]
    public void A_guide_that_a_map_change_has_ended_at_once_starts_again() => Fresh.Run(static () =>
    {
        using var player = StoryTests.Begin(1, isAutoOn: false);
        Guides.CompleteAllGuides();
        Guides.ResetGuide(ForgeGuide);
        var world = player.World;
        world.RunAndWait(() => world.Get<Experience>().AddExp(world.Heroes.First(), 4250));
        Assert.True(player.Sees(static () => Guides.currentGuide == ForgeGuide));
        world.RunAndWait(() => world.Get<PracticeWorld.Features.Login>()
            .Travel(world.Heroes.First(), PracticeWorld.Place.SpawnPoint(MapIds.BambooPass)));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.BambooPass && !StageLoad.Instance.isLoading));
        Assert.True(player.Sees(static () => Guides.currentGuide == ForgeGuide, 15));
    });

    /// <summary>Windows create the icon of a function, skill or quest from its layout and let it fly to its button.</summary>
    [Theory, InlineData("FunctionUnlockFlyObject"), InlineData("SkillUnlockFlyObject"), InlineData("TaskUnlockFlyObject")]
    public void The_icon_of_something_new_can_fly(string layout) => Fresh.Run(() =>
    {
        World.TestClient.Begin();
        Assert.NotNull(UIUtility.CreateWidget(layout)?.Get<FunctionUnlockFlyObject>());
    });

    /// <summary>A function is on unless its channel switches it off. Only the value 1 switches it on explicitly.</summary>
    [Theory]
    [InlineData("""{"here":1}""", 1)]
    [InlineData("""{"here":"0"}""", 0)]
    [InlineData("""{"here":"on"}""", 0)]
    [InlineData("""{"there":0}""", 1)]
    [InlineData("", 1)]
    public void A_channel_can_switch_off_a_function(string channels, int on) =>
        Assert.Equal(on, new FuncSwitchModel.FuncSwithData(new() { ID = 7, AppIdSwitch = channels }).GetSwitchNum("here"));
}
