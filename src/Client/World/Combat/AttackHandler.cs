using Vexal.UI;

/// <summary>Kind of a hit. It decides how the damage number looks.</summary>
public enum HurtAttackType : byte
{
    Normal = 1, Recovery, BounceHurt, Bleed, Parry, DoubleHit, SuperHit, LuckyHit, Miss, Immune, Suppress, ZhanSha, MorvaneAtk, FinalKill,
    DeadlyHit, ThumpHit, Yinji, Burning,
}

/// <summary>Applies a single hit to a target: effects, reaction, health and death.</summary>
public static partial class AttackHandler
{
    /// <summary>Result of one use of a skill for one target.</summary>
    public struct HurtObjs
    {
        public byte ObjType;
        /// <summary>The target's server id and client id.</summary>
        public uint ObjID, clientInstID;
        public byte AttackType;
        /// <summary>Damage of the whole use. Each hit of the animation shows a share of it.</summary>
        public uint HurtHP;
        public ulong CurHP;
        /// <summary>Health that the target really loses.</summary>
        public uint RealHurtHP;
        public uint CurHPEx;
    }

    /// <summary>Raised with the server ids of attacker and target, the kind of hit, and the damage.</summary>
    public static event Action<uint, uint, byte, uint>? OnAttackTarget;

    static TreasureSkillModel? m_tsModel;
    public static TreasureSkillModel TsSkillModel => m_tsModel ??= TreasureSkillModel.Instance;

    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsPrologue => !PreFightMission.Instance.IsFinished();

    /// <param name="hurtValue">The number to show. The target loses <paramref name="realHurtValue"/>.</param>
    /// <param name="canDie">True if the server has declared the target dead, so that this hit kills it.</param>
    public static void HandlerAttackTarget(GActorFight attacker, GActorFight? target, int hurtValue, int realHurtValue, byte attackType,
        int skillID, int soConfigID, SoConfigBase? soConfig, bool canDie)
    {
        if (target is null) return;
        var (kind, info, skill) = ((HurtAttackType)attackType, target.ActorInfo, attacker.SkillMgr.Get(skillID));
        bool isDamaging = soConfig is not { floodPercent: 0 };
        ulong healthBefore = info.RealHp;
        PlayHitEffect(attacker, target, skill, soConfig, kind, isDamaging);
        if (isDamaging && target.CanAtkedRotate() && MathUtility.ForwardXZ(attacker.Pos, target.Pos) is var towards && towards != default)
            target.Forward = target.destForward = towards;
        if (!canDie && kind is not (HurtAttackType.Recovery or HurtAttackType.Miss))
            PlayHitReaction(attacker, target, skill, soConfig, kind, isDamaging);
        bool showsNumber = hurtValue != 0 || kind is HurtAttackType.Miss or HurtAttackType.Immune;
        ApplyDamage(attacker, target, ref hurtValue, realHurtValue);
        if (showsNumber) GAStaticDefine.PopHp(attacker, target, attackType, hurtValue);
        if (healthBefore != 0 && info.RealHp == 0) target.KillerPos = attacker.Pos;
        if (canDie && (info.serverDie || info.RealHp == 0)) target.Die(attacker.ServerInstID, soConfig?.deadFlyId ?? 0, attackType);
        if (info.serverDie && isDamaging) HideOverheadInfo(target);
        Signals.RaiseEach(OnAttackTarget, attacker.ServerInstID, target.ServerInstID, attackType, (uint)Math.Max(0, hurtValue));
    }

    static void HideOverheadInfo(GActorFight dead)
    {
        dead.ReleaseLifeBar();
        if (dead.ActorType != GameObjType.gotPlayer) dead.ReleaseName();
    }

