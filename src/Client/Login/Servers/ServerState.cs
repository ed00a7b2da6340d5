/// <summary>Displays the state of a server, such as busy or closed.</summary>
public static class ServerState
{
    const int CrowdedText = 26, BusyText = 27, SmoothText = 28, ClosedText = 29, MaintenanceText = 61;

    static (string Icon, int Text)? GetDisplay(int running_status) => running_status switch
    {
        ServerData.Down => ("XT_FWQ_TB4", MaintenanceText),
        ServerData.NotOpen => ("XT_FWQ_TB4", ClosedText),
        1 => ("XT_FWQ_TB2", SmoothText),
        2 => ("XT_FWQ_TB3", BusyText),
        3 => ("XT_FWQ_TB1", CrowdedText),
        _ => null,
    };

    /// <summary>An unknown state leaves the display unchanged.</summary>
    public static void Show(ServerData server, Picture? icon, Label? description = null)
    {
        if (GetDisplay(server.running_status) is not var (sprite, text)) return;
        icon.SetSprite(sprite);
        if (description.IfAlive() is { } live) live.Text = Language.GetFromLocal(text);
    }

    public static string OpeningTime(ServerData server) => OperationDate.ToDisplayMinute(server.start_date);

    /// <summary>
    /// Returns true if the player can enter the server. Otherwise it tells him the reason. The publisher's testers can always enter.
    /// </summary>
    public static bool CheckCanEnter(ServerData server)
    {
        if (DebugUtility.isWhiteListAccount) return true;
        if (server.running_status == ServerData.NotOpen) SysNotifyMgr.Instance.ShowTip("ServerOpen", OpeningTime(server));
        else if (server.running_status == ServerData.Down) SysNotifyMgr.Instance.ShowTip("ServerDown");
        else return true;
        return false;
    }
}
