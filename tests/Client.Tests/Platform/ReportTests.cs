using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Platform;

public class ReportTests
{
    // Whatever a player types stays inside its field of the report.
    [Fact]
    public void Reports_contain_each_value_in_its_own_field() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.UseForClient();
        var hero = PlayerDatas.Instance.baseData;
        (hero.PlayerName, hero.FamilyName, hero.LV) = ("A&n#n\0\0", "River\0", 12);
        var log = OperationLogCollect.Instance;

        log.ChatReport("buy 50% off & sell=all", "Guild", "", ChatInfoType.Fairy);
        var chat = WaitForReport(player);
        Assert.Equal(("/chat_receiver", "buy50%off&sellall", "River-A&n#n", "12", null),
            (chat.Path, chat["Content"], chat["RoleID"], chat["Level"], chat.Fields["sellall"]));

        // Test builds report no progress steps, released ones do.
        log.RecordEvent(4);
        Assert.Equal(0, WebCall.ActiveCount);
        VersionConfig.Get().versionAuthority = VersionAuthority.Release;
        log.RecordEvent(9, 648);
        Assert.Equal(("9", "648"), (WaitForReport(player)["Step"], WaitForReport(player)["Level"]));
        log.RecordEvent(4);
        Assert.Equal(("4", null), (WaitForReport(player)["Step"], WaitForReport(player).Fields["Level"]));
    });

    static WebServiceRequest WaitForReport(Player player)
    {
        Assert.True(player.Play.WaitUntil(() => WebCall.ActiveCount == 0));
        return player.World.Get<PublisherServices>().Report!;
    }
}
