public class HB401_tagMCSkillHurtList : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType;
    [WORD] public ushort SkillID, PosX, PosY, HurtCount;
    [Many(nameof(HurtCount))] public tagHurt[] HurtList;
    [WORD] public ushort SkillElementID;

    public class tagHurt
    {
        [BYTE] public byte ObjType;
        [DWORD] public uint ObjID;
        [BYTE] public byte AttackType;
        [DWORD] public uint HurtHP, CurHP, CurHPEx;
    }
}

public class DTCB401_tagMCSkillHurtList : DtcBasic<HB401_tagMCSkillHurtList>
{
    [StandIn("actors")] public override void Done(HB401_tagMCSkillHurtList record) { }
}

/// <summary>The hero's selected target.</summary>
[Wrapped(0x03FE)]
public class CA202_tagCMSelectObj : GameNetPackBasic
{
    [BYTE] public byte isSelect, Type;
    [DWORD] public uint ID;
}
