// Data of the server list services. The field names are those of their JSON.

/// <summary>One game server. If the account has a hero there, his data is included.</summary>
public struct ServerData
{
    public const int Down = 0, NotOpen = 4;

    /// <summary>Id of the server; 0 if the struct is empty.</summary>
    public int region_flag;
    public string name;
    public int running_status, statue, is_recommend;
    public string region_domain;
    public int login_port, game_port;
    public DateTime start_date;
    /// <summary>The hero's job; empty or "0" if there is no hero.</summary>
    public string job;
    /// <summary>The hero's name.</summary>
    public string roleid;
    public int level;
    public DateTime last_login_time;

    /// <summary>Recommended servers first, then the newest.</summary>
    public static int Compare(ServerData a, ServerData b) =>
        a.is_recommend == b.is_recommend ? b.region_flag.CompareTo(a.region_flag) : a.is_recommend == 1 ? -1 : 1;

    public static int LastLoginTimeCompare(ServerData a, ServerData b) => b.last_login_time.CompareTo(a.last_login_time);
}

/// <summary>A group of servers with its title.</summary>
public class ServerGroup
{
    public string group_title = "";
    public ServerData[]? group_list;

    public bool FindServerData(int id, out ServerData data)
    {
        foreach (var serverData in group_list ?? [])
            if (serverData.region_flag == id) { data = serverData; return true; }
        data = default;
        return false;
    }
}

/// <summary>The list of all servers.</summary>
public class ServerInfoCommon
{
    public ServerGroup? recommend;
    public ServerGroup[]? common;

    public bool FindServerData(int id, out ServerData data)
    {
        foreach (var group in common ?? [])
            if (group.FindServerData(id, out data)) return true;
        data = default;
        return false;
    }
}

/// <summary>Lists for one account: servers on which it has heroes, and servers for testers.</summary>
public class ServerInfoPlayer
{
    public ServerGroup? player, gametest;
}

/// <summary>The two servers of one row in the window.</summary>
public struct ServerDataCouple
{
    public ServerData serverData1, serverData2;
}
