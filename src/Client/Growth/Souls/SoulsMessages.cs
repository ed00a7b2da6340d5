using Vexal.UI;

/// <summary>The souls in the holes: one value for each hole, in the order of the holes. 0 is an empty hole.</summary>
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

/// <summary>Upgrades a soul. PlaceType is 0 for the soul pack and 1 for a hole. PlaceIndex is the index there.</summary>
[Wrapped(0x03FE)]
public class CA518_tagCMGatherSoulUp : GameNetPackBasic
{
    [BYTE] public byte PlaceType;
    [WORD] public ushort PlaceIndex;
}

/// <summary>Resolves souls into soul dust. The list holds their indexes in the soul pack.</summary>
[Wrapped(0x03FE)]
public class CA519_tagCMGatherSoulDecompose : GameNetPackBasic
{
    [BYTE] public byte IsAuto, Count;
    [WORD(nameof(Count))] public ushort[] PlaceIndexList;
}

/// <summary>Composes a soul. PackList (0 for the soul pack, 1 for a hole) and IndexList say where the materials are.</summary>
[Wrapped(0x03FE)]
public class CA51C_tagCMGatherSoulCompound : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] PackList;
    [WORD(nameof(Cnt))] public ushort[] IndexList;
    [DWORD] public uint TagItemID;
}
