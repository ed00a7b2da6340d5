using Vexal.UI;

// Records about creating a hero.

public class H0103_tagNeedCreateRole : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>Ignored, because the client acts on <see cref="DTC0107_tagShowLoginFrm"/> instead.</summary>
public class DTC0103_tagNeedCreateRole : DtcBasic;

public class H0105_tagCreateRoleFail : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The hero's name is already taken.</summary>
public class DTC0105_tagCreateRoleFail : DtcBasic<H0105_tagCreateRoleFail>
{
    public override void Done(H0105_tagCreateRoleFail fail)
    {
        // If a review service has checked the name, its window still covers the input.
        NetLinkWin.Hide();
        SysNotifyMgr.Instance.ShowTip("RepeatName");
    }
}

public class H0132_tagCreateRoleSucess : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
}

/// <summary>The hero was created. The login continues with the next <see cref="H0309_tagPlayerLoginInfo"/>.</summary>
public class DTC0132_tagCreateRoleSucess : DtcBasic<H0132_tagCreateRoleSucess>
{
    const int RoleCreatedLogEvent = 8;

    public static bool isCreateRole;
    /// <summary>True until the new hero's login record has arrived.</summary>
    internal static bool isWaitingForRecord;

    public override void Done(H0132_tagCreateRoleSucess made)
    {
        OperationLogCollect.Instance.RecordEvent(RoleCreatedLogEvent);
        isCreateRole = isWaitingForRecord = true;
    }
}
