using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

// Applies one entry of the hurt list to its target.
public partial class DTC0614_tagUseSkillPos
{
    /// <summary>
    /// Shares of the hero's maximum health. He fights back after a single hit above the first, and after any hit once he has lost more than the
    /// second.
    /// </summary>
    const float HardHitShare = 0.1f, HeavyLossShare = 0.2f;
    const string KillEffects = "KillEffects";
    const int KillEffectRenderQueue = 2500;

    /// <param name="acts">True if the caster plays an animation for the skill.</param>
    static void Hit(H0614_tagUseSkillPos cast, GActorFight caster, Skill skill, Hurt hurt, bool acts)
    {
        if (GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(hurt.ObjID)) is not GActorFight target) return;
        if ((HurtAttackType)hurt.AttackType == HurtAttackType.FinalKill) PlayKillEffect(target, acts);
        RecordFight(caster, target, acts);
        CheckFanJi(caster, hurt, target);
        bool waits = skill.HasPendingHits;
        if (waits) StoreHurt(skill, hurt, target, acts);
        (target.ActorInfo.SyncServerHp, target.ActorInfo.SyncServerHpEx) = (hurt.CurHP, hurt.CurHPEx);
        if (!waits) Show(cast, caster, hurt, target, acts);
    }

    static void StoreHurt(Skill skill, Hurt hurt, GActorFight target, bool acts) => skill.hurtServerList.Add(new()
    {
        ObjType = hurt.ObjType, ObjID = hurt.ObjID, clientInstID = target.ClientInstID, AttackType = hurt.AttackType,
        HurtHP = hurt.HurtHP, CurHP = hurt.CurHP, CurHPEx = hurt.CurHPEx,
        RealHurtHP = acts ? GetLostHealth(target.ActorInfo.RealHp, hurt.CurHP + (ulong)hurt.CurHPEx * GActorInfo.FullHp) : 0,
    });

    /// <summary>Returns 0 if the target was healed meanwhile and has more health than before.</summary>
    static uint GetLostHealth(ulong before, ulong left) => before > left ? (uint)Math.Min(uint.MaxValue, before - left) : 0;

    static void PlayKillEffect(GActorFight target, bool acts)
    {
        if (FuncConfigConfig.Get(KillEffects) is not { } row) return;
        if (Numbers.TryRead(row.Numerical1, out int effect))
        {
            if (acts) SFXPlayUtility.Instance.PlayBattleEffect(effect, target.Root, 1);
            else SFXPlayUtility.Instance.PlayBattleEffect(effect, target.Pos, Vector3.UnitZ, 1);
        }
        if (Numbers.TryRead(row.Numerical2, out int flourish) && flourish != 0)
            EffectMgr.Instance.PlayUIEffect(flourish, KillEffectRenderQueue, Vexal.UI.WindowCenter.Instance.uiRoot.normalCanvas?.At, false);
    }

    /// <summary>Players who fight with the hero are always drawn, however many are in view.</summary>
    static void RecordFight(GActorFight caster, GActorFight target, bool acts)
    {
        var actors = GAMgr.Instance;
        if (target is GA_Hero hero)
        {
            bool first = actors.otherPlayerAtkHeroDict.TryAdd(caster.ServerInstID, 0);
            actors.otherPlayerAtkHeroDict[caster.ServerInstID] = Clocks.Real;
            if (first && acts) GA_Hero.CallOnStartBeAttacked(caster.ServerInstID);
            if (!caster.ShowOrHide) actors.OnPlayerSyncCountChange();
            if (caster is not GA_Player) return;
            if (acts && Data.extersion.bossState == 1 && hero.SelectTarget is null or GActorNpcFight) hero.LockTarget = hero.SelectTarget = caster;
            if (hero.MovingState != E_MovingState.Ride) return;
            DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
            hero.SwitchHorse(0);
        }
        else if (caster is GA_Hero striker)
        {
            actors.atkOtherPlayerDict[target.ServerInstID] = Clocks.Real;
            if (!target.ShowOrHide) actors.OnPlayerSyncCountChange();
            if (Data.extersion.bossState == 1 && target is GA_NpcFightBoss { NpcConfig: { } boss }) striker.atkBossID = (uint)boss.NPCID;
        }
    }

    /// <summary>The hero attacks a caster who hits him hard, unless he is busy or fights a boss.</summary>
    static void CheckFanJi(GActorFight caster, Hurt hurt, GActorFight target)
    {
        if (hurt.ObjID != Data.PlayerId || Data.hero is not { } hero || CrossServerUtility.IsCrossServerOneVsOne()) return;
        HeroControl.Instance.OnAttacked(hero, caster);
        if (hero.LockTarget is GA_Player && Data.extersion.bossState == 0) return;
        bool auto = hero.aiHandler.IsAuto();
        bool wants = ShouldFightBack(hurt.HurtHP, hurt.CurHP) && CanFightBack(caster)
            && (auto ? hero.SelectTarget is not GActorNpcFight { NpcConfig.IsBoss: >= 2 } : HeroControl.CanDefend(hero));
        if (!wants || hero.LockTarget is GActorPlayerBase rival && rival.CanAtked() && auto) return;
        hero.SelectTarget = hero.LockTarget = caster;
        if (!auto) HeroControl.Instance.Defend(hero, caster);
    }

    /// <summary>True after one hard hit. After a heavy loss of health it is true for any hit, if the player has left the hero alone.</summary>
    internal static bool ShouldFightBack(uint damage, uint healthLeft)
    {
        float full = Data.extersion.MaxHP;
        if (full <= 0) return false;
        return damage / full > HardHitShare || healthLeft / full < 1 - HeavyLossShare && HeroControl.Instance.IsUnattended;
    }

    static bool CanFightBack(GActorFight caster) => caster.ActorType == GameObjType.gotNPC
        || caster.ActorType == GameObjType.gotPlayer && (MapConfig.Get(Data.baseData.MapID)?.Camp != 5 || Data.baseData.AttackMode != 0);

    static void Show(H0614_tagUseSkillPos cast, GActorFight caster, Hurt hurt, GActorFight target, bool acts)
    {
        var kind = (HurtAttackType)hurt.AttackType;
        bool heals = kind == HurtAttackType.Recovery;
        if (hurt.HurtHP != 0 || kind is HurtAttackType.Miss or HurtAttackType.Immune or HurtAttackType.Suppress)
            GAStaticDefine.PopHp(caster, target, hurt.AttackType, (int)hurt.HurtHP);
        if (acts && !heals && (caster is GA_Hero || caster.ActorInfo.ownerSID != 0 && caster.ActorInfo.ownerSID == Data.PlayerId))
            target.DoFlashWhite();
        // Both parts of the health must be 0, because a strong monster may have health only in the high part. Players die by a record of their
        // own.
        if (hurt is { CurHP: 0, CurHPEx: 0 } && target is not GActorPlayerBase)
        {
            target.ActorInfo.ResetHp(0, 0, -1, -1);
            target.Die(cast.ObjID, 0, hurt.AttackType);
            return;
        }
        if (!acts || !heals) React(caster, target, cast.SkillID);
        if (hurt.HurtHP == 0) return;
        if (hurt.ObjID == Data.PlayerId) Data.ShowHeroHp(hurt.CurHP);
        else if (heals) target.ActorInfo.IncreaseHp(hurt.HurtHP);
        else target.ActorInfo.ReduceHp(hurt.HurtHP);
    }

    internal static void React(GActorFight caster, GActorFight target, int skillId)
    {
        if (AttackHandler.CheckHitEffect(caster, target, skillId)) target.Hurt();
        if (AttackHandler.CheckPull(caster, target, 0))
            target.StartBeatBack(caster.ServerInstID, 0, MathUtility.ForwardXZ(target.Pos, caster.Pos), HurtAttackType.Normal, 0);
    }
}
