using Vexal.UI;

public class HAA01_tagMCTotalLoginDayCntInfo : GameNetPackBasic
{
    [WORD] public ushort DayCnt, AwardInfo;
}

public class DTCAA01_tagMCTotalLoginDayCntInfo : DtcBasic<HAA01_tagMCTotalLoginDayCntInfo>
{
    public override void Done(HAA01_tagMCTotalLoginDayCntInfo record) => InSevenDayModel.Instance.GetAwardMessage(record.DayCnt, record.AwardInfo);
}

[Wrapped(0x03FE)]
public class CAA01_tagCMGetTotalLoginDayAward : GameNetPackBasic
{
    [BYTE] public byte Index;
}

[Wrapped(0x1801)]
public class CA901_tagCGGetBossFirstKillAward : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [BYTE] public byte AwardType;
}
