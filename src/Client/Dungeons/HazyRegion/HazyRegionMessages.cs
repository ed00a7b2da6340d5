using Vexal.UI;

public class HA306_tagMCFairyDomainInfo : GameNetPackBasic
{
    [BYTE] public byte IsAll, State;
    [DWORD] public uint VisitCnt;
    [WORD] public ushort Energy;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [WORD] public ushort EventID;
        [BYTE] public byte EventState;
    }
}

public class DTCA306_tagMCFairyDomainInfo : DtcBasic<HA306_tagMCFairyDomainInfo>
{
    public override void Done(HA306_tagMCFairyDomainInfo record) => HazyRegionModel.Instance.ReceivePackage(record);
}

/// <summary>The adventure incidents with their gear and condition.</summary>
public class HA307_tagMCFairyAdventuresInfo : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [Many(nameof(Cnt))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte EventID, Gear;
        [DWORD] public uint Condition;
    }
}

public class DTCA307_tagMCFairyAdventuresInfo : DtcBasic<HA307_tagMCFairyAdventuresInfo>
{
    public override void Done(HA307_tagMCFairyAdventuresInfo record) => HazyRegionModel.Instance.ReceivePackage(record);
}

/// <summary>The daily activity whose count is bought.</summary>
[Wrapped(0x03FE)]
public class CA525_tagCMBuyDailyActionCnt : GameNetPackBasic
{
    [DWORD] public uint ActionID;
    [BYTE] public byte AddType;
}

/// <summary>0 opens (enters) the hazy region, 1 goes back from it.</summary>
[Wrapped(0x03FE)]
public class CA526_tagCMVisitFairyDomain : GameNetPackBasic
{
    [BYTE] public byte Type;
}
