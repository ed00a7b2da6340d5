using Vexal.UI;

/// <summary>Unlocks a piece of fashion, or raises it by one star.</summary>
[Wrapped(0x03FE)]
public class CA50B_tagCMCoatUp : GameNetPackBasic
{
    [DWORD] public uint CoatIndex;
}

/// <summary>Recycles fashion materials into wardrobe experience.</summary>
[Wrapped(0x03FE)]
public class CA520_tagCMCoatDecompose : GameNetPackBasic
{
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] IndexList;
    [DWORD(nameof(Count))] public uint[] ItemIDList;
}

/// <summary>The level and experience of the wardrobe, and the stars of each piece of fashion.</summary>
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