    /// <summary>Plays the hit effect and its sound. Some statuses of the caster have a hit effect of their own.</summary>
    static void PlayHitEffect(GActorFight attacker, GActorFight target, Skill? skill, SoConfigBase? hit, HurtAttackType kind, bool isDamaging)
    {
        var place = (target.MP_Hit ?? target.Root)?.Position ?? target.Pos;
        if (GetStatusHitEffect(skill) is not -1 and int statusEffect)
        {
            InstanceResourcesLoader.LoadEffectAsync(statusEffect, (loaded, _) => { if (loaded) PlayFacingCamera(statusEffect, place); });
            if (target.ActorType == GameObjType.gotNPC) target.PlayHurtAudio(attacker);
            return;
        }
        if (attacker != Data.hero && (attacker.ActorInfo.ownerSID == 0 || attacker.ActorInfo.ownerSID != Data.PlayerId)) return;
        if (isDamaging && kind is not (HurtAttackType.Recovery or HurtAttackType.Miss)) target.DoFlashWhite();
        if (hit is not { hitEffectId: not 0 }) return;
        SFXPlayUtility.Instance.PlayBattleEffect(hit.hitEffectId, place, Vector3.UnitZ, 1);
        if (target is GA_NpcClientFightNorm { hitSoundId: > 0 } norm) target.PlaySkillAudio(norm.hitSoundId);
        else if (target.ActorType == GameObjType.gotNPC) target.PlayHurtAudio(attacker);
    }

    static int GetStatusHitEffect(Skill? skill)
    {
        if (skill is not { cacheBuffList: { Count: > 0 } statuses }) return -1;
        foreach (var (status, effect) in GeneralDefine.BuffToHitEffect) if (statuses.Contains(status)) return effect;
        return -1;
    }

