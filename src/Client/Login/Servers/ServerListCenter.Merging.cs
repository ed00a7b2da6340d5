using Vexal.UI;

// Making one picture of the two lists.
public partial class ServerListCenter
{
    const int RecommendedTitle = 18;

    public void SetServerlistCommon(ServerInfoCommon common)
    {
        if (common.common is not { } groups)
        {
            DebugEx.LogError("The answer of the server-list service holds no list");
            RequestCommonAgain();
            return;
        }
        serverInfoCommon = common;
        common.recommend = new()
        {
            group_title = Language.GetFromLocal(RecommendedTitle),
            group_list = [.. groups.SelectMany(group => group.group_list ?? []).Where(server => server.is_recommend == 1)],
        };
        ProcessPlayerServerList();
        ChooseDefault();
        serverListGot = true;
        Signals.RaiseEach(onServerListRefreshEvent);
    }

    public void SetServerListPlayer(ServerInfoPlayer player)
    {
        serverInfoPlayer = player;
        ProcessPlayerServerList();
        ChooseDefault();
    }

    /// <summary>The table's list, for a client under review.</summary>
    public void ParseServerLocalServerList()
    {
        serverListGot = true;
        serverInfoCommon = new()
        {
            common = [new() { group_title = Language.Get("IOSShenhe"), group_list = [.. LoginSeverListConfig.GetValues().Select(row => row.ToServerData())] }],
        };
        ChooseDefault();
        Signals.RaiseEach(onServerListRefreshEvent);
    }

    /// <summary>
    /// The servers with heroes of this account, the last played first. The account's list knows the hero, the common one where
    /// the server is and how it runs; servers that are gone from there are left out.
    /// </summary>
    void ProcessPlayerServerList()
    {
        if (serverInfoCommon is not { } all || serverInfoPlayer?.player is not { group_list: { } played } own) return;
        var known = new List<ServerData>();
        foreach (var hero in played)
            if (all.FindServerData(hero.region_flag, out var server))
                known.Add(server with { job = hero.job, roleid = hero.roleid, level = hero.level, last_login_time = hero.last_login_time });
        known.SortStably(ServerData.LastLoginTimeCompare);
        own.group_list = [.. known];
    }

    /// <summary>
    /// The server played last, else the one chosen last, else the newest. The first login of a run settles the choice. The
    /// account's own list knows no addresses, so nothing is chosen before the common one is there.
    /// </summary>
    void ChooseDefault()
    {
        if (LoginModel.Instance.isLogined || serverInfoCommon?.common is not { } groups) return;
        if (serverInfoPlayer?.player is { group_list: [var last, ..] } own) { Select(last, own); return; }
        foreach (var group in groups)
            if (group.FindServerData(localSaveServerId, out var chosen)) { Select(chosen, group); return; }
        if (groups is [.., { group_list: { Length: > 0 } newest } latest]) Select(newest.Order(Comparer<ServerData>.Create(ServerData.Compare)).First(), latest);
    }

    void Select(ServerData server, ServerGroup group)
    {
        currentServer = server;
        currentServerGroup = group.group_title;
    }
}
