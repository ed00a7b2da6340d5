using Vexal.UI;

// The steps of a login. Both servers take them; each has its own side of the client to answer.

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
            // The line may have broken between a hero's making and his record.
            DTC0132_tagCreateRoleSucess.waitsForRecord = false;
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

/// <summary>1: the account has no role yet; 2: it has one.</summary>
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

/// <summary>The server has the hero's map ready.</summary>
public class H0109_tagServerPrepareOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The server has the hero's map ready; the loader goes on.</summary>
public partial class DTC0109_tagServerPrepareOK : DtcBasic<H0109_tagServerPrepareOK>
{
    public static event Action? OnServerPrepareOk;

    public override void Done(H0109_tagServerPrepareOK ready)
    {
        StageLoadTimeOutCatcher.RecordProtocol(ready.socketType, "0109", Clocks.Device);
        PlayerDatas.Instance.skill.CheckQuickSet();
        StageLoad.Instance.UpdateServerFlag(ready.socketType, true);
        Signals.RaiseEach(OnServerPrepareOk);
        // A new hero's first steps are a scene of their own.
        if (PlayerDatas.Instance.baseData.LV == 1 && !CreateRolePostProcessor.HasPlayMovie((int)PlayerDatas.Instance.PlayerId))
            GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene());
    }
}
