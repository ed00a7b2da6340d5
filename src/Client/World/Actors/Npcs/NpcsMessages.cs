public class HB404_tagMCNPCSkillWarn : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID, SkillID;
    [WORD] public ushort WarnTime, RemainTime;
    [BYTE] public byte WarnPosCnt;
    [Many(nameof(WarnPosCnt))] public tagMCNPCSkillWarnPos[] WarnPosList;

    public class tagMCNPCSkillWarnPos
    {
        [WORD] public ushort PosX, PosY;
    }
}

public class DTCB404_tagMCNPCSkillWarn : DtcBasic<HB404_tagMCNPCSkillWarn>
{
    [StandIn("npcs")] public override void Done(HB404_tagMCNPCSkillWarn record) { }
}

[Wrapped(0x03FE)]
public class CB40E_tagCMRoleLostHP : GameNetPackBasic
{
    [DWORD] public uint LostHP;
}

/// <summary>The hero touched an NPC that dies on touch.</summary>
[Wrapped(0x03FE)]
public class CA224_tagCMTouchNPC : GameNetPackBasic
{
    [DWORD] public uint ObjID;
}
