/// <summary>Servers for a client that an app store is reviewing. It must not contact the server list service.</summary>
public class LoginSeverListConfig : TableRow<LoginSeverListConfig>
{
    public int ID;
    public string ip, pagePort;
    public int gatePort;
    public string serverName;

    public ServerData ToServerData() => new()
    {
        region_flag = ID, name = serverName, running_status = 1, statue = 1, region_domain = ip, login_port = Numbers.ReadOr<int>(pagePort),
        game_port = gatePort,
        start_date = Clocks.Now, last_login_time = Clocks.Now, job = "", roleid = "",
    };
}
