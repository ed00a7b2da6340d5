// The hero's state: login, experience, skills, dungeons, titles.

public class H0304_tagPlayerGetExpView : GameNetPackBasic
{
    [DWORD] public int Exp;
    [BYTE] public short Type;
}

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

/// <summary>A skill learned, or one that took another's place.</summary>
public class H0310_tagRoleSkillChange : GameNetPackBasic
{
    /// <summary><see cref="RemainTime"/>: what is left of the cooldown, in milliseconds.</summary>
    [DWORD] public int OldSkillID, NewSkillID, RemainTime, Proficiency;
}

public class H0311_tagDeleteSkill : GameNetPackBasic
{
    [DWORD] public uint SkillID;
}

/// <summary>A pack has been sorted.</summary>
public class H0316_tagPackResetOK : GameNetPackBasic
{
    [BYTE] public byte Type;
}

/// <summary>The aims of the dungeon that the hero is in, as JSON.</summary>
public class H0319_tagFBHelp : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Msg;
}

/// <summary>How the dungeon ended, as JSON.</summary>
public class H0320_tagFBEnd : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Msg;
}

public class H0330_tagCurExpRate : GameNetPackBasic
{
    [DWORD] public int CurExpRate;
}

/// <summary>All titles that the hero owns.</summary>
public class H0335_tagPlayerDienstgradPack : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagPlayerDienstgradItem[] Items;

    public class tagPlayerDienstgradItem
    {
        [DWORD] public uint GradID;
        [BYTE] public byte State;
        [Chars(30)] public string CreateTime;
        [DWORD] public uint ExpireTime;
    }
}

public class H0336_tagPlayerGetDienstgrad : GameNetPackBasic
{
    [DWORD] public uint GradID;
    [Chars(30)] public string CreateTime;
    [DWORD] public uint ExpireTime;
}

public class H0337_tagPlayerDelDienstgrad : GameNetPackBasic
{
    [DWORD] public int GradID;
}

/// <summary>A record of the map server, wrapped whole.</summary>
public class H03F0_tagPyFakePack : GameNetPackBasic
{
    [WORD] public ushort MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
}

/// <summary>What lies on the shortcut bar, with a few switches.</summary>
public class C0303_tagCSetShutCutData : GameNetPackBasic
{
    [Chars(100)] public string Setting;
}

public class C0304_tagCAddSkillPoint : GameNetPackBasic
{
    [WORD] public ushort SkillID;
}

public class C0305_tagCCliectReborn : GameNetPackBasic
{
    [BYTE] public byte Type, MoneyType;
}

public class C0309_tagCRideHorse : GameNetPackBasic
{
    [BYTE] public byte Ride;
}

public class C030A_tagCChangeAttackMode : GameNetPackBasic
{
    [BYTE] public byte Mode;
}

/// <summary>The hero leaves his dungeon.</summary>
public class C0310_tagCExitFB : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0321_tagCEnterFbGameEvent : GameNetPackBasic
{
    [WORD] public ushort MapID, LineID;
}

/// <summary>Which set of equipment others see.</summary>
public class C032F_tagCRequestEquipShowHide : GameNetPackBasic
{
    [DWORD] public uint EquipShowSwitch;
}

public class C0335_tagCPlayerDienstgradRefresh : GameNetPackBasic
{
    [BYTE] public byte Type;
}
