using Vexal.UI;

// Records of the login handshake. The game server and the cross-server both send them; each has its own handler in the client.

public class H0101_tagServerPrepared : GameNetPackBasic
{
    [DWORD] public uint Version;
}

public class DTC0101_tagServerPrepared : DtcBasic<H0101_tagServerPrepared>
{
    public override void Done(H0101_tagServerPrepared prepared)
    {
        if (prepared.socketType == ServerType.CrossSever) CrossServerLogin.Instance.AccessLogin(prepared);
        else
        {
            // Resets the flag, in case the connection was lost after a hero was created and before his record arrived.
            DTC0132_tagCreateRoleSucess.isWaitingForRecord = false;
            LoginModel.Instance.AccessLogin(prepared);
        }
    }
}

public class H0115_tagAskClientVersion : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0115_tagAskClientVersion : DtcBasic<H0115_tagAskClientVersion>
{
    public override void Done(H0115_tagAskClientVersion ask)
    {
        if (ask.socketType == ServerType.CrossSever) CrossServerLogin.Instance.CheckClientVersion();
        else LoginModel.Instance.CheckClientVersion();
    }
}

/// <summary>Type is 1 if the account has no hero yet and 2 if it has one.</summary>
public class H0107_tagShowLoginFrm : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0107_tagShowLoginFrm : DtcBasic<H0107_tagShowLoginFrm>
{
    public override void Done(H0107_tagShowLoginFrm frame)
    {
        if (frame.socketType == ServerType.CrossSever) CrossServerLogin.Instance.OnGetPlayerLoginInfo(frame.Type);
        else
        {
            GameNetSystem.Instance.netState = GameNetSystem.NetState.CreateOrSelectRole;
            LoginModel.Instance.OnGetPlayerLoginInfo(frame.Type);
        }
        SDKUtility.Instance.SendLoginEvent();
    }
}

/// <summary>Sent when the server has prepared the hero's map.</summary>
public class H0109_tagServerPrepareOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>Tells the stage loader that the server has prepared the hero's map.</summary>
public partial class DTC0109_tagServerPrepareOK : DtcBasic<H0109_tagServerPrepareOK>
{
    public static event Action? OnServerPrepareOk;

    public override void Done(H0109_tagServerPrepareOK ready)
    {
        StageLoadTimeOutCatcher.RecordProtocol(ready.socketType, "0109", Clocks.Now);
        PlayerDatas.Instance.skill.CheckQuickSet();
        StageLoad.Instance.UpdateServerFlag(ready.socketType, true);
        Signals.RaiseEach(OnServerPrepareOk);
        // A new hero starts with the opening scene, which the client runs alone.
        if (PlayerDatas.Instance.baseData.LV == 1 && !CreateRolePostProcessor.HasPlayMovie((int)PlayerDatas.Instance.PlayerId))
            GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene());
    }
}
