using Vexal.UI;

/// <summary>The hero's guild technologies and their levels.</summary>
public class HA504_tagMCPlayerTechInfo : GameNetPackBasic
{
    [BYTE] public byte TechCnt;
    [Many(nameof(TechCnt))] public tagTechInfo[] TechInfoList;

    public class tagTechInfo
    {
        [WORD] public ushort TechID, TechLV;
    }
}

public class DTCA504_tagMCPlayerTechInfo : DtcBasic<HA504_tagMCPlayerTechInfo>
{
    public override void Done(HA504_tagMCPlayerTechInfo record) => PlayerMethodData.Instance.MethodHA504(record);
}

[Wrapped(0x03FE)]
public class CA607_tagCMFamilyTechLVUP : GameNetPackBasic
{
    [DWORD] public uint TechID;
}

/// <summary>The hero's guild contribution.</summary>
public class HA3A6_tagMCUpdateFamilyContribution : GameNetPackBasic
{
    [DWORD] public uint Value;
}

public class DTCA3A6_tagMCUpdateFamilyContribution : DtcBasic<HA3A6_tagMCUpdateFamilyContribution>
{
    public static event Action<HA3A6_tagMCUpdateFamilyContribution>? Event_HA3A6;

    public override void Done(HA3A6_tagMCUpdateFamilyContribution record) => Signals.RaiseEach(Event_HA3A6, record);
}
