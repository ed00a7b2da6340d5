namespace Vexal.UI;

public partial class LoginModel
{
    /// <summary>Seconds after which the list of servers is old.</summary>
    public const int ServerListLoop = 200;

    /// <summary>Ticks of the device's clock; 0 = never.</summary>
    long LastLoopSecond;

    /// <summary>Each frame while the login window is open: a player who waits there sees servers open and go down.</summary>
    public void RequestServerListLoop()
    {
        long now = Clocks.Device.Ticks;
        if (LastLoopSecond != 0 && (now - LastLoopSecond) / TimeSpan.TicksPerSecond <= ServerListLoop) return;
        if (LastLoopSecond != 0)
        {
            DebugEx.Log("定时请求服务器列表");
            ServerListCenter.Instance.RequestServerCommonList();
        }
        LastLoopSecond = now;
    }
}
