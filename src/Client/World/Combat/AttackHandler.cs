/// <summary>How somebody was hit.</summary>
public enum HurtAttackType : byte
{
    Normal = 1, Recovery, BounceHurt, Bleed, Parry, DoubleHit, SuperHit, LuckyHit, Miss, Immune, Suppress, ZhanSha, MorvaneAtk, FinalKill,
    DeadlyHit, ThumpHit, Yinji, Burning,
}

/// <summary>One blow on one target, as it is seen.</summary>
public static partial class AttackHandler
{
    /// <summary>What one use of a skill does to one target.</summary>
    public struct HurtObjs
    {
        public byte ObjType;
        /// <summary>The target's number on the server, and here.</summary>
        public uint ObjID, clientInstID;
        public byte AttackType;
        public uint HurtHP;
        public ulong CurHP;
        /// <summary>What its life bar loses.</summary>
        public uint RealHurtHP;
        public uint CurHPEx;
    }

    /// <summary>Who hit whom, how and how hard.</summary>
    public static event Action<uint, uint, byte, uint>? OnAttackTarget;

    /// <param name="hurtValue">The number to show; the life bar loses <paramref name="realHurtValue"/>.</param>
    /// <param name="canDie">The server has said that he is dead: this blow is the last.</param>
    public static void HandlerAttackTarget(GActorFight attacker, GActorFight target, int hurtValue, int realHurtValue, byte attackType,
        int skillID, int soConfigID, SoConfigBase? soConfig, bool canDie)
    {
        bool strikes = (HurtAttackType)attackType is not (HurtAttackType.Recovery or HurtAttackType.Miss);
        var data = PlayerDatas.Instance;
        if (strikes && (attacker == data.hero || attacker.ActorInfo.ownerSID == data.PlayerId)) target.DoFlashWhite();
        if (strikes && !canDie && CheckHitEffect(attacker, target, skillID)) target.Hurt();
        target.ActorInfo.ReduceHp((uint)Math.Max(0, realHurtValue));
        if (target == data.hero)
        {
            data.FightRefreshPlayerHp((uint)target.ActorInfo.RealHp);
            data.hero.SelectTarget ??= attacker;
        }
        if (hurtValue != 0 || (HurtAttackType)attackType == HurtAttackType.Miss) GAStaticDefine.PopHp(attacker, target, attackType, hurtValue);
        if (canDie) target.Die(attacker.ServerInstID, 0, attackType);
        Signals.RaiseEach(OnAttackTarget, attacker.ServerInstID, target.ServerInstID, attackType, (uint)hurtValue);
    }

    /// <summary>The target flinches.</summary>
    public static bool CheckHitEffect(GActorFight attacker, GActorFight target, int skillID) =>
        target.ActorInfo.RealHp > 0 && attacker is not GA_Pet && !(attacker is GActorPlayerBase && target is GActorPlayerBase) && target.CanHurted();

    /// <summary>The target is thrown back or drawn near.</summary>
    public static bool CheckPull(GActorFight attacker, GActorFight target, int bodyControlID) =>
        target.ActorInfo.RealHp > 0 && attacker is not (GA_Pet or GA_NpcSummonFight) && target.CanPushedBack();

    /// <summary>For fights that this client plays alone.</summary>
    public static void CalculateDamage(GActorFight attacker, GActorFight target, Skill skill, int hitTime, out uint hurtValue, out byte attackType)
    {
        var own = PlayerDatas.Instance.extersion;
        int attack = Chance.Int(own.MINATK, Math.Max(own.MINATK, own.MAXATK) + 1), defence = (target as GActorNpcFight)?.NpcConfig?.Def ?? 0;
        (hurtValue, attackType) = ((uint)Math.Max(1, attack - defence), (byte)HurtAttackType.Normal);
    }
}
