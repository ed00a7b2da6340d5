public class H0602_tagObjBaseAttack : GameNetPackBasic
{
    [DWORD] public uint AttackerID;
    [BYTE] public byte AttackerObjType, BattleType;
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, AttackType;
    [DWORD] public uint Value, RemainHP, RemainHPEx;
}

/// <summary>A monster's common attack on one target.</summary>
public class DTC0602_tagObjBaseAttack : DtcBasic<H0602_tagObjBaseAttack>
{
    const int BaseAttack = 10016;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0602_tagObjBaseAttack record)
    {
        if (GAMgr.Instance.GetBySID(record.AttackerID) is not GActorNpcFight attacker)
        {
            DebugEx.LogFormat("DTC0602_tagObjBaseAttack => 发动攻击者为空: {0}", record.AttackerID);
            return;
        }
        if (GAMgr.Instance.GetBySID(record.ObjID) is not { } target)
        {
            DebugEx.LogFormat("DTC0602_tagObjBaseAttack => 被攻击者为空: {0}", record.ObjID);
            return;
        }
        (target.ActorInfo.SyncServerHp, target.ActorInfo.SyncServerHpEx) = (record.RemainHP, record.RemainHPEx);
        attacker.Forward = attacker.destForward = MathUtility.ForwardXZ(target.Pos, attacker.Pos);
        if (target is GA_Hero hero) HeroControl.Instance.OnAttacked(hero, attacker, record.Value);
        PlayAttack(attacker, target, record);
    }

    static void PlayAttack(GActorNpcFight attacker, GActor target, H0602_tagObjBaseAttack record)
    {
        var skill = attacker.SkillMgr.Get(BaseAttack)!;
        skill.ClearServerHurtList();
        skill.hurtServerList.Add(new()
        {
            ObjType = record.ObjType, ObjID = record.ObjID, clientInstID = target.ClientInstID, AttackType = record.AttackType,
            HurtHP = record.Value, CurHP = record.RemainHP, RealHurtHP = record.Value, CurHPEx = record.RemainHPEx,
        });
        attacker.SkillMgr.CastSkill(record.AttackerID, BaseAttack, true);
        if (skill.skillInfo.config is { } row) attacker.NextAction = row.Skillactmark;
        attacker.StartCantAtkedRotate();
    }
}

public class H0603_tagPlayerUseSkill : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [WORD] public ushort SkillID;
}

/// <summary>The client ignores this record, because <see cref="H0614_tagUseSkillPos"/> reports the same skill with its results.</summary>
public class DTC0603_tagPlayerUseSkill : DtcUnneeded<H0603_tagPlayerUseSkill>;

public class H0610_tagNPCUseSkill : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [WORD] public ushort SkillID;
}

/// <summary>A monster starts to use a skill.</summary>
public class DTC0610_tagNPCUseSkill : DtcBasic<H0610_tagNPCUseSkill>
{
    public override void Done(H0610_tagNPCUseSkill record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is not GActorFight actor || actor.SkillMgr.Get(record.SkillID)?.skillInfo.config is not { } row)
            return;
        if (row.EffectName != 0) SFXPlayUtility.Instance.PlayEffectAsync(row.EffectName, actor, 1);
        actor.NextAction = row.Skillactmark;
    }
}
