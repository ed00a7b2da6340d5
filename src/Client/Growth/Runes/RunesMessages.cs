using Vexal.UI;

/// <summary>The open rune holes as bits, and the runes in them.</summary>
public class HA31F_tagMCRuneInfo : GameNetPackBasic
{
    [DWORD] public uint RuneHoleOpenState;
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] RuneDataList;
}

public class DTCA31F_tagMCRuneInfo : DtcBasic<HA31F_tagMCRuneInfo>
{
    public override void Done(HA31F_tagMCRuneInfo record) => RuneModel.Instance.ReceivePackage(record);
}

/// <summary>Buys the special rune hole.</summary>
[Wrapped(0x03FE)]
public class CA513_tagCMUnlockRuneHole : GameNetPackBasic
{
    [BYTE] public byte HoleIndex;
}

/// <summary>Upgrades a rune. PlaceType is 0 for the rune pack and 1 for a hole. PlaceIndex is the index there.</summary>
[Wrapped(0x03FE)]
public class CA565_tagCMRuneUp : GameNetPackBasic
{
    [BYTE] public byte PlaceType;
    [WORD] public ushort PlaceIndex;
}

/// <summary>Resolves runes into essence. The list holds their indexes in the rune pack.</summary>
[Wrapped(0x03FE)]
public class CA566_tagCMRuneDecompose : GameNetPackBasic
{
    [BYTE] public byte IsAll, QualityCnt;
    [BYTE(nameof(QualityCnt))] public byte[] QualityList;
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] PlaceIndexList;
}

/// <summary>Composes a rune from others.</summary>
[Wrapped(0x03FE)]
public class CA578_tagCMRuneCompound : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] PackList;
    [BYTE(nameof(Cnt))] public byte[] IndexList;
    [DWORD] public uint TagItemID;
}
