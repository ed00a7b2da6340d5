using Vexal.UI;

/// <summary>Refines the worn wings by devouring the items at the listed grid indexes of the item pack.</summary>
[Wrapped(0x03FE)]
public class CA32E_tagCMWingUp : GameNetPackBasic
{
    [BYTE] public byte Count;
    [BYTE(nameof(Count))] public byte[] WingIndexList;
}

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
    public override void Done(HA31D_tagMCGodWeaponLVList record) => ModelCenter.Instance.GetModel<MagicianModel>().UpdateGodWeaponInfo(record);
}

/// <summary>The fashion dress to raise.</summary>
[Wrapped(0x03FE)]
public class CA50B_tagCMCoatUp : GameNetPackBasic
{
    [DWORD] public uint CoatIndex;
}

/// <summary>Fashion items to decompose.</summary>
[Wrapped(0x03FE)]
public class CA520_tagCMCoatDecompose : GameNetPackBasic
{
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] IndexList;
    [DWORD(nameof(Count))] public uint[] ItemIDList;
}

[Wrapped(0x03FE)]
public class CA555_tagCMGodWeaponPlus : GameNetPackBasic
{
    [DWORD] public uint WeaponType, ItemID;
    [BYTE] public byte ItemCount, IsAutoBuy;
}

[Wrapped(0x03FE)]
public class CA556_tagCMGodWeaponActivate : GameNetPackBasic
{
    [DWORD] public uint WeaponType;
}

/// <summary>The wardrobe's level and experience and the star level of each fashion dress.</summary>
public class HB102_tagMCClothesCoatSkinState : GameNetPackBasic
{
    [DWORD] public uint CoatChestLV, CoatChestExp;
    [WORD] public ushort CoatNum;
    [Many(nameof(CoatNum))] public tagMCClothesCoatLVInfo[] CoatInfoList;

    public class tagMCClothesCoatLVInfo
    {
        [DWORD] public uint CoatIndex;
        [BYTE] public byte CoatLV;
    }
}

public class DTCB102_tagMCClothesCoatSkinState : DtcBasic<HB102_tagMCClothesCoatSkinState>
{
    public override void Done(HB102_tagMCClothesCoatSkinState record) => ModelCenter.Instance.GetModel<FashionDressModel>().ReceivePackage(record);
}
