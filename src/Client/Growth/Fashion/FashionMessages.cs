using Vexal.UI;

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
    public override void Done(HB102_tagMCClothesCoatSkinState record) => FashionDressModel.Instance.ReceivePackage(record);
}
