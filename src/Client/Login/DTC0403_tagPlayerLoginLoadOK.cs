using System.Collections;
using System.Globalization;
using Vexal.UI;

/// <summary>Sent when the hero has arrived on his map and the login is complete.</summary>
public class H0403_tagPlayerLoginLoadOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>Completes the login: the hero is on his map, and the client counts as connected.</summary>
public partial class DTC0403_tagPlayerLoginLoadOK : DtcBasic<H0403_tagPlayerLoginLoadOK>
{
    /// <summary>State of a hero who is not fighting a boss or a player and has not done so shortly before.</summary>
    const int NotInFight = 2;

    /// <summary>True until playerLoginOkEvent was raised for this login.</summary>
    public static bool neverLoginOk = true;
    /// <summary>True if the hero's map was loaded after his last full record.</summary>
    public static bool finishedLogin;

    /// <summary>Raised once for each login.</summary>
    public static event Action? playerLoginOkEvent;
    /// <summary>Raised each time the hero has arrived on a map.</summary>
    public static event Action? mapInitOkEvent;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0403_tagPlayerLoginLoadOK loaded)
    {
        StageLoadTimeOutCatcher.RecordProtocol(loaded.socketType, "0403", Clocks.Now);
        Connect(loaded.socketType);
        bool isLogin = neverLoginOk && loaded.socketType == ServerType.Main;
        if (isLogin)
        {
            Signals.RaiseEach(playerLoginOkEvent);
            Signals.RaiseEach(TessikCallLua.OnPlayerLoginOk);
        }
        neverLoginOk = false;
        Signals.RaiseEach(mapInitOkEvent);
        Signals.RaiseEach(TessikCallLua.OnMapInitOk);

        Data.extersion.bossState = Data.extersion.pkState = NotInFight;
        if (Data.hero is { } hero) CameraController.Instance.IfAlive()?.SetLookTarget(hero.Root);
        MapTransferUtility.Instance.OnMapEntered();
        SettingMgr.Instance.SetIsRecordData(Data.PlayerId.ToString(CultureInfo.InvariantCulture), false);
        // The server may have missed the last change of the auto-fight settings, for example because the connection was just breaking.
        if (isLogin) HangUpSetModel.Instance.SendSystemQuest();
        VexalGame.Instance.StartRoutine(FinishArrival());
    }

    static void Connect(ServerType from)
    {
        var net = GameNetSystem.Instance;
        var login = LoginModel.Instance;
        net.netState = GameNetSystem.NetState.Connected;
        (finishedLogin, GA_Hero.s_MapSwitching) = (true, false);
        NetLinkWin.Hide();
        // After a reconnect in the background no map is loaded that would close the loading screen.
        if (login.reconnectBackGround) WindowCenter.Instance.Close(nameof(LoadingWin));
        if (from == ServerType.Main) login.reconnectBackGround = false;
        else
        {
            net.crossServerConnected_Loigc = true;
            CrossServerLogin.Instance.reconnectBackGround = false;
            CrossServerLogin.Instance.StopLoginOverTimeProcess();
        }
    }

    /// <summary>Waits half a second, until the items have arrived and the hero's position is final.</summary>
    static IEnumerator FinishArrival()
    {
        yield return WaitingForSecondConst.WaitMS500;
        if (Data.hero is not { } hero) yield break;
        hero.CallGuard();
        if (MapArea.IsInMapArea(hero.CurMapArea, MapArea.E_Type.Boss)) hero.EnterArea((int)MapArea.E_Type.Boss);
    }
}
