using Vexal.UI;

// Subtracts the damage of a hit from the target's health. The rules depend on the kind of fight.
public static partial class AttackHandler
{
    /// <summary>In the prologue the hero keeps at least this share of his health.</summary>
    const float PrologueMinHealthShare = 0.4f;
    /// <summary>In the prologue a boss keeps at least this health.</summary>
    const int PrologueMinBossHealth = 10;
    const int ImmortalAIType = 196;

    /// <param name="hurtValue">The damage; changed to the number that is shown.</param>
    static void ApplyDamage(GActorFight attacker, GActorFight target, ref int hurtValue, int realHurtValue)
    {
        if (hurtValue == 0) return;
        if (IsPrologue) { ApplyPrologueDamage(target, ref hurtValue); return; }
        if (FakeDemonJarDungeonStage.Current is { } jar)
        {
            if (attacker is GA_Hero) jar.AddHeroHurt(hurtValue);
            (target as GA_NpcClientFightNorm)?.StartCantAtkedRotate();
            return;
        }
        uint hurt = (uint)Math.Max(0, realHurtValue);
        if (attacker is GA_NpcClientFightNorm)
        {
            // Monsters that this client simulates never bring a target below half of its health.
            ulong left = target.ActorInfo.RealHp - Math.Min(hurt, target.ActorInfo.RealHp);
            if (left * 2 <= target.ActorInfo.RealMaxHp) hurtValue = 0; else target.ActorInfo.ReduceHp(hurt);
        }
        else if (target is GA_NpcClientFightNorm npc) DamageClientNpc(npc, hurt, ref hurtValue);
        else if (attacker is GA_PVPClientPlayer) DamageDuellingHero(target.ActorInfo, (uint)Math.Max(0, hurtValue));
        else target.ActorInfo.ReduceHp(hurt);
        if (target is not GA_Hero hero) return;
        Data.FightRefreshPlayerHp((uint)hero.ActorInfo.RealHp);
        if (ClientDungeonStageUtility.isClientDungeon && hero.ActorInfo.RealHp == 0) LoseDuel(hero);
        hero.SelectTarget ??= attacker;
    }

    static void ApplyPrologueDamage(GActorFight target, ref int hurtValue)
    {
        var info = target.ActorInfo;
        if (target is GA_Hero)
        {
            int health = (int)info.Hp, minHealth = (int)(Data.extersion.MaxHP * PrologueMinHealthShare);
            if (health <= minHealth) return;
            info.ReduceHp((uint)Math.Min(hurtValue, health - minHealth));
            Data.FightRefreshPlayerHp((uint)info.RealHp);
            return;
        }
        if (target is GA_NpcClientFightBoss && (long)info.RealHp - hurtValue < PrologueMinBossHealth)
            hurtValue = (int)Math.Max(0, (long)info.RealHp - PrologueMinBossHealth);
        info.ReduceHp((uint)Math.Max(0, hurtValue));
    }

    static void DamageClientNpc(GA_NpcClientFightNorm npc, uint hurt, ref int hurtValue)
    {
        npc.StartCantAtkedRotate();
        if (npc.NpcConfig is { AIType: ImmortalAIType }) return;
        var info = npc.ActorInfo;
        if (npc.lockHp <= 0) { info.ReduceHp(hurt); return; }
        ulong minHealth = (ulong)(npc.lockHp * info.RealMaxHp);
        if (info.Hp <= hurt) info.ResetHp((int)minHealth, -1, -1, -1);
        else if (info.Hp - hurt >= minHealth) info.ReduceHp(hurt);
        else
        {
            if (info.Hp > minHealth) info.ReduceHp((uint)(info.Hp - minHealth));
            hurtValue = 0;
        }
    }

    /// <summary>Damage by a status or a summoned helper of the hero to a monster that only this client knows.</summary>
    internal static void DamageClientMonster(GA_Hero hero, GActorFight monster, uint hurt, byte kind)
    {
        var info = monster.ActorInfo;
        if (hurt == 0 || info.serverDie) return;
        // In the solo demon jar all damage counts, because the boss never loses health.
        if (FakeDemonJarDungeonStage.Current is null) hurt = (uint)Math.Min(hurt, info.RealHp);
        info.SyncServerHp -= Math.Min(info.SyncServerHp, hurt);
        int shownHurt = (int)hurt;
        ApplyDamage(hero, monster, ref shownHurt, shownHurt);
        if (shownHurt != 0) GAStaticDefine.PopHp(hero, monster, kind, shownHurt);
        if (info.RealHp != 0) return;
        hero.Behaviour.Kill(monster);
        monster.Die(hero.ServerInstID, 0, kind);
    }

    /// <summary>
    /// The duel runs on this client, which reports each hit to the server. A hit that takes the hero's last health isn't reported, so that he
    /// doesn't die on the server.
    /// </summary>
    static void DamageDuellingHero(GActorInfo hero, uint shownHurt)
    {
        uint hurt = (uint)Math.Min(shownHurt, hero.RealHp);
        hero.SyncServerHp = hero.RealHp - hurt;
        hero.ReduceHp(hurt);
        if (hurt != 0 && hero.RealHp != 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = hurt });
    }

    static void LoseDuel(GA_Hero hero)
    {
        GA_PVPClientPlayer.Result(false);
        hero.Die();
        if (hero.State == E_ActorState.AutoRun) hero.StopPathFind();
        hero.StopRush();
        hero.Behaviour.StopHandupAI(true);
    }
}
