namespace PracticeWorld.Features;

/// <summary>The list of game servers. This server is one of them; the others are examples of other server states.</summary>
sealed class ServerLists : Feature
{
    sealed class LastPlayed
    {
        public DateTime Last;
    }

    const int Running = 1, ThisServer = 1;

    public override void OnMapEntered(Hero hero) => hero.Saved<LastPlayed>().Last = Clocks.Now;

    /// <summary>Returns the addresses of the server lists.</summary>
    [Page("/server_list/")]
    string GetListAddresses(WebServiceRequest question) => $"{World.Web.Home}/common||{World.Web.Home}/player?x=1";

    [Page("/common")]
    string GetCommonList(WebServiceRequest question)
    {
        var today = Clocks.Now.Date;
        return RecordReading.Write(new ServerInfoCommon
        {
            common =
            [
                new()
                {
                    group_title = "River Lands",
                    group_list =
                    [
                        Server(ThisServer, "Willow Ford", Running, today.AddDays(-30), recommended: true),
                        Server(2, "Heron Marsh", ServerData.NotOpen, today.AddDays(2).AddHours(10)),
                        Server(3, "Stone Lantern", ServerData.Down, today.AddDays(-200)),
                    ],
                },
            ],
        });
    }

    ServerData Server(int id, string name, int state, DateTime start, bool recommended = false) => new()
    {
        region_flag = id, name = name, running_status = state, statue = 1, is_recommend = recommended ? 1 : 0,
        region_domain = PracticeServer.Address, login_port = World.Port, game_port = World.Port, start_date = start,
    };

    /// <summary>Returns the servers on which the account has a hero.</summary>
    [Page("/player")]
    string Player(WebServiceRequest question)
    {
        var lists = new ServerInfoPlayer();
        if (World.Accounts.Find(question["player"])?.Hero is { } hero) lists.player = new()
        {
            group_title = "My heroes",
            group_list = [new() { region_flag = ThisServer, job = $"{hero.Job}", roleid = hero.Name, level = hero.Level,
                last_login_time = hero.Saved<LastPlayed>().Last }],
        };
        return RecordReading.Write(lists);
    }
}
