using Vexal.UI;

public class HA402_tagGCFamilyBossFBInfo : GameNetPackBasic
{
    [DWORD] public uint IsOpen;
    [BYTE] public byte OpenCnt;
}

public class DTCA402_tagGCFamilyBossFBInfo : DtcBasic<HA402_tagGCFamilyBossFBInfo>
{
    public override void Done(HA402_tagGCFamilyBossFBInfo record) => PlayerDatas.Instance.fairyData.OnRefreshFairy(record);
}

/// <summary>The applicant (0 = all applicants) and 1 to accept, 0 to refuse.</summary>
[Wrapped(0x1801)]
public class CA403_tagCGJoinFamilyReply : GameNetPackBasic
{
    [DWORD] public uint TagPlayerID;
    [BYTE] public byte IsOK;
}

/// <summary>A family boss's damage list.</summary>
public class HA715_tagMCFamilyBossHurtList : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
    [BYTE] public byte HurtType, IsSort;
    [WORD] public ushort HurtCount;
    [Many(nameof(HurtCount))] public tagHurt[] HurtList;

    public class tagHurt
    {
        [DWORD] public uint FamilyID, HurtID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string HurtName;
        [DWORD] public uint HurtValue, HurtValueEx, InitTick;
    }
}

public class DTCA715_tagMCFamilyBossHurtList : DtcBasic;

public class HAC10_tagGCAllFamilyBossHurtInfoList : GameNetPackBasic
{
    [BYTE] public byte NPCCount;
    [Many(nameof(NPCCount))] public tagGCFamilyBossHurtInfo[] NPCHurtInfo;

    public class tagGCFamilyBossHurtInfo
    {
        [DWORD] public uint NPCID, CurHP, CurHPEx, MaxHP, MaxHPEx, FamilyID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string FamilyName;
    }
}

public class DTCAC10_tagGCAllFamilyBossHurtInfoList : DtcBasic;

/// <summary>A list of guild actions of one type.</summary>
public class HA403_tagGCFamilyActionInfo : GameNetPackBasic
{
    [DWORD] public uint FamilyID;
    [BYTE] public byte ActionType;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagFamilyAction[] FamilyActionList;

    public class tagFamilyAction
    {
        [DWORD] public uint Time;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [DWORD] public uint Value1, Value2, Value3, Value4, Value5, Value6;
        [WORD] public ushort UseDataLen;
        [Chars(nameof(UseDataLen))] public string UseData;
    }
}

public class DTCA403_tagGCFamilyActionInfo : DtcBasic;

[Wrapped(0x1801)] public class CA402_tagCGViewFamilyRequestInfo : GameNetPackBasic;

[Wrapped(0x1801)]
public class CA405_tagCGOpenFamilyBossFB : GameNetPackBasic
{
    [DWORD] public uint MapID;
}
