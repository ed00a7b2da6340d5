using Vexal.UI;

/// <summary>Strengthens an equipment slot by one level.</summary>
[Wrapped(0x03FE)]
public class CA301_tagEquipPlus : GameNetPackBasic
{
    [BYTE] public byte PackType;
    [WORD] public ushort ItemIndex;
}

/// <summary>Evolves an equipment slot.</summary>
[Wrapped(0x03FE)]
public class CA316_tagCMEquipPlusEvolve : GameNetPackBasic
{
    [WORD] public ushort ItemIndex;
}

/// <summary>The stars of each listed equipment slot. EquipPackIndex is the slot in the server's pack.</summary>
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

/// <summary>The strengthening of each listed equipment slot. EquipPartStarLV is its level, not the stars.</summary>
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

/// <summary>For each equipment level, the strengthening level that the active set bonus (master) requires.</summary>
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

/// <summary>Upgrades an equipment slot by one star. AutoBuy: 0 uses the listed items, 1 buys what is missing, 2 only asks for the price.</summary>
[Wrapped(0x03FE)]
public class CA5C5_tagCMEquipPartStarUp : GameNetPackBasic
{
    [WORD] public ushort EquipPackIndex;
    [BYTE] public byte CostEquipCnt;
    [WORD(nameof(CostEquipCnt))] public ushort[] CostEquipIndex;
    [DWORD(nameof(CostEquipCnt))] public uint[] CostEquipID;
    [BYTE] public byte AutoBuy;
}

/// <summary>Activates a strengthening bonus (master) of an equipment set.</summary>
[Wrapped(0x03FE)]
public class CA5C7_tagCMActivateMasterPlusLV : GameNetPackBasic
{
    [BYTE] public byte ClassLV;
    [WORD] public ushort MasterPlusLV;
}

/// <summary>Price of the missing material for the next star of a slot.</summary>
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
