using Vexal.UI;

/// <summary>Levels of treasures ("magic weapon" in the names), and how many bosses of a demon treasure are defeated (FBPassLV).</summary>
public class HA352_tagMCMagicWeaponLVInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCMagicWeaponInfo[] InfoList;

    public class tagMCMagicWeaponInfo
    {
        [DWORD] public uint MWID;
        [BYTE] public byte LV;
        [DWORD] public uint Exp;
        [BYTE] public byte FBPassLV, IsWear;
    }
}

public class DTCA352_tagMCMagicWeaponLVInfo : DtcBasic<HA352_tagMCMagicWeaponLVInfo>
{
    public override void Done(HA352_tagMCMagicWeaponLVInfo record)
    {
        TreasureModel.Instance.ReceivePackage(record);
        KingTreasureModel.Instance.OnReceivePackage(record);
    }
}

/// <summary>Claimed rewards of the treasures that the hero gets by wearing equipment, as a bit set of 31 bits per value.</summary>
public class HA348_tagMCXBXZAwardRecordList : GameNetPackBasic
{
    [WORD] public ushort RecordCnt;
    [Many(nameof(RecordCnt))] public tagRecord[] RecordList;

    public class tagRecord
    {
        [WORD] public ushort RecordIndex;
        [DWORD] public uint Record;
    }
}

public class DTCA348_tagMCXBXZAwardRecordList : DtcBasic<HA348_tagMCXBXZAwardRecordList>
{
    public override void Done(HA348_tagMCXBXZAwardRecordList record) => TreasureFindHostModel.Instance.GetServerAwardRecord(record);
}

/// <summary>Level and experience of the treasure that raises damage against monsters.</summary>
public class HA606_tagMCVIPKillNPCLVInfo : GameNetPackBasic
{
    [WORD] public ushort KillLV;
    [DWORD] public uint KillLVExpPoint, KillLVExp;
}

public class DTCA606_tagMCVIPKillNPCLVInfo : DtcBasic<HA606_tagMCVIPKillNPCLVInfo>
{
    const ulong Unit = 100000000;

    public override void Done(HA606_tagMCVIPKillNPCLVInfo record)
    {
        var treasures = TreasureModel.Instance;
        int before = treasures.vipKillNPCTreasure.level;
        treasures.vipKillNPCTreasure = (record.KillLV, record.KillLVExpPoint * Unit + record.KillLVExp);
        if (record.KillLV >= 2 && record.KillLV > before) treasures.TryOpenRegulusPopWindow();
    }
}

/// <summary>Activates a treasure.</summary>
[Wrapped(0x03FE)]
public class CA515_tagCMMagicWeaponUp : GameNetPackBasic
{
    [DWORD] public uint MWID;
}

public class HA353_tagMCMWPrivilegeDataInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [DWORD] public uint PriID;
        [BYTE] public byte State;
        [DWORD] public uint CurValue, GotValue;
        [BYTE] public byte ItemAwardState;
    }
}

public class DTCA353_tagMCMWPrivilegeDataInfo : DtcBasic;

public class HA3BE_tagMCMagicWeaponMsg : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMWInfo[] MWInfo;

    public class tagMWInfo
    {
        [DWORD] public uint MWID;
        [BYTE] public byte MWLV;
    }
}

public class DTCA3BE_tagMCMagicWeaponMsg : DtcBasic;

/// <summary>Tells the server that the player follows a clue about this treasure.</summary>
[Wrapped(0x03FE)]
public class CA512_tagCMThinkMagicWeapon : GameNetPackBasic
{
    [DWORD] public uint MWID;
}

/// <summary>Turns the server's updates about killed monsters on (1) or off (0).</summary>
[Wrapped(0x03FE)]
public class CA805_tagCMVIPKillNPCLVInfoSwitch : GameNetPackBasic
{
    [BYTE] public byte IsOn;
}
