using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

// Applies one entry of the hurt list to its target.
public partial class DTC0614_tagUseSkillPos
{
    const string KillEffects = "KillEffects";
    const int KillEffectRenderQueue = 2500;

    /// <param name="hasAnimation">True if the caster plays an animation for the skill.</param>
    static void ApplyHurt(H0614_tagUseSkillPos cast, GActorFight caster, Skill skill, Hurt hurt, bool hasAnimation)
    {
        if (GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(hurt.ObjID)) is not GActorFight target) return;
        if ((HurtAttackType)hurt.AttackType == HurtAttackType.FinalKill) PlayKillEffect(target, hasAnimation);
        RecordFight(caster, target, hasAnimation);
        CheckFanJi(caster, hurt);
        bool isDelayed = skill.HasPendingHits;
        if (isDelayed) StoreHurt(skill, hurt, target, hasAnimation);
        (target.ActorInfo.SyncServerHp, target.ActorInfo.SyncServerHpEx) = (hurt.CurHP, hurt.CurHPEx);
        if (!isDelayed) ShowHurt(cast, caster, hurt, target, hasAnimation);
    }

    static void StoreHurt(Skill skill, Hurt hurt, GActorFight target, bool hasAnimation) => skill.hurtServerList.Add(new()
    {
        ObjType = hurt.ObjType, ObjID = hurt.ObjID, clientInstID = target.ClientInstID, AttackType = hurt.AttackType,
        HurtHP = hurt.HurtHP, CurHP = hurt.CurHP, CurHPEx = hurt.CurHPEx,
        RealHurtHP = hasAnimation ? GetLostHealth(target.ActorInfo.RealHp, hurt.CurHP + (ulong)hurt.CurHPEx * GActorInfo.FullHp) : 0,
    });

    /// <summary>Returns 0 if the target was healed meanwhile and has more health than before.</summary>
    static uint GetLostHealth(ulong before, ulong left) => before > left ? (uint)Math.Min(uint.MaxValue, before - left) : 0;

    static void PlayKillEffect(GActorFight target, bool hasAnimation)
    {
        if (FuncConfigConfig.Get(KillEffects) is not { } row) return;
        if (Numbers.TryRead(row.Numerical1, out int effect))
        {
            if (hasAnimation) SFXPlayUtility.Instance.PlayBattleEffect(effect, target.Root, 1);
            else SFXPlayUtility.Instance.PlayBattleEffect(effect, target.Pos, Vector3.UnitZ, 1);
        }
        if (Numbers.TryRead(row.Numerical2, out int uiEffect) && uiEffect != 0)
            EffectMgr.Instance.PlayUIEffect(uiEffect, KillEffectRenderQueue, Vexal.UI.WindowCenter.Instance.uiRoot.normalCanvas?.At, false);
    }

    /// <summary>Players who fight with the hero are always drawn, however many are in view.</summary>
    static void RecordFight(GActorFight caster, GActorFight target, bool hasAnimation)
    {
        var actors = GAMgr.Instance;
        if (target is GA_Hero hero)
        {
            bool isNewAttacker = actors.otherPlayerAtkHeroDict.TryAdd(caster.ServerInstID, 0);
            actors.otherPlayerAtkHeroDict[caster.ServerInstID] = Clocks.Real;
            if (isNewAttacker && hasAnimation) GA_Hero.CallOnStartBeAttacked(caster.ServerInstID);
            if (!caster.ShowOrHide) actors.OnPlayerSyncCountChange();
            if (caster is not GA_Player) return;
            if (hasAnimation && Data.extersion.bossState == 1 && hero.SelectTarget is null or GActorNpcFight)
                hero.LockTarget = hero.SelectTarget = caster;
            if (hero.MovingState != E_MovingState.Ride) return;
            DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
            hero.SwitchHorse(0);
        }
        else if (caster is GA_Hero attacker)
        {
            actors.atkOtherPlayerDict[target.ServerInstID] = Clocks.Real;
            if (!target.ShowOrHide) actors.OnPlayerSyncCountChange();
            if (Data.extersion.bossState == 1 && target is GA_NpcFightBoss { NpcConfig: { } boss }) attacker.atkBossID = (uint)boss.NPCID;
        }
    }

    /// <summary>The hero fights back, unless he already fights a player.</summary>
    static void CheckFanJi(GActorFight caster, Hurt hurt)
    {
        if (hurt.ObjID != Data.PlayerId || Data.hero is not { } hero || CrossServerUtility.IsCrossServerOneVsOne()) return;
        bool hasRival = hero.LockTarget is GA_Player && Data.extersion.bossState == 0
            || hero.LockTarget is GActorPlayerBase rival && rival.CanAtked() && hero.aiHandler.IsAuto();
        if (HeroControl.Instance.OnAttacked(hero, caster, hasRival ? 0 : hurt.HurtHP)) hero.LockTarget = caster;
    }

    static void ShowHurt(H0614_tagUseSkillPos cast, GActorFight caster, Hurt hurt, GActorFight target, bool hasAnimation)
    {
        var kind = (HurtAttackType)hurt.AttackType;
        bool isHealing = kind == HurtAttackType.Recovery;
        if (hurt.HurtHP != 0 || kind is HurtAttackType.Miss or HurtAttackType.Immune or HurtAttackType.Suppress)
            GAStaticDefine.PopHp(caster, target, hurt.AttackType, (int)hurt.HurtHP);
        if (hasAnimation && !isHealing && (caster is GA_Hero || caster.ActorInfo.ownerSID != 0 && caster.ActorInfo.ownerSID == Data.PlayerId))
            target.DoFlashWhite();
        // Both parts of the health must be 0, because a strong monster may have health only in the high part. Players die by a record of their
        // own.
        if (hurt is { CurHP: 0, CurHPEx: 0 } && target is not GActorPlayerBase)
        {
            target.ActorInfo.ResetHp(0, 0, -1, -1);
            target.Die(cast.ObjID, 0, hurt.AttackType);
            return;
        }
        if (!hasAnimation || !isHealing) PlayReaction(caster, target, cast.SkillID);
        if (hurt.HurtHP == 0) return;
        if (hurt.ObjID == Data.PlayerId) Data.ShowHeroHp(hurt.CurHP);
        else if (isHealing) target.ActorInfo.IncreaseHp(hurt.HurtHP);
        else target.ActorInfo.ReduceHp(hurt.HurtHP);
    }

    internal static void PlayReaction(GActorFight caster, GActorFight target, int skillId)
    {
        if (AttackHandler.CheckHitEffect(caster, target, skillId)) target.Hurt();
        if (AttackHandler.CheckPull(caster, target, 0))
            target.StartBeatBack(caster.ServerInstID, 0, MathUtility.ForwardXZ(target.Pos, caster.Pos), HurtAttackType.Normal, 0);
    }
}
