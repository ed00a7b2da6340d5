namespace Vexal.UI;

public partial class LoginModel
{
    /// <summary>Seconds after which the server list is requested again.</summary>
    public const int ServerListLoop = 200;

    /// <summary>Time of the last request in ticks of the device's clock; 0 for none.</summary>
    long LastLoopSecond;

    /// <summary>Called in each frame of the login window, so that the player sees changes in the state of the servers.</summary>
    public void RequestServerListLoop()
    {
        long now = Clocks.Now.Ticks;
        if (LastLoopSecond != 0 && (now - LastLoopSecond) / TimeSpan.TicksPerSecond <= ServerListLoop) return;
        if (LastLoopSecond != 0)
        {
            DebugEx.Log("定时请求服务器列表");
            ServerListCenter.Instance.RequestServerCommonList();
        }
        LastLoopSecond = now;
    }
}
