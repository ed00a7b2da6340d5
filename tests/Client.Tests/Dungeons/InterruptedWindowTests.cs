using Vexal.UI;

namespace Client.Tests.Dungeons;

/// <summary>Auto-fight wins while the player uses a window.</summary>
public class InterruptedWindowTests
{
    const int KylinHalls = 31190, Friends = (int)SocialModel.SocialType.XianYuan;

    static TextEntry SearchField => WindowCenter.Instance.Get("SocialWin")!.Owner.FindBelow<FriendTips>()!.Owner.FindAllBelow<TextEntry>()[0];

    [Fact]
    public void A_window_that_a_victory_has_closed_opens_again_with_what_was_typed() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(160);
        DungeonModel.Instance.SingleChallenge(new(KylinHalls, 0));
        Assert.True(player.Sees(static () => DungeonModel.Instance.dungeonFightStage == DungeonFightStage.Normal, 60));
        WindowCenter.Instance.Open("SocialWin", false, Friends);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("FriendTips"), 5));
        player.Play.Wait(1);
        player.Play.Move(new Vector2(5, 5));
        SearchField.Text = "Aunt";
        Assert.True(player.Sees(static () => DungeonModel.Instance.dungeonResult.isPass == 1, 300), $"wave {DungeonModel.Instance.mission.wheel}");
        player.Play.Wait(1);
        Assert.False(WindowCenter.Instance.IsOpen("SocialWin"));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.Village && !StageLoad.Instance.isLoading, 120));
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("FriendTips"), 3), "the window is gone");
        player.Play.Wait(1);
        Assert.Equal("Aunt", SearchField.Text);
    });

    [Fact]
    public void It_also_opens_again_on_the_next_floor() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(160);
        DungeonModel.Instance.RequestChallangeDungeon(MapIds.NuwaTower, 0);
        Assert.True(player.Sees(static () => DungeonModel.Instance.dungeonFightStage == DungeonFightStage.Normal, 60));
        WindowCenter.Instance.Open("MailFrameWin");
        player.Play.Wait(1).Move(new Vector2(5, 5));
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_GoToTheNextLevel"), 300), $"wave {DungeonModel.Instance.mission.wheel}");
        Assert.False(WindowCenter.Instance.IsOpen("MailFrameWin"));
        player.Play.Wait(1).Click("m_GoToTheNextLevel");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("MailFrameWin"), 10));
    });
}
