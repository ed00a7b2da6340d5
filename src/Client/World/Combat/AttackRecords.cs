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

    public override void Done(H0602_tagObjBaseAttack blow)
    {
        if (GAMgr.Instance.GetBySID(blow.AttackerID) is not GActorNpcFight attacker)
        {
            DebugEx.LogFormat("DTC0602_tagObjBaseAttack => 发动攻击者为空: {0}", blow.AttackerID);
            return;
        }
        if (GAMgr.Instance.GetBySID(blow.ObjID) is not { } target)
        {
            DebugEx.LogFormat("DTC0602_tagObjBaseAttack => 被攻击者为空: {0}", blow.ObjID);
            return;
        }
        (target.ActorInfo.SyncServerHp, target.ActorInfo.SyncServerHpEx) = (blow.RemainHP, blow.RemainHPEx);
        attacker.Forward = attacker.destForward = MathUtility.ForwardXZ(target.Pos, attacker.Pos);
        if (target is GA_Hero hero)
        {
            HeroControl.Instance.OnAttacked(hero, attacker);
            if (DTC0614_tagUseSkillPos.ShouldFightBack(blow.Value, blow.RemainHP)) FightBack(hero, attacker);
        }
        PlayAttack(attacker, target, blow);
    }

    static void FightBack(GA_Hero hero, GActorNpcFight attacker)
    {
        bool auto = hero.aiHandler.IsAuto();
        if (!(auto ? hero.SelectTarget is not GActorNpcFight { NpcConfig.IsBoss: > 1 } : HeroControl.CanDefend(hero))) return;
        if (attacker is not GA_Pet) hero.SelectTarget = attacker;
        if (!auto) HeroControl.Instance.Defend(hero, attacker);
    }

    static void PlayAttack(GActorNpcFight attacker, GActor target, H0602_tagObjBaseAttack blow)
    {
        var skill = attacker.SkillMgr.Get(BaseAttack)!;
        skill.ClearServerHurtList();
        skill.hurtServerList.Add(new()
        {
            ObjType = blow.ObjType, ObjID = blow.ObjID, clientInstID = target.ClientInstID, AttackType = blow.AttackType,
            HurtHP = blow.Value, CurHP = blow.RemainHP, RealHurtHP = blow.Value, CurHPEx = blow.RemainHPEx,
        });
        attacker.SkillMgr.CastSkill(blow.AttackerID, BaseAttack, true);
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
    public override void Done(H0610_tagNPCUseSkill use)
    {
        if (GAMgr.Instance.GetBySID(use.ObjID) is not GActorFight actor || actor.SkillMgr.Get(use.SkillID)?.skillInfo.config is not { } row) return;
        if (row.EffectName != 0) SFXPlayUtility.Instance.PlayEffectAsync(row.EffectName, actor, 1);
        actor.NextAction = row.Skillactmark;
    }
}
