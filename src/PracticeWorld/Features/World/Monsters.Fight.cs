using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

namespace PracticeWorld.Features;

// How monsters fight back. The damage that a client reports is ignored.
sealed partial class Monsters
{
    /// <summary>In server cells: how far a monster follows from its home, and its attack distance.</summary>
    const float MaxChaseDistance = 50, Close = 4.5f;
    /// <summary>Longer for bosses, because their jumps may take them far from home.</summary>
    const float MaxBossChaseDistance = 90;
    /// <summary>Half the size of the area of a boss.</summary>
    const float MaxLeapFromHome = 24;
    /// <summary>Skill effect with the share of the attack that becomes damage, in ten-thousandths.</summary>
    internal const int DamageEffect = 1010;
    const float Whole = 10000;

    HeroHealth HeroHealth => World.Get<HeroHealth>();

    void Fight(Monster monster, Hero foe, double now)
    {
        if (IsTooFarFromHome(monster) || !CanBeTarget(monster, foe)) ChangeTarget(monster);
        else if (TryPrepareSkill(monster, foe, now)) return;
        else if (monster.Position.DistanceTo(Place.Of(foe)) > Close) Chase(monster, foe, now);
        else if (now >= monster.NextAttackAt) AttackHero(monster, foe, now);
    }

    bool CanBeTarget(Monster monster, Hero foe) =>
        foe.IsInWorld && !HeroHealth.IsDead(foe) && monster.Position.DistanceTo(Place.Of(foe)) <= MaxChaseDistance && !IsSafe(foe);

    /// <summary>Attacks another hero who takes part in the fight, or ends it if there is none.</summary>
    void ChangeTarget(Monster monster)
    {
        if (!IsTooFarFromHome(monster)
            && World.Get<DamageRanks>().GetNextTarget(monster, one => CanBeTarget(monster, one)) is { } next) monster.Target =
            next;
        else GiveUp(monster);
    }

    /// <summary>Monsters don't attack heroes in peaceful areas or during a conversation.</summary>
    bool IsSafe(Hero hero) => hero.InstanceId == 0 && (Place.Of(hero).IsPeaceful || World.Get<Quests>().IsTalking(hero));

    /// <summary>True if the monster is too far from its home. In dungeons there is no limit, because skills can throw monsters far away.</summary>
    static bool IsTooFarFromHome(Monster monster) =>
        monster.Home.InstanceId == 0
            && monster.Position.DistanceTo(monster.Home) > (monster.Config.IsBoss > 0 ? MaxBossChaseDistance : MaxChaseDistance);

    void GiveUp(Monster monster)
    {
        monster.Target = null;
        World.Get<DamageRanks>().RemoveFight(monster);
        if (monster.BossFight is null) HealMonster(monster, (int)Whole);
        MoveTo(monster, monster.Home);
    }

    /// <summary>Moves next to the hero, not to the same place.</summary>
    void Chase(Monster monster, Hero foe, double now)
    {
        if (now < monster.NextMoveAt || Statuses.Has(monster.ID, Statuses.RootedBuff)) return;
        monster.NextMoveAt = now + 0.4;
        var goal = Place.Of(foe);
        MoveTo(monster, monster.Position.MoveTowards(goal, monster.Position.DistanceTo(goal) - Close * 0.7f));
    }

    void AttackHero(Monster monster, Hero foe, double now)
    {
        monster.NextAttackAt = now + monster.Config.AtkInterval / 1000.0;
        var hurt = Hurt(monster, foe, 1);
        SendToNearby(monster, new H0602_tagObjBaseAttack
        {
            AttackerID = monster.ID, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = foe.ID, ObjType = (byte)GameObjType.gotPlayer,
            AttackType = hurt.AttackType, Value = hurt.HurtHP, RemainHP = hurt.CurHP,
        });
        DamageHero(monster, foe, hurt.HurtHP);
    }

    /// <summary>Damages the hero and returns whether he is dead. A defeat by a monster that a boss has called counts as one by the boss.</summary>
    bool DamageHero(Monster monster, Hero foe, uint damage)
    {
        bool dies = HeroHealth.Damage(foe, damage, byNpc: monster.Config.NPCID);
        if (dies && monster.CalledBy is { } boss) BossFamiliarity.CountDefeat(foe, boss.Config.NPCID);
        return dies;
    }

    /// <summary>True if an attack hits. The chance depends on hit rate and dodge, between 70% and 99%.</summary>
    static bool RollHit(int aim, int dodge) => Chance.Float(0, 1) < Math.Clamp(9f * aim / Math.Max(1, 9f * aim + dodge), 0.7f, 0.99f);

