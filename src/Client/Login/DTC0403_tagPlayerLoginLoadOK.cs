using Vexal.UI;

/// <summary>The hero stands on his map: from here on the client is connected.</summary>
public partial class DTC0403_tagPlayerLoginLoadOK : DtcBasic<H0403_tagPlayerLoginLoadOK>
{
    /// <summary>The models have not heard of this login yet.</summary>
    public static bool neverLoginOk = true;
    /// <summary>The hero's map has loaded since his last full record.</summary>
    public static bool finishedLogin;

    /// <summary>Once a login.</summary>
    public static event Action? playerLoginOkEvent;
    /// <summary>After every map.</summary>
    public static event Action? mapInitOkEvent;

    public override void Done(H0403_tagPlayerLoginLoadOK loaded)
    {
        var net = GameNetSystem.Instance;
        net.netState = GameNetSystem.NetState.Connected;
        finishedLogin = true;
        NetLinkWin.Hide();
        if (loaded.socketType == ServerType.CrossSever)
        {
            net.crossServerConnected_Loigc = true;
            CrossServerLogin.Instance.reconnectBackGround = false;
            CrossServerLogin.Instance.StopLoginOverTimeProcess();
        }
        else ModelCenter.Instance.GetModel<LoginModel>().reconnectBackGround = false;
        if (neverLoginOk && loaded.socketType == ServerType.Main)
        {
            Signals.RaiseEach(playerLoginOkEvent);
            Signals.RaiseEach(TessikCallLua.OnPlayerLoginOk);
        }
        neverLoginOk = false;
        Signals.RaiseEach(mapInitOkEvent);
        Signals.RaiseEach(TessikCallLua.OnMapInitOk);
    }
}
