using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How monsters fight back. The damage that a client reports is ignored.
sealed partial class Monsters
{
    /// <summary>In server cells: how far a monster follows from its home, and its attack distance.</summary>
    const float MaxChaseDistance = 50, AttackDistance = 4.5f;
    /// <summary>Longer for bosses, because their jumps may take them far from home.</summary>
    const float MaxBossChaseDistance = 90;
    /// <summary>A boss that has defeated its last opponent heals after this time, so that the hero can revive and go on with the fight.</summary>
    const double SecondsUntilBossHeals = 120;
    /// <summary>Half the size of the area of a boss.</summary>
    const float MaxLeapFromHome = 24;
    /// <summary>Skill effect with the share of the attack that becomes damage, in ten-thousandths.</summary>
    internal const int DamageEffect = 1010;
    const float RatioUnit = 10000;

    HeroHealth HeroHealth => World.Get<HeroHealth>();

    void Fight(Monster monster, Hero target, double now)
    {
        if (IsTooFarFromHome(monster) || !CanBeTarget(monster, target)) { ChangeTarget(monster); return; }
        monster.HealsAt = 0;
        if (TryPrepareSkill(monster, target, now)) return;
        if (monster.Position.DistanceTo(Place.Of(target)) > AttackDistance) Chase(monster, target, now);
        else if (now >= monster.NextAttackAt) AttackHero(monster, target, now);
    }

    internal bool CanBeTarget(Monster monster, Hero target) =>
        target.IsInWorld && !HeroHealth.IsDead(target) && monster.Position.DistanceTo(Place.Of(target)) <= MaxChaseDistance && !IsSafe(target);

    /// <summary>Attacks another hero who takes part in the fight, or ends it if there is none.</summary>
    void ChangeTarget(Monster monster)
    {
        var next = IsTooFarFromHome(monster) ? null : World.Get<DamageRanks>().GetNextTarget(monster, one => CanBeTarget(monster, one))
            ?? monster.Attackers.FirstOrDefault(one => CanBeTarget(monster, one));
        if (next is not null) monster.Target = next; else GiveUp(monster);
    }

    /// <summary>Monsters don't attack heroes in peaceful areas or during a conversation, also with a guest of the hazy region.</summary>
    bool IsSafe(Hero hero) =>
        hero.InstanceId == 0 && (Place.Of(hero).IsPeaceful || World.Get<Quests>().IsTalking(hero) || World.Get<CustomScenes>().IsTalking(hero));

    /// <summary>True if the monster is too far from its home. In dungeons there is no limit, because skills can throw monsters far away.</summary>
    static bool IsTooFarFromHome(Monster monster) =>
        monster.Home.InstanceId == 0
            && monster.Position.DistanceTo(monster.Home) > (monster.Config.IsBoss > 0 ? MaxBossChaseDistance : MaxChaseDistance);

    void GiveUp(Monster monster)
    {
        bool hasDefeatedHero = monster is { Config.IsBoss: > 0, Target: { } target } && HeroHealth.IsDead(target);
        monster.Target = null;
        if (hasDefeatedHero) monster.HealsAt = Clocks.ExactReal + SecondsUntilBossHeals; else EndFight(monster);
        MoveTo(monster, monster.Home);
    }

    /// <summary>The monster has full health again, and nobody's damage counts any more.</summary>
    void EndFight(Monster monster)
    {
        monster.HealsAt = 0;
        monster.Attackers.Clear();
        World.Get<DamageRanks>().RemoveFight(monster);
        if (monster.BossFight is null) HealMonster(monster, (int)RatioUnit);
    }

    /// <summary>Moves next to the hero, not to the same place.</summary>
    void Chase(Monster monster, Hero target, double now)
    {
        if (now < monster.NextMoveAt || Statuses.Has(monster.ID, Statuses.RootedBuff)) return;
        monster.NextMoveAt = now + 0.4;
        var goal = Place.Of(target);
        MoveTo(monster, monster.Position.MoveTowards(goal, monster.Position.DistanceTo(goal) - AttackDistance * 0.7f));
    }

