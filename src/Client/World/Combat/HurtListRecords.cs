using Hurt = HB401_tagMCSkillHurtList.tagHurt;

/// <summary>The targets of a skill, with the health that each of them has left.</summary>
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

/// <summary>If the skill's animation has its own hits, the damage is stored until these; otherwise it is shown at once.</summary>
public class DTCB401_tagMCSkillHurtList : DtcBasic<HB401_tagMCSkillHurtList>
{
    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(HB401_tagMCSkillHurtList record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is not GActorFight caster || caster.SkillMgr.Get(record.SkillID) is not { } skill) return;
        var hurts = record.HurtList ?? [];
        if (hurts.Length > 0 && caster.SkillMgr.CurCastSkill is { } current && current.id != skill.id) skill.ClearServerHurtList();
        if (skill.skillInfo.config is { EffectName: > 0 } row && DTC0614_tagUseSkillPos.ShowsEffects(caster))
            SFXPlayUtility.Instance.PlayEffectAsync(row.EffectName, caster, 1);
        foreach (var hurt in hurts) ApplyHurt(caster, skill, hurt);
    }

    static void ApplyHurt(GActorFight caster, Skill skill, Hurt hurt)
    {
        if (GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(hurt.ObjID)) is not GActorFight target) return;
        if (hurt.ObjID == Data.PlayerId && Data.hero is { } hero) HeroControl.Instance.OnAttacked(hero, caster, hurt.HurtHP);
        ulong healthBefore = target.ActorInfo.RealHp;
        (target.ActorInfo.SyncServerHp, target.ActorInfo.SyncServerHpEx) = (hurt.CurHP, hurt.CurHPEx);
        // If the skill's animation is already over, it will show no more hits, so the damage is shown at once.
        if (skill.skillInfo.HasHitEvent && !skill.SkillCompelete) StoreHurt(skill, hurt, target, healthBefore);
        else ShowHurt(caster, skill, hurt, target);
    }

    static void StoreHurt(Skill skill, Hurt hurt, GActorFight target, ulong healthBefore)
    {
        if (skill.hurtServerList.Exists(one => one.ObjID == hurt.ObjID)) return;
        ulong left = hurt.CurHP + (ulong)hurt.CurHPEx * GActorInfo.FullHp;
        skill.hurtServerList.Add(new()
        {
            ObjType = hurt.ObjType, ObjID = hurt.ObjID, clientInstID = target.ClientInstID, AttackType = hurt.AttackType,
            HurtHP = hurt.HurtHP, CurHP = hurt.CurHP, RealHurtHP = healthBefore > left ? (uint)(healthBefore - left) : 0,
        });
    }

    static void ShowHurt(GActorFight caster, Skill skill, Hurt hurt, GActorFight target)
    {
        bool isHealing = (HurtAttackType)hurt.AttackType == HurtAttackType.Recovery;
        if (hurt.HurtHP != 0 || (HurtAttackType)hurt.AttackType == HurtAttackType.Miss)
            GAStaticDefine.PopHp(caster, target, hurt.AttackType, (int)hurt.HurtHP);
        if (!isHealing && caster is GA_Hero) target.DoFlashWhite();
        // Both parts of the health must be 0, because a strong monster may have health only in the high part.
        if (hurt is { CurHP: 0, CurHPEx: 0 })
        {
            target.ActorInfo.ResetHp(0, 0, -1, -1);
            target.Die(caster.ServerInstID, 0, hurt.AttackType);
            return;
        }
        DTC0614_tagUseSkillPos.PlayReaction(caster, target, skill.id);
        if (hurt.HurtHP == 0) return;
        if (target is GA_Hero) Data.ShowHeroHp(hurt.CurHP);
        else if (isHealing) target.ActorInfo.IncreaseHp(hurt.HurtHP);
        else target.ActorInfo.ReduceHp(hurt.HurtHP);
    }
}

/// <summary>The server has refused a skill of the hero.</summary>
public class HB403_tagMCAttackFail : GameNetPackBasic
{
    [DWORD] public uint SkillID;
    [BYTE] public byte Reason;
}

/// <summary>Cancels the skill on the client and shows its cooldown as over.</summary>
public class DTCB403_tagMCAttackFail : DtcBasic<HB403_tagMCAttackFail>
{
    const float Milliseconds = 0.001f;

    public override void Done(HB403_tagMCAttackFail record)
    {
        if (PlayerDatas.Instance.hero is not { } hero || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne
            || hero.SkillMgr.Get((int)record.SkillID) is not { } skill) return;
        skill.ClearServerHurtList();
        skill.StopWaiting();
        skill.DoPreparingFail(hero.ServerInstID);
        Skill.RaiseRefreshCD(skill.id, 0, (skill.skillInfo.config?.CoolDownTime ?? 0) * Milliseconds);
    }
}
