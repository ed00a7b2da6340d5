namespace Vexal.UI;

/// <summary>List of all servers, with their groups at the side.</summary>
public class ServerListWin : Window
{
    /// <summary>Id of the server for app store reviewers. Other players don't see it.</summary>
    const int ReviewServer = 8000;

    CyclicScroll m_ServerGroupScroll, m_ServerScroll;

    protected override void AddListeners() =>
        ListenWhileOpen(ServerListCenter.Instance, nameof(ServerListCenter.serverGroupSelectEvent), RefreshServerList);

    protected override void OnActived()
    {
        base.OnActived();
        m_ServerGroupScroll.Init(ServerListCenter.Instance.GetAllServerGroup());
        RefreshServerList();
    }

    void RefreshServerList()
    {
        var center = ServerListCenter.Instance;
        if (center.TryGetServerGroup(center.currentServerGroup, out var group))
            m_ServerScroll.Init(GetRows(group!.group_list ?? [], VersionConfig.Get().isBanShu));
    }

    /// <summary>Rows of two servers. Recommended servers come first, then the newest.</summary>
    internal static List<ServerDataCouple> GetRows(IEnumerable<ServerData> servers, bool review) =>
    [
        .. servers.Where(server => server.region_flag == ReviewServer == review).Order(Comparer<ServerData>.Create(ServerData.Compare)).Chunk(2)
            .Select(pair => new ServerDataCouple { serverData1 = pair[0], serverData2 = pair.ElementAtOrDefault(1) }),
    ];
}

/// <summary>Tab of a group of servers.</summary>
public class ServerGroupToggle : ScrollItem
{
    TickBox m_Toggle;
    Label m_Title;
    FontColorSizeConfig m_FontColor;
    string groupName = "";

    public override void Display(object _data)
    {
        base.Display(_data);
        m_Title.Text = groupName = (string)_data;
        m_Toggle.Group ??= At.Parent?.Owner.Get<TickGroup>();
        m_Toggle.RemoveAllListeners();
        m_Toggle.IsOn = groupName == ServerListCenter.Instance.currentServerGroup;
        m_Toggle.SetListener(OnSelected);
        UpdateColour(m_Toggle.IsOn);
    }

    void OnSelected(bool on)
    {
        UpdateColour(on);
        if (on) ServerListCenter.Instance.currentServerGroup = groupName;
    }

    void UpdateColour(bool on) => m_Title.Colour = m_FontColor.GetColorSize(on ? "Selected" : "Normal").color;
}

/// <summary>One row with two servers; the last row can have only one.</summary>
public class ServerBehaviourGroup : ScrollItem
{
    ServerBehaviour m_ServerBehaviour_1, m_ServerBehaviour_2;

    public override void Display(object _data)
    {
        base.Display(_data);
        var servers = (ServerDataCouple)_data;
        Show(m_ServerBehaviour_1, servers.serverData1);
        Show(m_ServerBehaviour_2, servers.serverData2);
    }

    static void Show(ServerBehaviour view, ServerData server)
    {
        view.SetActive(server.region_flag > 0);
        if (server.region_flag > 0) view.Display(server);
    }
}

/// <summary>One server with its state, and the account's hero there or the opening date.</summary>
public class ServerBehaviour : Component
{
    Picture m_ServerState, m_RoleHead;
    Label m_ServerName, m_ServerStateDescription, m_OpenTime, m_RoleName, m_RoleLevel;
    PressButton m_Select;
    ServerData m_ServerData;

    public void Display(ServerData server)
    {
        m_ServerData = server;
        ServerState.Show(server, m_ServerState, m_ServerStateDescription);
        m_ServerName.Text = server.name;
        int job = Numbers.ReadOr<int>(server.job);
        m_OpenTime.SetActive(job == 0 && server.start_date > Clocks.Now);
        m_RoleHead.SetActive(job != 0);
        m_RoleName.SetActive(job != 0);
        m_RoleLevel.SetActive(job != 0);
        if (job == 0) m_OpenTime.Text = Language.Get("ServerOnTime", ServerState.OpeningTime(server));
        else
        {
            m_RoleHead.SetSprite(GeneralDefine.GetJobHeadPortrait(job, 0));
            m_RoleName.Text = server.roleid;
            m_RoleLevel.Text = Language.Get("Z1024", server.level);
        }
        m_Select.SetListener(SelectServer);
    }

    void SelectServer()
    {
        if (!ServerState.CheckCanEnter(m_ServerData)) return;
        ServerListCenter.Instance.currentServer = m_ServerData;
        WindowCenter.Instance.Close<ServerListWin>();
    }
}
