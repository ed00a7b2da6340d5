using Vexal.UI;

[Wrapped(0x03FE)]
public class CA316_tagCMEquipPlusEvolve : GameNetPackBasic
{
    [WORD] public ushort ItemIndex;
}

/// <summary>The star level of each listed equipment place (a server place).</summary>
public class HA3B1_tagMCEquipPartStarInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [WORD] public ushort EquipPackIndex;
        [BYTE] public byte Star;
    }
}

public class DTCA3B1_tagMCEquipPartStarInfo : DtcBasic<HA3B1_tagMCEquipPartStarInfo>
{
    public override void Done(HA3B1_tagMCEquipPartStarInfo record) => EquipStarModel.Instance.UpdateStarLevels(record);
}

/// <summary>The strengthening of each listed equipment place.</summary>
public class HA3B3_tagMCEquipPartPlusInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte PackType, EquipIndex;
        [WORD] public ushort EquipPartStarLV;
        [DWORD] public uint Proficiency;
        [BYTE] public byte EvolveLV;
    }
}

public class DTCA3B3_tagMCEquipPartPlusInfo : DtcBasic<HA3B3_tagMCEquipPartPlusInfo>
{
    public override void Done(HA3B3_tagMCEquipPartPlusInfo record) => EquipStrengthModel.Instance.UpdateEuipPartPlusInfo(record);
}

/// <summary>The strengthening master level per equipment level (class).</summary>
public class HA3C2_tagMCMasterPlusLVInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMasterPlusLVInfo[] MasterPlusLVInfoList;

    public class tagMasterPlusLVInfo
    {
        [BYTE] public byte ClassLV;
        [WORD] public ushort MasterPlusLV;
    }
}

public class DTCA3C2_tagMCMasterPlusLVInfo : DtcBasic<HA3C2_tagMCMasterPlusLVInfo>
{
    public override void Done(HA3C2_tagMCMasterPlusLVInfo record) => EquipStrengthModel.Instance.ActiveMasterPack(record);
}

[Wrapped(0x03FE)]
public class CA5C5_tagCMEquipPartStarUp : GameNetPackBasic
{
    [WORD] public ushort EquipPackIndex;
    [BYTE] public byte CostEquipCnt;
    [WORD(nameof(CostEquipCnt))] public ushort[] CostEquipIndex;
    [DWORD(nameof(CostEquipCnt))] public uint[] CostEquipID;
    [BYTE] public byte AutoBuy;
}

[Wrapped(0x03FE)]
public class CA5C7_tagCMActivateMasterPlusLV : GameNetPackBasic
{
    [BYTE] public byte ClassLV;
    [WORD] public ushort MasterPlusLV;
}

public class HB511_tagGCEquipStarAutoBuyCostInfo : GameNetPackBasic
{
    [BYTE] public byte ClassLV, EquipPlace, CurStar, CurRate;
    [DWORD] public uint AutoBuyCostMoney;
}

public class DTCB511_tagGCEquipStarAutoBuyCostInfo : DtcBasic<HB511_tagGCEquipStarAutoBuyCostInfo>
{
    public static event Action<HB511_tagGCEquipStarAutoBuyCostInfo>? QueryAutoStarEvent;

    public override void Done(HB511_tagGCEquipStarAutoBuyCostInfo record) => Signals.RaiseEach(QueryAutoStarEvent, record);
}
