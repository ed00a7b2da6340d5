using Vexal.UI;

namespace Client.Tests.World;

/// <summary>Names and health bars above heads must be readable, or hidden.</summary>
public class OverheadTests
{
    static Camera Camera => CameraController.Instance!.CameraObject!;

    static void StartCamera()
    {
        var hero = TestClient.Begin();
        CameraController.Create();
        CameraController.Instance!.SetLookTarget(hero.Root);
        CameraController.Instance.Apply();
        HUDCenter.CreateHUDRoot().SetCamera(Camera);
    }

    /// <param name="across">Distance to the right of the hero, as the camera sees it.</param>
    static HeadUpName Name(string text, float across, float beyond, float up = 2)
    {
        var point = new TreeObject(text);
        var ahead = Camera.At.Forward with { Y = 0 };
        point.At.Position = PlayerDatas.Instance.hero!.Pos + Camera.At.Right * across + Vector3.Normalize(ahead) * beyond + new Vector3(0, up, 0);
        var name = HeadUpName.RequireHeadUpName(HeadUpName.Pattern.Player, point.At, 0, Camera)!;
        name.SetPlayerInfo(new() { name = text, alliance = "" });
        return name;
    }

    static float Visibility(HUDBehaviour piece)
    {
        // The test looks at what was drawn, so a frame has to run.
        TestClient.Play.Run();
        InterfacePainter.Prepare();
        TestClient.Play.Run(60);
        return piece.Get<GroupFade>()!.Alpha;
    }

    [Fact]
    public void Of_overlapping_names_the_nearest_is_shown() => Fresh.Run(static () =>
    {
        StartCamera();
        var near = Name("Near", 2, 1);
        var behind = Name("Behind", 2, 1.5f);
        var beside = Name("Beside", -3, 1);
        var away = Name("Away", -2, 40);
        Assert.Equal((1, 0, 1, 0), (Visibility(near), Visibility(behind), Visibility(beside), Visibility(away)));
        HeadUpName.Recycle(near);
        Assert.Equal(1, Visibility(behind));
        Assert.True(behind.At.Scale.X > 0.9f);
    });

    // The name hangs above the NPC, so the ground behind it is farther away.
    [Fact]
    public void A_click_on_the_name_of_an_NPC_leads_the_hero_to_him() => Fresh.Run(static () =>
    {
        using var player = HeroControlTests.Begin(128, 68, 12);
        HeroControl.Instance.PauseQuests();
        Assert.True(player.Sees(static () => UITestDriver.Find("Mei the Weaver") is not null, 5));
        player.Play.Wait(1);
        var name = UITestDriver.Find("Mei the Weaver")!.At.Position;
        player.Play.Click(ScreenSpace.FromPlane(new(name.X, name.Y)));
        Assert.Equal("Mei the Weaver", (PlayerDatas.Instance.hero!.SelectTarget as GActorNpcNoFight)?.NpcConfig?.charName);
    });

    [Fact]
    public void Names_behind_a_panel_are_hidden() => Fresh.Run(static () =>
    {
        StartCamera();
        var name = Name("Ann", 2, 1);
        Assert.Equal(1, Visibility(name));
        var panel = new TreeObject("Panel", WindowCenter.Instance.uiRoot.baseCanvas!.At);
        panel.Add<UIRect>();
        var glass = panel.Add<Picture>();
        (glass.Sprite, glass.Colour) = (Sprites.Find("haze"), new(1, 1, 1, 0.5f));
        panel.At.Position = name.At.Position;
        Assert.Equal(0, Visibility(name));
        panel.Active = false;
        Assert.Equal(1, Visibility(name));
    });

    [Theory]
    [InlineData(HeadUpName.E_MonsterType.Normal, 10, 17, "1 0.78 0.42")]
    [InlineData(HeadUpName.E_MonsterType.Normal, 10, 30, "1 0.42 0.36")]
    [InlineData(HeadUpName.E_MonsterType.Normal, 10, 6, "0.97 0.97 0.97")]
    [InlineData((HeadUpName.E_MonsterType)77, 10, 6, "1 1 1")]
    public void The_colour_of_a_name_shows_the_level_difference(HeadUpName.E_MonsterType kind, int hero, int beast, string colour)
    {
        MonsterNameColorConfig.Init(sync: true);
        var tint = MonsterNameColor.GetColor(kind, hero, beast);
        Assert.Equal(colour, FormattableString.Invariant($"{tint.R} {tint.G} {tint.B}"));
    }

    [Fact]
    public void An_attackers_name_is_yellow_while_he_may_be_attacked() => Fresh.Run(static () =>
    {
        StartCamera();
        TestClient.ShowBen().RequestName();
        var name = HUDCenter.hudRoot!.headUpNameCanvas!.Owner.FindAllBelow<Label>().Single(static text => text.Text == "Ben");
        var usual = name.Colour;
        TestClient.Receive(new HB411_tagMCAddMaliciousAtkPlayer { AtkPlayerID = TestClient.Ben });
        Assert.Equal(UIHelper.GetUIColor(TextColType.NavyYellow), name.Colour);
        TestClient.Receive(new HB412_tagMCDelMaliciousAtkPlayer { AtkPlayerID = TestClient.Ben });
        Assert.Equal(usual, name.Colour);
    });

    [Fact]
    public void A_health_bar_hides_some_time_after_the_last_hit() => Fresh.Run(static () =>
    {
        StartCamera();
        var point = new TreeObject("beast");
        point.At.Position = PlayerDatas.Instance.hero!.Pos + new Vector3(0, 1, 0);
        var bar = LifeBar.RequireLifeBar(point.At, 0, Camera)!;
        bar.Set(100, 100);
        bar.Show(75, 100);
        Assert.Equal((0.75f, true), (bar.value, bar.At.Scale.X > 0));
        TestClient.RunFor(bar.hideInterval + 1);
        Assert.Equal(0, bar.At.Scale.X);
        bar.neverHide = true;
        bar.Show(50, 100);
        TestClient.RunFor(bar.hideInterval + 1);
        Assert.True(bar.At.Scale.X > 0);
    });

    [Fact]
    public void Of_a_heap_of_drops_only_readable_names_are_shown() => Fresh.Run(static () =>
    {
        StartCamera();
        var place = PlayerDatas.Instance.hero!.Pos + Camera.At.Right * 2;
        DropItem[] finds = [.. Enumerable.Range(0, 4).Select(i => DropItem.Drop(3001, place + Camera.At.Right * (i * 0.1f), Camera)!)];
        TestClient.Play.Run(60);
        Assert.All(finds, static one => Assert.Null(one.Get<GroupFade>()));
        Assert.Equal(1, finds.Sum(static one => one.Owner.FindDeep("Name")!.Get<GroupFade>()!.Alpha));
    });

    [Fact]
    public void The_name_of_an_automatic_skill_rises_and_disappears() => Fresh.Run(static () =>
    {
        StartCamera();
        HeadUpSkillName.Popup(12200, PlayerDatas.Instance.hero!.Pos + new Vector3(0, 2, 0), Camera);
        var name = UITestDriver.Find(SkillConfig.Get(12200)!.SkillName)!;
        float from = name.At.Position.Y;
        TestClient.RunFor(0.6);
        Assert.True(name.At.Position.Y > from + 10 && name.IsActiveInTree);
        TestClient.RunFor(1);
        Assert.False(name.IsActiveInTree);
    });
}
