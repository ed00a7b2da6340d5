using Vexal.UI;

/// <summary>One value per gather-soul hole, the hole being the value's position in the list.</summary>
public class HA31E_tagMCGatherSoulHoleInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] GatherSoulDataList;
}

public class DTCA31E_tagMCGatherSoulHoleInfo : DtcBasic<HA31E_tagMCGatherSoulHoleInfo>
{
    public override void Done(HA31E_tagMCGatherSoulHoleInfo record) =>
        GatheringSoulModel.Instance.OnReceiveServerPack(record);
}

/// <summary>The gather soul to level up, by where it lies and its index there.</summary>
[Wrapped(0x03FE)]
public class CA518_tagCMGatherSoulUp : GameNetPackBasic
{
    [BYTE] public byte PlaceType;
    [WORD] public ushort PlaceIndex;
}

[Wrapped(0x03FE)]
public class CA519_tagCMGatherSoulDecompose : GameNetPackBasic
{
    [BYTE] public byte IsAuto, Count;
    [WORD(nameof(Count))] public ushort[] PlaceIndexList;
}

/// <summary>The materials (place type and index each) and the gather soul to make.</summary>
[Wrapped(0x03FE)]
public class CA51C_tagCMGatherSoulCompound : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] PackList;
    [WORD(nameof(Cnt))] public ushort[] IndexList;
    [DWORD] public uint TagItemID;
}