    void AttackHero(Monster monster, Hero target, double now)
    {
        monster.NextAttackAt = now + monster.Config.AtkInterval / 1000.0;
        var hit = CalculateHit(monster, target, 1);
        SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = monster.ID, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = target.ID, ObjType = (byte)GameObjType.gotPlayer,
            AttackType = hit.AttackType, Value = hit.HurtHP, RemainHP = hit.CurHP,
        });
        DamageHero(monster, target, hit.HurtHP);
    }

    /// <summary>Damages the hero and returns whether he is dead. A defeat by a monster that a boss has called counts as one by the boss.</summary>
    bool DamageHero(Monster monster, Hero target, uint damage)
    {
        bool isDead = HeroHealth.Damage(target, damage, byNpc: monster.Config.NPCID);
        if (isDead && monster.CalledBy is { } boss) BossFamiliarity.CountDefeat(target, boss.Config.NPCID);
        return isDead;
    }

    /// <summary>True if an attack hits. The chance depends on hit rate and dodge, between 70% and 99%.</summary>
    static bool RollHit(int hitRate, int dodge) => Chance.Float(0, 1) < Math.Clamp(9f * hitRate / Math.Max(1, 9f * hitRate + dodge), 0.7f, 0.99f);

    Hurt CalculateHit(Monster monster, Hero target, float share)
    {
        bool isHit = !FightingStyles.DodgesHit(target)
            && RollHit(Math.Max(1, monster.Config.Hit), HeroHealth.GetAttributes(target)[HeroAttributes.Dodge]);
        float strengthFactor = Statuses.Has(monster.ID, Statuses.StrengthenedBuff) ? 1.25f : 1;
        bool isBlocked = false;
        uint damage = isHit ? (uint)MathF.Max(1,
            HeroHealth.ReduceDamage(target, Chance.Int(monster.Config.MinAtk, monster.Config.MaxAtk + 1), monster.Config.MaxAtk, out isBlocked)
            * share * strengthFactor) : 0;
        if (isHit) ApplyThorns(monster, target, share * strengthFactor);
        float familiarity = BossFamiliarity.GetDamageFactor(target, (monster.CalledBy ?? monster).Config.NPCID);
        damage = FightingStyles.LimitDeadlyHit(target, (uint)MathF.Ceiling(damage * familiarity));
        if (isHit && !monster.IsSlowed && FightingStyles.GetSlowSeconds(target) is > 0 and var seconds) SlowDown(monster, seconds, target.ID);
        uint health = HeroHealth.GetHealth(target);
        return new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = target.ID, HurtHP = damage, CurHP = health - Math.Min(damage, health),
            AttackType = (byte)(!isHit ? HurtAttackType.Miss : isBlocked ? HurtAttackType.Parry : share > 1 ? HurtAttackType.SuperHit
                : HurtAttackType.Normal),
        };
    }

    /// <summary>True if this was the last living monster of its group. Groups then respawn sooner, so that players don't have to wait.</summary>
    bool IsLastOfPack(Monster monster)
    {
        var group = all.Where(one => one.Home == monster.Home && one.Config == monster.Config).ToArray();
        return group.Length > 1 && !Array.Exists(group, static one => one.Alive);
    }

    /// <summary>
    /// True for a boss of the story that is no world boss. It stays away as long as those, unless a hero on its map needs it for a quest. A player
    /// who has just defeated it would otherwise meet it again on his way back.
    /// </summary>
    static bool IsStoryBoss(Monster monster) => monster is { Config.IsBoss: > 0, IsTemporary: false, Home.InstanceId: 0 }
        && LivesAlone(monster.Config.NPCID) && !WorldBosses.IsWorldBoss(monster.Config.NPCID);

    void OnKilled(Monster monster, Hero killer, int skill)
    {
        var (hero, others) = World.Get<DamageRanks>().GetOwner(monster, killer);
        var worldBosses = World.Get<WorldBosses>();
        double respawnSeconds = worldBosses.GetRespawnSeconds(monster.Config.NPCID,
            IsStoryBoss(monster) ? WorldBosses.RespawnSeconds : IsLastOfPack(monster) ? GroupRespawnSeconds : RespawnSeconds);
        monster.RespawnsAt = Clocks.ExactReal + respawnSeconds;
        monster.PreparedSkill = null;
        Statuses.RemoveAllOf(monster.ID);
        SendToNearby(monster, new H0608_tagNPCDie { ObjID = monster.ID, Reason = (uint)skill, KillerType = (byte)GameObjType.gotPlayer,
            KillerID = killer.ID });
        if (monster.BossFight is { } bossFight)
        {
            bossFight.OnKilled(killer);
            return;
        }
        if (Skills.GetPassiveEffect(killer, Skills.KillHealEffect) is > 0 and var share)
            HeroHealth.Heal(killer, (uint)(HeroHealth.GetAttributes(killer)[HeroAttributes.Health] * (long)share / (int)RatioUnit));
        // The owner comes first, because some rewards are only for the first hero who kills a boss.
        RewardKill(monster, hero, hero);
        foreach (var one in others) RewardKill(monster, one, hero);
        worldBosses.OnBossKilled(hero, monster.Config.NPCID, monster.Home, respawnSeconds, World.Get<DamageRanks>().GetDamage(hero, monster));
        World.Get<Loot>().DropLoot(hero, monster.Config, monster.Position);
        // In a dungeon each team member gets loot of his own.
        if (monster.Home.InstanceId != 0) foreach (var teammate in World.Get<Dungeons>().GetTeammates(hero))
            World.Get<Loot>().DropLoot(teammate, monster.Config, monster.Position);
        World.Get<DamageRanks>().RemoveFight(monster);
    }

    /// <summary>Gives a hero who took part in the kill his experience, and informs all features. The items belong to the owner.</summary>
    void RewardKill(Monster monster, Hero hero, Hero owner)
    {
        uint exp = World.Get<ItemBuffs>().ApplyExpBonuses(hero, monster.Config.GetExp(hero.Level));
        World.Get<Dungeons>().AddExpToRun(hero, exp);
        if (monster.CalledBy is null) World.Get<Dungeons>().CountKill(hero);
        World.Get<Experience>().AddExp(hero, exp);
        World.ForEachFeature(feature => feature.OnNpcKilled(hero, monster.Config.NPCID));
        World.ReportActivity(hero, HeroActivity.KilledMonster, targetId: monster.Config.NPCID);
        if (monster.IsBoss) World.ReportActivity(hero, HeroActivity.KilledBoss, targetId: monster.Config.NPCID);
        // In dungeons a window announces the victory.
        if (monster.IsBoss && monster.Home.InstanceId == 0)
            Notices.Send(hero, hero == owner ? "Boss_Defeated" : "Boss_DropsOfOther", $"{monster.Config.NPCID}", owner.Name);
        if (monster.IsBoss && HeroHealth.LastDamagedAt(hero) < monster.FightStartedAt) World.ReportActivity(hero, HeroActivity.KilledBossUnhurt);
    }
}
