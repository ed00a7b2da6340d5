// The making of a hero.

public class H0103_tagNeedCreateRole : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>The server says so with another record too, and that one is acted on.</summary>
public class DTC0103_tagNeedCreateRole : DtcBasic;

public class H0105_tagCreateRoleFail : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>Somebody else has the name.</summary>
public class DTC0105_tagCreateRoleFail : DtcBasic<H0105_tagCreateRoleFail>
{
    public override void Done(H0105_tagCreateRoleFail fail) => SysNotifyMgr.Instance.ShowTip("RepeatName");
}

public class H0132_tagCreateRoleSucess : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
}

/// <summary>The hero was made; the record that follows takes him into the world.</summary>
public class DTC0132_tagCreateRoleSucess : DtcBasic<H0132_tagCreateRoleSucess>
{
    const int RoleMade = 8;

    public static bool isCreateRole;
    /// <summary>The hero's record follows, and takes him into the world.</summary>
    internal static bool waitsForRecord;

    public override void Done(H0132_tagCreateRoleSucess made)
    {
        OperationLogCollect.Instance.RecordEvent(RoleMade);
        isCreateRole = waitsForRecord = true;
    }
}
