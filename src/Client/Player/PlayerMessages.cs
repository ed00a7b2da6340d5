using Vexal.UI;

/// <summary>A player who attacked the hero maliciously.</summary>
public class HB411_tagMCAddMaliciousAtkPlayer : GameNetPackBasic
{
    [DWORD] public uint AtkPlayerID;
}

public class DTCB411_tagMCAddMaliciousAtkPlayer : DtcBasic<HB411_tagMCAddMaliciousAtkPlayer>
{
    [StandIn("player")] public override void Done(HB411_tagMCAddMaliciousAtkPlayer record) { }
}

/// <summary>Per-member data of one function type.</summary>
public class HB912_tagGCTeamMemFuncDataList : GameNetPackBasic
{
    [BYTE] public byte TeamMemFuncType, MemCount;
    [Many(nameof(MemCount))] public tagMemFuncData[] MemFuncDataList;

    public class tagMemFuncData
    {
        [DWORD] public uint PlayerID;
        [WORD] public ushort DataLen;
        [Chars(nameof(DataLen))] public string MemFuncData;
    }
}

public class DTCB912_tagGCTeamMemFuncDataList : DtcBasic<HB912_tagGCTeamMemFuncDataList>
{
    public override void Done(HB912_tagGCTeamMemFuncDataList record) { if (record.TeamMemFuncType == 0) ModelCenter.Instance.GetModel<PlayerMainDate>().IsSend = true; }
}

/// <summary>Asks for the clock of the world; it comes as a refresh of the hero.</summary>
[Wrapped(0x03FE)] public class CA102_tagCMWorldTick : GameNetPackBasic;

/// <summary>Experience rate parts.</summary>
public class HA104_tagMCPlayerExpRate : GameNetPackBasic
{
    [DWORD] public uint SysExpRate, VipExpRate, CaromExpRate, FightExpRate, ActionExpRate, WorldAverageExpRate, GameEventExpRate, WeiClientExpRate;
    [DWORD] public uint NobleExpRate, CommMapExpRate;
}

public class DTCA104_tagMCPlayerExpRate : DtcBasic;

/// <summary>Order to walk the hero to an NPC or to a map position.</summary>
public class HB106_tagMCNotifyPlayerMove : GameNetPackBasic
{
    [DWORD] public uint PosX, PosY, NPCID;
}

public class DTCB106_tagMCNotifyPlayerMove : DtcBasic<HB106_tagMCNotifyPlayerMove>
{
    [StandIn("player")] public override void Done(HB106_tagMCNotifyPlayerMove record) { }
}

/// <summary>Spend reiki-root points on root attributes.</summary>
[Wrapped(0x03FE)]
public class CB206_tagCMAddPoint : GameNetPackBasic
{
    [BYTE] public byte PointAttrIDCount;
    [BYTE(nameof(PointAttrIDCount))] public byte[] PointAttrIDList;
    [DWORD(nameof(PointAttrIDCount))] public uint[] PointValueList;
}

/// <summary>Reset the reiki-root points.</summary>
[Wrapped(0x03FE)] public class CB207_tagCMResetAttrPoint : GameNetPackBasic;
