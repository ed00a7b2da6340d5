using Vexal.UI;

public class HAB22_tagMCDiceExResult : GameNetPackBasic
{
    [DWORD] public uint ResultNum;
    [BYTE] public byte DiceType, UseFreeCnt;
}

public class DTCAB22_tagMCDiceExResult : DtcBasic<HAB22_tagMCDiceExResult>
{
    public override void Done(HAB22_tagMCDiceExResult record) => TaiChiModel.Instance.SetTaiChiModel(record);
}

public class HAB23_tagMCDiceAward : GameNetPackBasic
{
    [BYTE] public byte AwardCnt;
}

public class DTCAB23_tagMCDiceAward : DtcBasic<HAB23_tagMCDiceAward>
{
    public override void Done(HAB23_tagMCDiceAward record) => TaiChiModel.Instance.GetTaichiResult(record.AwardCnt);
}

[Wrapped(0x03FE)]
public class CAB0C_tagCMDiceEx : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class HB213_tagMCSkyTowerInfo : GameNetPackBasic
{
    [DWORD] public uint Floor, ServerRewardRecord;
}

public class DTCB213_tagMCSkyTowerInfo : DtcBasic<HB213_tagMCSkyTowerInfo>
{
    public override void Done(HB213_tagMCSkyTowerInfo record) => SkyTowerModel.Instance.UpdateHighestPassFloor(record);
}

/// <summary>The highest rune tower floor passed, now and at the end of yesterday.</summary>
public class HA3BA_tagMCTrialTowerInfo : GameNetPackBasic
{
    [DWORD] public uint PassLV, YesterDayPassLV;
}

public class DTCA3BA_tagMCTrialTowerInfo : DtcBasic<HA3BA_tagMCTrialTowerInfo>
{
    public override void Done(HA3BA_tagMCTrialTowerInfo record)
    {
        RuneModel.Instance.ReceivePackage(record);
        RuneTowerModel.Instance.yesterdayPassFloor = (int)record.YesterDayPassLV;
    }
}
