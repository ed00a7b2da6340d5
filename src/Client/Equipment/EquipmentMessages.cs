using Vexal.UI;

/// <summary>The suit activations as a bit set of 31 bits per value.</summary>
public class HA3B2_tagMCEquipPartSuiteActivateInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] SuiteActivateStateInfo;
}

public class DTCA3B2_tagMCEquipPartSuiteActivateInfo : DtcBasic<HA3B2_tagMCEquipPartSuiteActivateInfo>
{
    public override void Done(HA3B2_tagMCEquipPartSuiteActivateInfo record) => EquipModel.Instance.UpdatePack(record);
}

/// <summary>Activates a suit bonus of the equipment.</summary>
[Wrapped(0x03FE)]
public class CA5C6_tagCMEquipPartSuiteActivate : GameNetPackBasic
{
    [BYTE] public byte ClassLV;
    [WORD] public ushort SuiteID;
    [BYTE] public byte SuiteCount, Star;
}

/// <summary>Selects the set of equipment that other players see.</summary>
public class C032F_tagCRequestEquipShowHide : GameNetPackBasic
{
    [DWORD] public uint EquipShowSwitch;
}

public class HA317_tagMCAllEquipAttrActiveInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagActiveInfo[] ActiveInfo;

    public class tagActiveInfo
    {
        [BYTE] public byte Type;
        [DWORD] public uint Cnt;
    }
}

public class DTCA317_tagMCAllEquipAttrActiveInfo : DtcBasic;
