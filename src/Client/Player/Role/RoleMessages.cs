using Vexal.UI;

/// <summary>Another player's cached data.</summary>
public class HA705_tagSCQueryPlayerCacheResult : GameNetPackBasic
{
    [DWORD] public uint PlayerID, PropDataSize;
    [Chars(nameof(PropDataSize))] public string PropData;
    [DWORD] public uint ItemDataSize;
    [Chars(nameof(ItemDataSize))] public string ItemData;
    [DWORD] public uint PlusDataSize;
    [Chars(nameof(PlusDataSize))] public string PlusData;
}

public class DTCA705_tagSCQueryPlayerCacheResult : DtcBasic<HA705_tagSCQueryPlayerCacheResult>
{
    /// <summary>Replies go to all listeners. Each must check whether the record belongs to the player it requested.</summary>
    public static event Action<HA705_tagSCQueryPlayerCacheResult>? OnRevPackage;

    public override void Done(HA705_tagSCQueryPlayerCacheResult record)
    {
        RoleParticularModel.Instance.OnRevRoleEquip(record);
        Signals.RaiseEach(OnRevPackage, record);
    }
}

/// <summary>Another player's equipment of one equipment level, as text for the equipment view.</summary>
public class HA719_tagSCPlayerEquipCacheResult : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte EquipClassLV;
    [WORD] public ushort ItemDataSize;
    [Chars(nameof(ItemDataSize))] public string ItemData;
}

public class DTCA719_tagSCPlayerEquipCacheResult : DtcBasic<HA719_tagSCPlayerEquipCacheResult>
{
    public override void Done(HA719_tagSCPlayerEquipCacheResult record) => OtherPlayerEquipModel.Instance.OnGetEquipDetails(record);
}

/// <summary>Ask for another player's cached data.</summary>
[Wrapped(0x03FE)]
public class CA212_tagCMViewPlayerInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte EquipClassLV;
}

/// <summary>The fight power of each module type.</summary>
public class HA3A1_tagMCModuleFightPowerInfo : GameNetPackBasic
{
    [DWORD] public uint TotalFightPower;
    [BYTE] public byte MFPCnt;
    [Many(nameof(MFPCnt))] public tagMCModuleFightPower[] MFPList;

    public class tagMCModuleFightPower
    {
        [BYTE] public byte MfpType;
        [DWORD] public uint FightPower;
    }
}

public class DTCA3A1_tagMCModuleFightPowerInfo : DtcBasic<HA3A1_tagMCModuleFightPowerInfo>
{
    public override void Done(HA3A1_tagMCModuleFightPowerInfo record) => RoleParticularModel.Instance.OnRevRoleFuncPower(record);
}

/// <summary>The result of a rename.</summary>
public class HA921_tagUpdatePlayerNameResult : GameNetPackBasic
{
    [BYTE] public byte Result;
}

public class DTCA921_tagUpdatePlayerNameResult : DtcBasic<HA921_tagUpdatePlayerNameResult>
{
    public override void Done(HA921_tagUpdatePlayerNameResult record) => RoleModel.Instance.ServerRenameResult(record);
}

[Wrapped(0x1801)]
public class CC002_tagCGViewCrossPlayerInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte EquipClassLV;
}
