using Vexal.UI;

namespace Client.Tests.UI;

public class MainInterfaceTests
{
    static void Begin(Player player)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 60, StartLevel = 60, MapID = 10040, X = 140, Y = 96 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => UITestDriver.CanClick("AutoBtn"), 30));
    }

    static bool IsAutoFighting => PlayerDatas.Instance.hero!.aiHandler.IsAuto();

    // One press starts auto-play and opens a window with the gained experience. The next press ends both.
    [Fact]
    public void The_auto_button_starts_and_stops_auto_play() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        HeroControl.Instance.IsAutoOn = false;
        Assert.True(player.Sees(static () => !IsAutoFighting && !WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => IsAutoFighting && WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
        player.Play.Wait(1).Click("AutoBtn");
        Assert.True(player.Sees(static () => !IsAutoFighting && !WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
    });

    // A hero without a team finds the list of teams where his team would be shown. There he can search for companions.
    [Fact]
    public void A_hero_without_a_team_is_led_to_the_list_of_teams() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        player.Play.Click("TeamTab").Wait(0.3).Click("FindTeamBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TeamListWin>(), 5));
        player.Play.Wait(0.5).Click("m_AutoFind");
        Assert.True(player.Sees(static () => UITestDriver.Find("Searching for team members ...") is not null, 5));
    });

    sealed class Passer : Component, ITakesClick
    {
        public int Clicks;
        public void OnClick(PointerEvent at) => Clicks++;
    }

    // In a fight a player pressed the number beside the skills. It had just vanished, and the hero walked away from the boss.
    [Fact]
    public void A_press_on_marks_that_have_just_vanished_does_not_reach_the_world() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        static void SetMarks(uint count) => PlayerDatas.Instance.UpdatePlayerData(new H0418_tagObjInfoRefresh
        {
            ObjID = PlayerDatas.Instance.PlayerId, RefreshType = (byte)PlayerDataType.CDBPlayerRefresh_YinjiCount, Value = count,
        });
        SetMarks(3);
        player.Play.Wait(1);
        var marks = UITestDriver.GetClickPoint("m_Shown");
        player.Play.Move(marks);
        SetMarks(0);
        var person = new TreeObject("Person").Add<Passer>();
        Pointer.FindInWorld = _ => new(person.Owner, default, CameraManager.sceneCamera!);
        player.Play.Wait(0.3).Click(marks);
        Assert.Equal(0, person.Clicks);
        player.Play.Wait(1).Click(marks);
        Assert.Equal(1, person.Clicks);
    });

    // The click did nothing, or it went through the buttons to the ground, and the hero walked away.
    [Theory]
    [InlineData(nameof(SettingUpWin))]
    [InlineData(nameof(FuncRuleWin))]  // has no tabs and closes at once
    [InlineData(nameof(ChatWin))]  // the player was typing
    public void A_click_just_after_a_window_has_closed_goes_to_the_button_behind_it(string window) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(60);
        player.Play.Wait(1).Click("SwitchShowBtn").Wait(1);
        var bag = UITestDriver.GetClickPoint("BagBtn");
        WindowCenter.Instance.Open(window);
        player.Play.Wait(2);
        InputFeed.KeyDown(Key.Escape);
        InputFeed.Press(bag);
        InputFeed.Release(bag);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<KnapSackWin>(), 2));
    });

    [Fact]
    public void A_click_on_the_stick_goes_to_the_person_behind_it() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.Play.Wait(1);
        var person = new TreeObject("Person").Add<Passer>();
        Pointer.FindInWorld = _ => new(person.Owner, default, CameraManager.sceneCamera!);
        player.Play.Click("JoystickBase");
        Assert.Equal(1, person.Clicks);
        // Dragging moves the hero.
        player.Play.Drag("JoystickBase", new(60, 0));
        Assert.Equal(1, person.Clicks);
    });

    // A hero learns his fifth skill at level 10.
    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void The_second_group_of_skills_can_be_shown_when_it_has_a_skill(ushort level, bool canSwitch) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(level);
        player.Play.Wait(1);
        Assert.Equal(canSwitch, UITestDriver.Find("SwitchButton") is not null);
        if (!canSwitch) return;
        player.Play.Click("SwitchButton");
        Assert.NotNull(UITestDriver.Find("Btn_Skill5"));
        // The player finds the skills as he has left them when he comes back from a window.
        WindowCenter.Instance.Open("PetWin");
        player.Play.Wait(2).Key(Key.Escape).Wait(2);
        Assert.NotNull(UITestDriver.Find("Btn_Skill5"));
    });

    [Fact]
    public void Skill_buttons_shrink_while_they_are_pressed_and_imprints_jump() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.Play.Wait(1);
        float GetSize() => UITestDriver.Find("Btn_Skill1")!.FindDeep("Face")!.At.Scale.X;
        // A swipe hides the pressed button, because the other skills take its place.
        var button = UITestDriver.GetClickPoint("Btn_Skill1");
        player.Play.Press(button).Wait(0.3);
        Assert.True(GetSize() < 1);
        player.Play.Move(button + new Vector2(0, -150)).Release(button + new Vector2(0, -150)).Wait(0.3);
        Assert.Null(UITestDriver.Find("Btn_Skill1"));
        TreeRoots.FindComponents<SkillTurnplate>().Single().SwitchGroup();
        player.Play.Run();
        Assert.Equal(1, GetSize());

        var count = TreeRoots.FindComponents<ImprintCounter>().Single().Owner.FindDeep("m_Shown")!;
        player.World.RunAndWait(() => player.World.Heroes.First().SendValue(PlayerDataType.CDBPlayerRefresh_YinjiCount, 2u));
        Assert.True(player.Sees(() => count is { IsActiveInTree: true, At.Scale.X: > 1 }, 1));
        player.Play.Wait(0.5);
        Assert.Equal(1, count.At.Scale.X);
    });
}
