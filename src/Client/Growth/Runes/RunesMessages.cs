using Vexal.UI;

/// <summary>The highest rune tower floor passed, now and at the end of yesterday.</summary>
public class HA3BA_tagMCTrialTowerInfo : GameNetPackBasic
{
    [DWORD] public uint PassLV, YesterDayPassLV;
}

public class DTCA3BA_tagMCTrialTowerInfo : DtcBasic<HA3BA_tagMCTrialTowerInfo>
{
    public override void Done(HA3BA_tagMCTrialTowerInfo record)
    {
        ModelCenter.Instance.GetModel<RuneModel>().ReceivePackage(record);
        ModelCenter.Instance.GetModel<RuneTowerModel>().yesterdayPassFloor = (int)record.YesterDayPassLV;
    }
}

/// <summary>One value per gather-soul hole, the hole being the value's position in the list.</summary>
public class HA31E_tagMCGatherSoulHoleInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] GatherSoulDataList;
}

public class DTCA31E_tagMCGatherSoulHoleInfo : DtcBasic<HA31E_tagMCGatherSoulHoleInfo>
{
    public override void Done(HA31E_tagMCGatherSoulHoleInfo record) => ModelCenter.Instance.GetModel<GatheringSoulModel>().OnReceiveServerPack(record);
}

public class HA31F_tagMCRuneInfo : GameNetPackBasic
{
    [DWORD] public uint RuneHoleOpenState;
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] RuneDataList;
}

public class DTCA31F_tagMCRuneInfo : DtcBasic<HA31F_tagMCRuneInfo>
{
    public override void Done(HA31F_tagMCRuneInfo record) => ModelCenter.Instance.GetModel<RuneModel>().ReceivePackage(record);
}

[Wrapped(0x03FE)]
public class CA513_tagCMUnlockRuneHole : GameNetPackBasic
{
    [BYTE] public byte HoleIndex;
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

/// <summary>The rune to level up, by where it lies and its index there.</summary>
[Wrapped(0x03FE)]
public class CA565_tagCMRuneUp : GameNetPackBasic
{
    [BYTE] public byte PlaceType;
    [WORD] public ushort PlaceIndex;
}

/// <summary>Runes to decompose, by index in the rune pack.</summary>
[Wrapped(0x03FE)]
public class CA566_tagCMRuneDecompose : GameNetPackBasic
{
    [BYTE] public byte IsAll, QualityCnt;
    [BYTE(nameof(QualityCnt))] public byte[] QualityList;
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] PlaceIndexList;
}

[Wrapped(0x03FE)]
public class CA578_tagCMRuneCompound : GameNetPackBasic
{
    [BYTE] public byte Cnt;
    [BYTE(nameof(Cnt))] public byte[] PackList;
    [BYTE(nameof(Cnt))] public byte[] IndexList;
    [DWORD] public uint TagItemID;
}
