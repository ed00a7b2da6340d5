// The hero's state.

/// <summary>Who logs in, what he wears, and where the cross-server is.</summary>
public class H0309_tagPlayerLoginInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [Chars(33)] public string PlayerName;
    [BYTE] public byte Job;
    [WORD] public ushort LV;
    [BYTE] public byte Country, HavePswLV2, EquipCount;
    [Many(nameof(EquipCount))] public tagLoginInfoEquip[] EquipInfo;
    [DWORD] public uint EquipShowSwitch, ExAttr15, ExAttr16, ExAttr17, ExAttr18, ExAttr19, ExAttr20;
    [BYTE] public byte IPLen;
    [Chars(nameof(IPLen))] public string IP;
    [WORD] public ushort Port;
    [BYTE] public byte CrossState;

    public class tagLoginInfoEquip
    {
        [DWORD] public uint ItemID;
    }
}

/// <summary>A record of the map server, wrapped whole.</summary>
public class H03F0_tagPyFakePack : GameNetPackBasic
{
    [WORD] public ushort MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
}
