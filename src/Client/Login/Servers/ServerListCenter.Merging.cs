using Vexal.UI;

// Combines the common server list with the account's own list.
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
        // The group of the last account's heroes is gone if this account has none.
        if (!TryGetServerGroup(currentServerGroup, out _)) currentServerGroup = GetAllServerGroup().FirstOrDefault() ?? "";
    }

    /// <summary>Uses the servers of the table, for a client under review.</summary>
    public void ParseServerLocalServerList()
    {
        serverListGot = true;
        serverInfoCommon = new()
        {
            common = [new() { group_title = Language.Get("IOSShenhe"),
                group_list = [.. LoginSeverListConfig.GetValues().Select(row => row.ToServerData())] }],
        };
        ChooseDefault();
        Signals.RaiseEach(onServerListRefreshEvent);
    }

    /// <summary>
    /// Updates the list of servers on which the account has heroes, last played first. The hero's data comes from the account's list, all other
    /// values from the common list. Servers that are missing there are left out.
    /// </summary>
    void ProcessPlayerServerList()
    {
        if (serverInfoCommon is not { } all || serverInfoPlayer?.player is not { group_list: { } played } ownGroup) return;
        var known = new List<ServerData>();
        foreach (var hero in played)
            if (all.FindServerData(hero.region_flag, out var server))
                known.Add(server with { job = hero.job, roleid = hero.roleid, level = hero.level, last_login_time = hero.last_login_time });
        known.SortStably(ServerData.LastLoginTimeCompare);
        ownGroup.group_list = [.. known];
    }

    /// <summary>
    /// Selects the server played last, else the one selected last, else the newest. After the first login the selection is not changed any more.
    /// The account's list has no addresses, so the common list is needed first.
    /// </summary>
    void ChooseDefault()
    {
        if (LoginModel.Instance.isLogined || serverInfoCommon?.common is not { } groups) return;
        if (serverInfoPlayer?.player is { group_list: [var last, ..] } ownGroup) { Select(last, ownGroup); return; }
        foreach (var group in groups)
            if (group.FindServerData(localSaveServerId, out var chosen)) { Select(chosen, group); return; }
        if (groups is [.., { group_list: { Length: > 0 } newest } latest])
            Select(newest.Order(Comparer<ServerData>.Create(ServerData.Compare)).First(), latest);
    }

    void Select(ServerData server, ServerGroup group)
    {
        currentServer = server;
        currentServerGroup = group.group_title;
    }
}
