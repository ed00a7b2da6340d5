/// <summary>Stores the lists of game servers and the player's selection.</summary>
public partial class ServerListCenter : Singleton<ServerListCenter>
{
    const string LOGIN_SERVER = "LoginServer";

    readonly Retry jump, common, player;
    ServerData m_CurrentServer;
    string m_CurrentServerGroup = "", accountNameBuf = "";
    int jumpUrlIndex;

    public ServerListCenter() =>
        (jump, common, player) = (new(RequestJumpUrl), new(RequestServerCommonList), new(() => RequestServerListPlayer(accountNameBuf)));

    /// <summary>Addresses of the two lists, as the entry service has sent them.</summary>
    public static string SERVERLIST_URL_COMMON { get; private set; } = "";
    public static string SERVERLIST_URL_PLAYER { get; private set; } = "";

    /// <summary>Addresses of the entry service. They are tried in turn until one answers.</summary>
    static string[] JUMP_URL =>
    [
        .. from service in (string[])[OutsideServices.Get().serverLists, OutsideServices.Get().otherServerLists]
           where service != ""
           select service.TrimEnd('/') + "/server_list/?",
    ];

    public ServerInfoPlayer? serverInfoPlayer { get; private set; }
    public ServerInfoCommon? serverInfoCommon { get; private set; }
    /// <summary>True if the list of all servers has arrived.</summary>
    public bool serverListGot { get; private set; }

    public event Action? onServerListRefreshEvent, serverGroupSelectEvent, serverSelectEvent;

    /// <summary>The selected server; an empty struct if there is none.</summary>
    public ServerData currentServer
    {
        get => m_CurrentServer;
        set
        {
            m_CurrentServer = value;
            localSaveServerId = value.region_flag;
            Signals.RaiseEach(serverSelectEvent);
        }
    }

    /// <summary>Title of the group that the window shows.</summary>
    public string currentServerGroup
    {
        get => m_CurrentServerGroup;
        set => Signals.Change(ref m_CurrentServerGroup, value, serverGroupSelectEvent);
    }

    static int localSaveServerId { get => LocalSave.GetInt(LOGIN_SERVER); set => LocalSave.SetInt(LOGIN_SERVER, value); }

    /// <summary>All groups of servers; the account's own ones come first.</summary>
    IEnumerable<ServerGroup> GetGroups(bool recommended)
    {
        if (serverInfoPlayer?.player is { } ownGroup) yield return ownGroup;
        if (serverInfoPlayer?.gametest is { } testGroup) yield return testGroup;
        if (recommended && serverInfoCommon?.recommend is { group_list.Length: > 0 } recommendedGroup) yield return recommendedGroup;
        foreach (var group in serverInfoCommon?.common ?? []) yield return group;
    }

    public List<string> GetAllServerGroup() => [.. GetGroups(recommended: true).Select(group => group.group_title)];

    public ServerData GetServerData(int id)
    {
        foreach (var group in GetGroups(recommended: false))
            if (group.FindServerData(id, out var found)) return found;
        return default;
    }

    public bool TryGetServerGroup(string title, out ServerGroup? group) =>
        (group = GetGroups(recommended: true).FirstOrDefault(one => one.group_title == title)) is not null;
}
