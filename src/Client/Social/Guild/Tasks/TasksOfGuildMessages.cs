using Vexal.UI;

public class HA316_tagMCFamilyActivityInfo : GameNetPackBasic
{
    [DWORD] public uint AwardRecord;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte ActionID;
        [WORD] public ushort FinishCnt;
    }
}

public class DTCA316_tagMCFamilyActivityInfo : DtcBasic<HA316_tagMCFamilyActivityInfo>
{
    public override void Done(HA316_tagMCFamilyActivityInfo record) => UnionTaskModel.Instance.RefreshlivenModel(record);
}

/// <summary>The hero's activity points after an exchange.</summary>
public class HA502_tagMCFamilyActivityExchangeResult : GameNetPackBasic
{
    [DWORD] public uint Point;
}

public class DTCA502_tagMCFamilyActivityExchangeResult : DtcBasic<HA502_tagMCFamilyActivityExchangeResult>
{
    public override void Done(HA502_tagMCFamilyActivityExchangeResult record) =>
        ExchangeActiveTokenModel.Instance.ReciveExchangeResult(record);
}

/// <summary>Hands in the guild-boss food.</summary>
[Wrapped(0x03FE)] public class CA605_tagCMFamilyDonate : GameNetPackBasic;

/// <summary>Equipment given for activity tokens.</summary>
[Wrapped(0x03FE)]
public class CA606_tagCMFamilyActivityExchange : GameNetPackBasic
{
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] IndexList;
    [DWORD(nameof(Count))] public uint[] ItemIDList;
}