    static void PlayFacingCamera(int effect, Vector3 place)
    {
        if (SFXPlayUtility.Instance.PlayBattleEffect(effect, place, Vector3.UnitZ, 1) is { } played
            && CameraController.Instance.IfAlive() is { } camera)
            played.At.Rotation = camera.At.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Chance.Int(0, 360) * MathF.PI / 180);
    }

    const int PushDistanceEffect = 4015;

    static void PlayHitReaction(GActorFight attacker, GActorFight target, Skill? skill, SoConfigBase? hit, HurtAttackType kind, bool isDamaging)
    {
        if (isDamaging && skill is { skillInfo: { soFile: not null } or { HasHitEvent: false } } && IsInterruptible(target)
            && CheckHitEffect(attacker, target, skill.id))
            switch (hit?.hitType ?? E_HitType.Hurt)
            {
                case E_HitType.Hurt: target.Hurt(); break;
                case E_HitType.HitDown: target.HurtDown(); break;
            }
        if (hit is null || !CheckPull(attacker, target, hit.bodyControlId)) return;
        float extraDistance = skill?.skillInfo.effectValue.TryGetValue(PushDistanceEffect, out var more) == true ? more.value1 * 0.5f : 0;
        target.StartBeatBack(attacker.ServerInstID, hit.bodyControlId, MathUtility.ForwardXZ(target.Pos, attacker.Pos), kind, extraDistance);
    }

    /// <summary>False while the target uses a skill that hits can't interrupt.</summary>
    static bool IsInterruptible(GActorFight target) =>
        target.SkillMgr.CurCastSkill is not { SkillCompelete: false, skillInfo.soFile: { interrupt: false } };

    /// <summary>
    /// Values from the tables: NPCs that never react to hits, the boss of the prologue with its skill, and attacks that make any player flinch.
    /// </summary>
    const int PropNpc = 19, NoHurtFeedback = 2, PrologueBossSkill = 10027, PrologueBossId = 1007, StrongHitEffect = 2100, StrongFeedback = 3;

    /// <summary>True if the hit makes the target flinch.</summary>
    public static bool CheckHitEffect(GActorFight attacker, GActorFight target, int skillID)
    {
        if (PreFightMission.faBaoSkillShow && target.ActorType == GameObjType.gotNPC) return false;
        if (target.ActorInfo.RealHp == 0 || attacker is GA_Pet || target is GA_NpcFightSgzcZZ) return false;
        if (target is GActorNpcFight npc) return npc.NpcConfig is not ({ NPCType: PropNpc } or { hurtFeedback: NoHurtFeedback }) && npc.CanHurted();
        if (target is not GActorPlayerBase player) return true;
        return player.CanHurted() && attacker is not GActorPlayerBase && !IgnoresHit(player, attacker, skillID);
    }

    /// <summary>Weak monsters never make a player flinch. Strong ones don't either during some of the player's actions.</summary>
    static bool IgnoresHit(GActorPlayerBase player, GActorFight attacker, int skillID)
    {
        if (attacker is not GActorNpcFight npc || IsPrologue && skillID != PrologueBossSkill && npc.NpcConfig?.NPCID == PrologueBossId) return false;
        if (attacker.SkillMgr.Get(skillID) is not { } skill || skill.skillInfo.effectValue.ContainsKey(StrongHitEffect)) return false;
        if (npc.NpcConfig is not { AtkFeedback: >= StrongFeedback }) return true;
        bool isBusy = !player.IsIdle() && !player.IsRun() && !player.IsHurt();
        return isBusy && (player.SkillMgr.CurCastSkill is not { SkillCompelete: false } cast
            || player.CanSkillInterrupt(cast.id) && player.NextAction != cast.skillInfo.config?.Skillactmark);
    }

    /// <summary>True if the hit pushes or pulls the target.</summary>
    public static bool CheckPull(GActorFight attacker, GActorFight? target, int bodyControlID)
    {
        if (target is null or GA_NpcFightSgzcZZ || PreFightMission.faBaoSkillShow && target.ActorType == GameObjType.gotNPC) return false;
        if (attacker is GA_Pet or GA_NpcSummonFight || bodyControlID == -1 || target.ActorInfo.RealHp == 0) return false;
        if (ScriptableObjectLoader.LoadSoBodyControl(bodyControlID) is not { duration: not 0 } push) return false;
        if (target.ActorType == GameObjType.gotNPC) return target.CanPushedBack();
        if (target.ActorType != GameObjType.gotPlayer) return true;
        return attacker.ActorType switch
        {
            GameObjType.gotPlayer => push.useForPlayer && target.CanPushedBack(),
            GameObjType.gotNPC when attacker is GActorNpcFight npc => IsPrologue && npc.NpcConfig?.NPCID == PrologueBossId
                || npc.NpcConfig is { AtkFeedback: >= StrongFeedback } && target.CanPushedBack(),
            GameObjType.gotNPC => false,
            _ => true,
        };
    }

    /// <summary>True if a skill for this kind of target can be used on this actor.</summary>
    public static bool CanAttack(E_SkillCastTarget castTarget, GActorFight? caster, GActorFight? target)
    {
        if (caster is not { ActorInfo.serverDie: false } || target is null) return false;
        return castTarget switch
        {
            E_SkillCastTarget.None => false,
            E_SkillCastTarget.Self or E_SkillCastTarget.SelfAndFriend => target == caster,
            E_SkillCastTarget.TeamMate => target.ActorInfo.teamID == caster.ActorInfo.teamID,
            E_SkillCastTarget.CanAttacked => target.CanAtked(),
            E_SkillCastTarget.PlayerDeadBody => target is GActorPlayerBase { ActorInfo.serverDie: true },
            E_SkillCastTarget.UnDeadPlayer => target is GActorPlayerBase { ActorInfo.serverDie: false },
            E_SkillCastTarget.CanAttackedMonster => target is GA_NpcFightNorm && target.CanAtked(),
            E_SkillCastTarget.CanAttackedPlayer => target is GActorPlayerBase && target.CanAtked(),
            E_SkillCastTarget.PetToOwner => caster is GA_Pet && target.ActorInfo.ownerSID == caster.ServerInstID,
            E_SkillCastTarget.SummonToOwner => caster is GA_NpcSummonFight && target.ActorInfo.ownerSID == caster.ServerInstID,
            E_SkillCastTarget.Monster => target is GActorNpcFight { NpcConfig.IsBoss: < 2 },
            E_SkillCastTarget.FriendNpc => target is GActorNpcFight { ActorInfo.faction: not 0 } friend
                && friend.ActorInfo.faction == Data.baseData.faction,
            _ => true,
        };
    }
}

/// <summary>Possible targets of a skill. A skill's target is its Tag divided by ten.</summary>
public enum E_SkillCastTarget
{
    None, Self, TeamMate, Friend, CanAttacked, SelfAndFriend, PlayerDeadBody, UnDeadPlayer, CanAttackedMonster, CanAttackedPlayer, All,
    PetToOwner, SummonToOwner, Monster, FriendNpc,
}
