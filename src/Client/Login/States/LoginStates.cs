using Vexal.UI;

public class NeverConnectState : NetState
{
    public override void OnEnter()
    {
        base.OnEnter();
        NetLinkWin.Hide();
    }
}

/// <summary>Given up; the player chooses in <see cref="DisconnectHintWin"/>.</summary>
public class DisconnectState : NetState
{
    public override void OnEnter()
    {
        base.OnEnter();
        NetLinkWin.Hide();
    }
}

/// <summary>From the connection to the server's word that the account is known.</summary>
public class AccountLoginState : NetState
{
    const float OVERTIME_THRESHOLD = 15;
    float overTime;

    public override void OnEnter()
    {
        base.OnEnter();
        overTime = Clocks.Game + OVERTIME_THRESHOLD;
    }

    protected override void OnStep()
    {
        if (Net.netState != GameNetSystem.NetState.AccountLogin || Clocks.Game <= overTime) return;
        Net.LoginOut();
        ServerForceExitHintWin.reason = ServerForceExitHintWin.NoAnswer;
    }
}

/// <summary>From the choice of a hero to his first step in the world.</summary>
public class RoleLoginState : NetState
{
    const float OVERTIME_THRESHOLD_1 = 20, OVERTIME_THRESHOLD_2 = 10;
    /// <summary>Since the role login, and since the server had the map ready.</summary>
    float timer1, timer2;

    public override void OnEnter()
    {
        base.OnEnter();
        timer1 = timer2 = 0;
    }

    protected override void OnStep()
    {
        if (Net.netState != GameNetSystem.NetState.RoleLogin) return;
        timer1 += Clocks.Step;
        if (StageLoad.Instance.IsServerPrepareOk(ServerType.Main)) timer2 += Clocks.Step;
        if (timer1 > OVERTIME_THRESHOLD_1 || timer2 > OVERTIME_THRESHOLD_2) GiveUp();
    }
}
