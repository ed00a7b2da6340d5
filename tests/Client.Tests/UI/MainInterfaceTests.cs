using Vexal.UI;

namespace Client.Tests.UI;

public class MainInterfaceTests
{
    static void Begin(Player player)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 60, Began = 60, MapID = 10040, X = 140, Y = 96 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(static () => Stepper.CanClick("AutoBtn"), 30));
    }

    static bool IsAutoFighting => PlayerDatas.Instance.hero!.aiHandler.IsAuto();

    // One press starts auto-play and opens a window with the gained experience. The next press ends both.
    [Fact]
    public void The_auto_button_starts_and_stops_auto_play() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        if (IsAutoFighting) player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => !IsAutoFighting && !WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
        player.Play.Click("AutoBtn");
        Assert.True(player.Sees(static () => IsAutoFighting && WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
        player.Play.Wait(1).Click("AutoBtn");
        Assert.True(player.Sees(static () => !IsAutoFighting && !WindowCenter.Instance.IsOpen<ExperienceOpenWin>(), 3));
    });

    // A hero without a team finds the list of teams where his team would be shown.
    [Fact]
    public void A_hero_without_a_team_is_led_to_the_list_of_teams() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player);
        player.Play.Click("TeamTab").Wait(0.3).Click("FindTeamBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<TeamListWin>(), 5));
    });
}
