using System.Collections;
using System.Globalization;
using Vexal.UI;

/// <summary>The hero stands on his map: the login, or the journey, is over.</summary>
public class H0403_tagPlayerLoginLoadOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The hero stands on his map: from here on the client is connected.</summary>
public partial class DTC0403_tagPlayerLoginLoadOK : DtcBasic<H0403_tagPlayerLoginLoadOK>
{
    /// <summary>Neither in a fight with a boss or a player, nor just out of one.</summary>
    const int AtPeace = 2;

    /// <summary>The models have not heard of this login yet.</summary>
    public static bool neverLoginOk = true;
    /// <summary>The hero's map has loaded since his last full record.</summary>
    public static bool finishedLogin;

    /// <summary>Once a login.</summary>
    public static event Action? playerLoginOkEvent;
    /// <summary>After every map.</summary>
    public static event Action? mapInitOkEvent;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0403_tagPlayerLoginLoadOK loaded)
    {
        StageLoadTimeOutCatcher.RecordProtocol(loaded.socketType, "0403", Clocks.Device);
        Connect(loaded.socketType);
        if (neverLoginOk && loaded.socketType == ServerType.Main)
        {
            Signals.RaiseEach(playerLoginOkEvent);
            Signals.RaiseEach(TessikCallLua.OnPlayerLoginOk);
        }
        neverLoginOk = false;
        Signals.RaiseEach(mapInitOkEvent);
        Signals.RaiseEach(TessikCallLua.OnMapInitOk);

        Data.extersion.bossState = Data.extersion.pkState = AtPeace;
        if (Data.hero is { } hero) CameraController.Instance.Live()?.SetLookTarget(hero.Root);
        GoOnTravelling();
        SettingMgr.Instance.SetIsRecordData(Data.PlayerId.ToString(CultureInfo.InvariantCulture), false);
        VexalGame.Instance.StartRoutine(SettleIn());
    }

    static void Connect(ServerType from)
    {
        var net = GameNetSystem.Instance;
        var login = LoginModel.Instance;
        net.netState = GameNetSystem.NetState.Connected;
        (finishedLogin, GA_Hero.s_MapSwitching) = (true, false);
        NetLinkWin.Hide();
        // Behind the scenes the map stays as it is, so nothing else would take the curtain away.
        if (login.reconnectBackGround) WindowCenter.Instance.Close(nameof(LoadingWin));
        if (from == ServerType.Main) login.reconnectBackGround = false;
        else
        {
            net.crossServerConnected_Loigc = true;
            CrossServerLogin.Instance.reconnectBackGround = false;
            CrossServerLogin.Instance.StopLoginOverTimeProcess();
        }
    }

    /// <summary>This map may be the end of a trip, or a stop on the way.</summary>
    static void GoOnTravelling()
    {
        var travel = MapTransferUtility.Instance;
        travel.CheckMap(Data.baseData.MapID, false);
        travel.GoOn();
    }

    /// <summary>A moment later the packs are there and the hero stands firmly.</summary>
    static IEnumerator SettleIn()
    {
        yield return WaitingForSecondConst.WaitMS500;
        if (Data.hero is not { } hero) yield break;
        hero.CallGuard();
        if (MapArea.IsInMapArea(hero.CurMapArea, MapArea.E_Type.Boss)) hero.EnterArea((int)MapArea.E_Type.Boss);
    }
}
