namespace Vexal.UI;

public partial class LoginModel
{
    /// <summary>Seconds after which the server list is requested again.</summary>
    public const int ServerListLoop = 200;

    /// <summary>Time of the last request by <see cref="Clocks.ExactReal"/>; 0 for none.</summary>
    double LastLoopSecond;

    /// <summary>Called in each frame of the login window, so that the player sees changes in the state of the servers.</summary>
    public void RequestServerListLoop()
    {
        double now = Clocks.ExactReal;
        if (LastLoopSecond != 0 && now - LastLoopSecond <= ServerListLoop) return;
        if (LastLoopSecond != 0)
        {
            DebugEx.Log("定时请求服务器列表");
            ServerListCenter.Instance.RequestServerCommonList();
        }
        LastLoopSecond = now;
    }
}