    Hurt Hurt(Monster monster, Hero foe, float share)
    {
        bool lands = !FightingStyles.DodgesHit(foe) && RollHit(Math.Max(1, monster.Config.Hit), HeroHealth.GetAttributes(foe)[HeroAttributes.Dodge]);
        float roused = Statuses.Has(monster.ID, Statuses.StrengthenedBuff) ? 1.25f : 1;
        uint damage = lands ? (uint)MathF.Max(1,
            HeroHealth.ReduceDamage(foe, Chance.Int(monster.Config.MinAtk, monster.Config.MaxAtk + 1), monster.Config.MaxAtk) * share * roused) : 0;
        if (lands) ApplyThorns(monster, foe, share * roused);
        float familiarity = BossFamiliarity.GetDamageFactor(foe, (monster.CalledBy ?? monster).Config.NPCID);
        damage = FightingStyles.LimitDeadlyHit(foe, (uint)MathF.Ceiling(damage * familiarity));
        if (lands && !monster.IsSlowed && FightingStyles.GetSlowSeconds(foe) is > 0 and var seconds) SlowDown(monster, seconds, foe.ID);
        uint health = HeroHealth.GetHealth(foe);
        return new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = foe.ID, HurtHP = damage, CurHP = health - Math.Min(damage, health),
            AttackType = (byte)(!lands ? HurtAttackType.Miss : share > 1 ? HurtAttackType.SuperHit : HurtAttackType.Normal),
        };
    }

    /// <summary>True if this was the last living monster of its group. Groups then respawn sooner, so that players don't have to wait.</summary>
    bool IsLastOfPack(Monster monster)
    {
        var pack = all.Where(one => one.Home == monster.Home && one.Config == monster.Config).ToArray();
        return pack.Length > 1 && !Array.Exists(pack, static one => one.Alive);
    }

    void OnKilled(Monster monster, Hero last, int skill)
    {
        var (hero, others) = World.Get<DamageRanks>().GetOwner(monster, last);
        var great = World.Get<WorldBosses>();
        double rest = great.GetRespawnSeconds(monster.Config.NPCID, hero, IsLastOfPack(monster) ? GroupRespawnSeconds : RespawnSeconds);
        monster.RespawnsAt = Clocks.ExactReal + rest;
        monster.PreparedSkill = null;
        Statuses.RemoveAllOf(monster.ID);
        SendToNearby(monster, new H0608_tagNPCDie { ObjID = monster.ID, Reason = (uint)skill, KillerType = (byte)GameObjType.gotPlayer,
            KillerID = last.ID });
        if (monster.BossFight is { } keeper)
        {
            keeper.OnKilled(last);
            return;
        }
        if (Skills.Passive(last, Skills.KillHealEffect) is > 0 and var share)
            HeroHealth.Heal(last, (uint)(HeroHealth.GetAttributes(last)[HeroAttributes.Health] * (long)share / (int)Whole));
        // The owner comes first, because some rewards are only for the first hero who kills a boss.
        Count(monster, hero);
        foreach (var one in others) Count(monster, one);
        great.OnBossKilled(hero, monster.Config.NPCID, monster.Home, rest, World.Get<DamageRanks>().GetDamage(hero, monster));
        World.Get<Loot>().DropLoot(hero, monster.Config, monster.Position);
        // In a dungeon each team member gets loot of his own.
        if (monster.Home.InstanceId != 0) foreach (var mate in World.Get<Dungeons>().GetTeammates(hero))
            World.Get<Loot>().DropLoot(mate, monster.Config, monster.Position);
        World.Get<DamageRanks>().RemoveFight(monster);
    }

    /// <summary>Gives a hero who took part in the kill his experience, and informs all features.</summary>
    void Count(Monster monster, Hero hero)
    {
        uint exp = World.Get<ItemBuffs>().ApplyExpBonuses(hero, monster.Config.GetExp(hero.Level));
        World.Get<Dungeons>().AddMonsterExp(hero, exp);
        World.Get<Experience>().AddExp(hero, exp);
        World.ForEachFeature(feature => feature.OnNpcKilled(hero, monster.Config.NPCID));
        World.ReportActivity(hero, HeroActivity.Felled, what: monster.Config.NPCID);
        if (monster.IsBoss) World.ReportActivity(hero, HeroActivity.FelledGreat, what: monster.Config.NPCID);
        if (monster.IsBoss && HeroHealth.LastDamagedAt(hero) < monster.FightStartedAt) World.ReportActivity(hero, HeroActivity.FelledUnhurt);
    }
}
