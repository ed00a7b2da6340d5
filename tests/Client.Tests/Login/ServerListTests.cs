namespace Client.Tests.Login;

public class ServerListTests
{
    static ServerData Server(int id, bool recommended = false) =>
        new() { region_flag = id, name = $"S{id}", region_domain = $"host{id}", game_port = 1000 + id, running_status = 1,
            is_recommend = recommended ? 1 : 0 };

    static ServerData Played(int id, int day) =>
        new() { region_flag = id, roleid = $"hero{id}", job = "1", level = day, last_login_time = new(2026, 1, day) };

    static ServerInfoCommon All() => new()
    {
        common = [new() { group_title = "Old", group_list = [Server(1), Server(2)] },
            new() { group_title = "New", group_list = [Server(4), Server(5, true), Server(6)] }],
    };

    static ServerInfoPlayer Own(params ServerData[] played) => new() { player = new() { group_title = "Mine", group_list = played } };

    static (int, string, string) Selected =>
        (ServerListCenter.Instance.currentServer.region_flag, ServerListCenter.Instance.currentServer.region_domain,
            ServerListCenter.Instance.currentServerGroup);

    [Fact]
    public void The_default_server_is_the_last_played_or_chosen_or_newest() => Fresh.Run(static () =>
    {
        _ = new HeadlessHost();
        var center = ServerListCenter.Instance;
        // Only the common list contains addresses. The account's own list may arrive first, but selects no server yet.
        center.SetServerListPlayer(Own(Played(1, 3), Played(99, 9), Played(2, 7)));
        Assert.Equal(0, center.currentServer.region_flag);
        center.SetServerlistCommon(All());
        Assert.Equal((2, "host2", "Mine"), Selected);
        Assert.Equal(["hero2", "hero1"], center.serverInfoPlayer!.player!.group_list!.Select(server => server.roleid));
        Assert.Equal(["S5"], center.serverInfoCommon!.recommend!.group_list!.Select(server => server.name));

        center.SetServerListPlayer(Own());
        Assert.Equal((2, "host2", "Old"), Selected);
        center.currentServer = Server(77);
        center.SetServerlistCommon(All());
        Assert.Equal((5, "host5", "New"), Selected);
        foreach (var nothing in (ServerGroup[][])[[], [new() { group_title = "Empty" }]]) center.SetServerlistCommon(new() { common = nothing });
        Assert.Equal((5, "host5", "New"), Selected);
    });

    // The client asks the entry service and fetches both lists. It retries because the service has no list at first.
    [Fact]
    public void Server_lists_are_requested_until_they_arrive() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.Web.UseForClient();
        var services = OutsideServices.Get();
        (services.serverLists, services.otherServerLists) = (player.World.Web.Home + "/notice", player.World.Web.Home);
        Player.Login.localSaveAccountName = "Ann&x=1#";
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann&x=1#").Hero = new() { Name = "Annabel", Job = 2, Level = 7 });
        var center = ServerListCenter.Instance;
        center.RequestJumpUrl();
        Assert.True(player.Play.WaitUntil(() => center.serverInfoPlayer is not null && center.serverListGot));
        Assert.Equal(("Willow Ford", PracticeWorld.PracticeServer.Address, player.World.Port, "Annabel"),
            (center.currentServer.name, center.currentServer.region_domain, center.currentServer.game_port, center.currentServer.roleid));
    });

    [Theory]
    [InlineData("https://lists.example/x", true)]
    [InlineData("http://127.0.0.1:5000/x", true)]
    [InlineData("http://localhost/x", true)]
    [InlineData("http://lists.example/x", false)]
    [InlineData("http://127.0.0.1.lists.example/x", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("", false)]
    public void Server_lists_are_accepted_from_private_addresses_only(string address, bool allowed) =>
        Assert.Equal(allowed, OutsideServices.IsSecure(address));
}
