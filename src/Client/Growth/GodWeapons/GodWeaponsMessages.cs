using Vexal.UI;

/// <summary>Level and experience of each god weapon type.</summary>
public class HA31D_tagMCGodWeaponLVList : GameNetPackBasic
{
    [BYTE] public byte WeaponNum;
    [Many(nameof(WeaponNum))] public tagMCGodWeaponLVInfo[] WeaponInfoList;

    public class tagMCGodWeaponLVInfo
    {
        [BYTE] public byte WeaponType;
        [WORD] public ushort WeaponLV;
        [DWORD] public uint WeaponExp;
    }
}

public class DTCA31D_tagMCGodWeaponLVList : DtcBasic<HA31D_tagMCGodWeaponLVList>
{
    public override void Done(HA31D_tagMCGodWeaponLVList record) => MagicianModel.Instance.UpdateGodWeaponInfo(record);
}

/// <summary>Upgrades a god weapon.</summary>
[Wrapped(0x03FE)]
public class CA555_tagCMGodWeaponPlus : GameNetPackBasic
{
    [DWORD] public uint WeaponType, ItemID;
    [BYTE] public byte ItemCount, IsAutoBuy;
}

/// <summary>Unlocks a god weapon.</summary>
[Wrapped(0x03FE)]
public class CA556_tagCMGodWeaponActivate : GameNetPackBasic
{
    [DWORD] public uint WeaponType;
}
